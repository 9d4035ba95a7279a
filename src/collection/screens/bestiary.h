#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "collection/book_ui_open_args.h"
#include "core/subscriptions.h"
#include "engine/task/generation.h"

namespace engine {
class Label;
class ScrollArea;
class VirtualList;
}  // namespace engine

namespace client {

class PetFilterInfo;
class RewardBar;
class ScrollFocusController;
class TreasureFilterInfo;

/// Two pages of the collection book: all kinds of pets, or of treasures, and what the player gets for collecting them.
class Bestiary : public Component {
    DESCRIBE(Bestiary, Component,
             FIELDS(TITLE(TitleTxt), scroll, beastItem, TreasureItem, Quantity, Quantity_Max, MobsSourceIcon,
                    TreasureSourceIcon, filterResultEmptyPage, Icon_Mobs, Icon_Item, Text_None, petFilterInfo,
                    treasureFilterInfo, scrollFocus, questRewardScrollRect, rewardBar),
             OPERATIONS(ShowFilter))

 public:
    /// The player taps a kind, which is told by its id.
    std::function<void(const std::string& id)> tapped;

    /// Another page than the one before begins without a filter.
    void Show(BestiaryType newType);
    void Hide();
    /// Frames that kind of pet and no other; none without an id.
    void SetSelectedBeast(const std::string& petId);
    /// Brings a kind into the middle of the list.
    void Focus(const std::string& id);
    /// A pet that shows although the player has not met it: he comes from a wish that may bring it. Counts from the
    /// next Show on.
    void SetGachaDetailPreviewBeastId(std::string petId) { gachaDetailPreviewBeastId = std::move(petId); }

 private:
    void Created() override;
    void Enabled() override;
    void Disabled() override { subscriptions.Clear(); }

    void RefreshList();
    void FillBeasts();
    void FillTreasures();
    void RefreshQuest();
    void ShowFilter();

    Ref<Label> TitleTxt, Quantity, Quantity_Max, Text_None;
    Ref<VirtualList> scroll;
    Ref<SceneObject> beastItem, TreasureItem, filterResultEmptyPage;
    Ref<SceneObject> MobsSourceIcon, TreasureSourceIcon, Icon_Mobs, Icon_Item;  // the pictures of a page
    Ref<PetFilterInfo> petFilterInfo;
    Ref<TreasureFilterInfo> treasureFilterInfo;
    Ref<ScrollFocusController> scrollFocus;
    Ref<ScrollArea> questRewardScrollRect;
    Ref<RewardBar> rewardBar;

    BestiaryType type = BestiaryType::None;
    std::vector<std::string> shownIds;  // in the list's order
    std::string selectedBeastId, gachaDetailPreviewBeastId;
    Generation lists{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
