#pragma once

#include "engine/ui/template_rows.h"
#include "meta/shop/screens/gacha_widgets.h"
#include "ui/framework/ui_base.h"

namespace client {

class ScrollFocusController;
struct wishing_group_data;

/// One thing that can be drawn, with its chance.
class GachaPetItem : public Component {
    DESCRIBE(GachaPetItem, Component, FIELDS(icon, NAME(gachaPetItemName), probability, pickUp))

 public:
    void SetData(const wishing_group_data& row);

    Ref<GachaIcon> icon;

 private:
    Ref<Label> gachaPetItemName, probability;
    Ref<SceneObject> pickUp;
};

/// All that is as rare.
class GachaPetItemGroup : public Component {
    DESCRIBE(GachaPetItemGroup, Component, FIELDS(TITLE(title), ROW(clone)))

 public:
    Ref<Label> title;

 private:
    Ref<GachaPetItem> clone;

 public:
    TemplateRows<GachaPetItem> cells{clone};
};

/// What can be drawn from a pool. Its argument is the pool's group of things.
class GachaPickupPopupUI : public UIBase {
    DESCRIBE(GachaPickupPopupUI, UIBase, FIELDS(ROW(item), scrollFocus))

 private:
    void OnShow(const Arg& group) override;

    Ref<GachaPetItemGroup> item;
    TemplateRows<GachaPetItemGroup> groups{item};
    Ref<ScrollFocusController> scrollFocus;
};

}  // namespace client
