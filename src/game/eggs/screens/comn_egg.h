#pragma once

#include "engine/ui/image.h"
#include "engine/ui/template_rows.h"
#include "meta/inventory/item.h"
#include "ui/framework/ui_base.h"

namespace client {

class ItemIcon;

/// An egg as an item, in the look of its element.
class ComnEgg : public Component {
    DESCRIBE(ComnEgg, Component,
             FIELDS(COUNT(tagColors, 3), itemBg, itemIcon, iconFrame, rarityImage, OPTIONAL(mobIcon)))

 public:
    /// Null for an empty cell. It can also show in small what will hatch.
    void SetData(const ItemBase* item, bool showMobMini);

 private:
    std::vector<Color> tagColors;  // of water, fire and wind
    Ref<Image> itemBg, itemIcon, iconFrame, rarityImage, mobIcon;
};

/// The eggs and other things that the player has just found. Its argument is a list of items, eggs first.
class ComnUIGetEgg : public UIBase {
    DESCRIBE(ComnUIGetEgg, UIBase,
             FIELDS(TITLE(titleTxt), ROW(cloneObj), ROW(itemCloneObj), DetailTxt, ToHatchTxt, BackBtnTxt, toHatchBtn),
             OPERATIONS(ToHatch))

 public:
    static bool IsEggItem(const ItemBase& item);

 private:
    void InitOnceComponents() override;
    void OnShow(const Arg& items) override;
    void OnClose() override;
    void ToHatch();

    Ref<Label> titleTxt, DetailTxt, ToHatchTxt, BackBtnTxt;
    Ref<SceneObject> toHatchBtn;
    Ref<ComnEgg> cloneObj;
    Ref<ItemIcon> itemCloneObj;
    TemplateRows<ComnEgg> eggs{cloneObj};
    TemplateRows<ItemIcon> others{itemCloneObj};
};

}  // namespace client
