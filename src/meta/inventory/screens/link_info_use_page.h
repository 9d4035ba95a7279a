#pragma once

#include "core/subscriptions.h"
#include "meta/inventory/item.h"
#include "meta/inventory/screens/item_use.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class CountAdjust;
class ItemIcon;

/// What is to be used, or what else the player chooses a number for.
struct LinkInfoUsePageData {
    std::shared_ptr<ItemBase> item;               ///< null for something that is no item
    std::string title;                            ///< for what is no item, as it is shown
    std::string contentTextId, contentStageName;  ///< a text about the number and a stage
    int amount = 0;                               ///< the most of it
    std::string epId;                             ///< of the stage that is swept so many times, if it is that
    std::function<void(int count)> confirmCount;  ///< instead of using it here
};

/// Asks how many, and uses an item so many times.
class LinkInfoUsePage : public UIBase {
    DESCRIBE(LinkInfoUsePage, UIBase,
             FIELDS(TITLE(title), itemIcon, titleSecond, detailContent, itemHave, infoGroup, infoGroupNoItem,
                    noItemContent, countAdjust, useButton),
             OPERATIONS(OnUse))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnUse();
    void ShowItem(const ItemBase& item);
    void OnAmounts();
    void RefreshCount();

    Ref<Label> title, titleSecond, detailContent, itemHave, noItemContent;
    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> infoGroup, infoGroupNoItem;
    Ref<CountAdjust> countAdjust;
    Ref<ButtonPlus> useButton;
    LinkInfoUsePageData data;
    bool hasConfirmed = false;
    ItemUse use{this};
    Subscriptions subscriptions{this};
};

/// What the animation of a repeated stage shows.
struct StageRaidsAnimationData {
    int count = 0;
    std::string epId;
};

}  // namespace client
