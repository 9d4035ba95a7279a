#pragma once

#include <map>

#include "engine/ui/template_rows.h"
#include "meta/inventory/item.h"
#include "meta/inventory/screens/item_use.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class GridLayout;
}

namespace client {

class ButtonPlus;
class CountAdjust;
class ItemIcon;

/// One of the things in a box. In a box that leaves the choice to the player he also says how often he wants it.
class BagItemSetting : public Component {
    DESCRIBE(BagItemSetting, Component, FIELDS(itemIcon, picks))

 public:
    void Show(const ItemBase& thing, bool isChosen);

    std::string gid;
    int amount = 0;  ///< in one box
    Ref<CountAdjust> picks;

 private:
    Ref<ItemIcon> itemIcon;
};

/// One of the things that may be in a lucky bag, and how likely it is.
class ComnItemBag : public Component {
    DESCRIBE(ComnItemBag, Component, FIELDS(itemIcon, percentage))

 public:
    void Show(const ItemBase& thing, float percent);

 private:
    Ref<ItemIcon> itemIcon;
    Ref<Label> percentage;
};

/// Opens boxes and lucky bags: shows what is inside, and asks what the player wants of it, or how many he opens. Its
/// argument is a SelectableItemUIArgs.
class SelectableItemUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(SelectableItemUI, UIBase,
             FIELDS(TITLE(titleItem), itemIcon, NAME(titleSecond), detail, quantity, countAdjust, btnConfirm,
                    gridLayoutGroups, commonItemSetting, longItemSetting, cloneObj, longCloneObj),
             OPERATIONS(OnUse))

 public:
    bool IsPlotGuideActive() const override { return false; }  // only the care for an egg leads here
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    /// What may be drawn from a lucky bag.
    struct SingleDrawRateData {
        std::shared_ptr<ItemBase> item;
        float rate = 0;  ///< in percent
    };

    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;

    void ShowContents(const std::string& rewardId);
    void ShowChances(const std::string& groupId);
    std::vector<SingleDrawRateData> ReadChances(const std::string& groupId) const;
    void SetGrid(const GridLayout& like);

    /// Asks for what is missing first, as far as the boxes go.
    void ChooseMissing(const std::map<std::string, int>& missing);
    bool IsChoice() const { return useType == ItemUseType::Selection; }
    int Count() const;
    void OnAmounts();
    void RefreshCount();
    void OnUse();

    Ref<Label> titleItem, titleSecond, detail, quantity;
    Ref<ItemIcon> itemIcon;
    Ref<CountAdjust> countAdjust;
    Ref<ButtonPlus> btnConfirm;
    Ref<GridLayout> gridLayoutGroups, commonItemSetting, longItemSetting;
    Ref<BagItemSetting> cloneObj;
    Ref<ComnItemBag> longCloneObj;
    TemplateRows<BagItemSetting> contents{cloneObj};
    TemplateRows<ComnItemBag> chances{longCloneObj};

    std::string itemGid;
    ItemUseType useType = ItemUseType::None;
    int max = 0;
    ItemUse use{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
