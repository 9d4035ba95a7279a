#pragma once

#include "collection/book_list_data.h"
#include "engine/ui/template_rows.h"
#include "router/btn_goto.h"
#include "ui/framework/panel.h"
#include "ui/widgets/icons/item_icon.h"

namespace engine {
class ScrollArea;
struct TextAsset;
}  // namespace engine

namespace client {

/// An attribute, and how much it gains.
class PetValueItem : public Component {
    DESCRIBE(PetValueItem, Component, FIELDS(icon, NAME(ValueName), Value, valueDataDefine))

 public:
    void Initialize(int code, const std::string& value);

 private:
    Ref<Image> icon;
    Ref<Label> ValueName, Value;
    std::shared_ptr<const TextAsset> valueDataDefine;
};

/// A set of clothes in full: its pieces, where one of them can be had, and what the whole set gives.
class FashionDetailPage : public Component {
    DESCRIBE(FashionDetailPage, Component,
             FIELDS(scroll, titleTxt, effectTxt, ROW(itemIcon), showItemIcon, ROW(btnGoto), noneSourceTxt,
                    ROW(petValueItem)))

 public:
    void Show(const BookAvatarData& set, const std::string& itemId);

 private:
    void ShowPiece(const std::string& itemId);

    Ref<ScrollArea> scroll;
    Ref<Label> effectTxt;  ///< the name of the set
    Ref<ItemIcon> itemIcon;
    TemplateRows<ItemIcon> pieces{itemIcon};

    Ref<Label> titleTxt;  ///< the name of the chosen piece
    Ref<ItemIcon> showItemIcon;
    Ref<BtnGoto> btnGoto;
    TemplateRows<BtnGoto> sources{btnGoto};
    Ref<SceneObject> noneSourceTxt;

    Ref<PetValueItem> petValueItem;
    TemplateRows<PetValueItem> values{petValueItem};

    std::vector<std::string> shownIds;
};

/// What all complete sets give together.
class FashionBuffPopup : public Panel {
    DESCRIBE(FashionBuffPopup, Panel, FIELDS(ROW(petValueItem), EmptyPage))

 public:
    void Show(const std::vector<BookAvatarData>& sets);

 private:
    Ref<PetValueItem> petValueItem;
    TemplateRows<PetValueItem> values{petValueItem};
    Ref<SceneObject> EmptyPage;
};

}  // namespace client
