#pragma once

#include "engine/ui/template_rows.h"
#include "meta/inventory/item.h"
#include "router/btn_goto.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

/// What every page about one item has: its picture, words, how many the player owns, and where to get more.
struct ItemInfoParts {
    Ref<ItemIcon>& icon;
    Ref<Label>&title, &secondTitle, &description, &owned;
    Ref<SceneObject>& sources;  ///< may be missing
    TemplateRows<BtnGoto>& sourceButtons;

    /// `left` runs when the player leaves for a source.
    void Show(const ItemBase& item, bool showsSources, const std::function<void()>& left = {}) const;
    void Clear() const;
};

/// The side panel of bags and dialogs.
class InfoPage : public Component {
    DESCRIBE(InfoPage, Component,
             FIELDS(titleItem, OPTIONAL(titleSecond), detailContent, itemHave, OPTIONAL(resourceGroup),
                    OPTIONAL(cloneObject), itemIcon))

 public:
    void OnShow(const ItemBase& item, bool showsSources);
    void OnHide() { Object().SetActive(false); }

 private:
    Ref<Label> titleItem, titleSecond, detailContent, itemHave;
    Ref<SceneObject> resourceGroup;
    Ref<BtnGoto> cloneObject;
    Ref<ItemIcon> itemIcon;
    TemplateRows<BtnGoto> sources{cloneObject};
    const ItemInfoParts parts{itemIcon, titleItem, titleSecond, detailContent, itemHave, resourceGroup, sources};
};

/// The same with an empty state, for lists in which nothing is chosen yet.
class ItemInfoPage : public Component {
    DESCRIBE(ItemInfoPage, Component,
             FIELDS(icon, titleItem, OPTIONAL(titleSecond), detail, itemHave, resourceGroup, cloneObject))

 public:
    void Show(const ItemBase& item);
    void SetEmpty();
    void Hide() { Object().SetActive(false); }

 private:
    Ref<ItemIcon> icon;
    Ref<Label> titleItem, titleSecond, detail, itemHave;
    Ref<SceneObject> resourceGroup;
    Ref<BtnGoto> cloneObject;
    TemplateRows<BtnGoto> sources{cloneObject};
    const ItemInfoParts parts{icon, titleItem, titleSecond, detail, itemHave, resourceGroup, sources};
};

/// The popup that tells of an item and where to get it. Its argument is an Item, an ItemBase
/// or the id of one.
class LinkInfoPage : public UIBase {
    DESCRIBE(LinkInfoPage, UIBase,
             FIELDS(TITLE(titleItem), OPTIONAL(titleSecond), itemIcon, detailContent, itemHave, resourceGroup,
                    cloneObject))

 private:
    void OnShow(const Arg& obj) override;

    Ref<Label> titleItem, titleSecond, detailContent, itemHave;
    Ref<SceneObject> resourceGroup;
    Ref<BtnGoto> cloneObject;
    Ref<ItemIcon> itemIcon;
    TemplateRows<BtnGoto> sources{cloneObject};
    const ItemInfoParts parts{itemIcon, titleItem, titleSecond, detailContent, itemHave, resourceGroup, sources};
};

}  // namespace client
