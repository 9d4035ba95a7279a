/*
 * Fills two separate lists: what an episode can drop, with arrows for the chosen pets, and the
 * rewards that wait. Open empties the second and turns to the newest episode; Refresh takes new
 * arrows and fills both. The episode and the arrows are kept, so that a turn of the page or
 * another choice of pets can redraw the items without the other.
 */
#include "game/farm/screens/idle_income_select_item_page.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/farm/idle_income.h"
#include "game/stages/episode.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/buff_icon.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(IdleInComeSelectItemPage)

namespace {

// Falls back to the id when the table has no such episode or no name for it.
std::string NameOf(const std::string& episodeId) {
    if (IsInvalid(episodeId)) return {};
    const auto* episode = Find<episode_data>(episodeId);
    return episode && !episode->episode_name.empty() ? Text(episode->episode_name) : episodeId;
}

}  // namespace

void IdleInComeSelectItemPage::Open() {
    ForgetUnclaimedRewards();
    TurnTo(false);
}

// Empties the shared data and the rows alike. Without rows, the next RefreshUnclaimedRewardList is
// free to fill them again.
void IdleInComeSelectItemPage::ForgetUnclaimedRewards() {
    Player().idleInCome->unclaimedRewards.clear();
    unclaimed.Clear();
}

void IdleInComeSelectItemPage::Refresh(Arrows newArrows) {
    arrows = std::move(newArrows);
    RefreshItemList();
    RefreshUnclaimedRewardList();
}

void IdleInComeSelectItemPage::TurnTo(bool toNextChapter) {
    const auto newest = Player().GetLatestEpisode(EpisodeType::Adventure);
    // Counts from the newest episode, not from the one on show, so there are just two pages
    // however often the player turns.
    episodeID = toNextChapter ? IdleInCome::NextEpisode(newest) : newest;
    btnPrePage->SetActive(toNextChapter);
    btnNextgPage->SetActive(!toNextChapter);
    stageTitleName->SetText(Text(toNextChapter ? "idle_income_00005" : "idle_income_00002"));
    stageTitleNameText->SetText(NameOf(episodeID));
    RefreshItemList();
}

void IdleInComeSelectItemPage::RefreshItemList() {
    items.Fill(IdleInCome::DropItemsOf(episodeID), [this](BuffIcon& icon, const std::string& id) {
        const auto arrow = arrows.find(id);
        icon.SetItem(id, arrow == arrows.end() ? 0 : arrow->second);
        // The id is captured by value because the tap comes long after this fill.
        Extensions::On(*icon.itemIcon->button, [this, &icon, id] {
            itemScrollFocus->Focus(&icon.Rect(), false);
            UI().Show(UIType::LinkInfoPage, ItemBase::Make(id)).Forget();
        });
    });
}

/// Once it shows something, it stays as it is until the player has taken that.
void IdleInComeSelectItemPage::RefreshUnclaimedRewardList() {
    const auto& rewards = Player().idleInCome->unclaimedRewards;
    // With three rows on show, a fourth reward that arrives does not appear yet. Once the rewards
    // are empty, the fill below runs with nothing and takes the rows away.
    if (unclaimed.Size() > 0 && !rewards.empty()) return;
    unclaimed.Fill(rewards, [this](ItemIcon& icon, const IdleInCome::UnclaimedReward& reward) {
        icon.SetItem(reward.itemId, reward.amount, {.showInfoUI = true});
        icon.Object().GetOrAdd<ScrollFocusRow>().Bind(*unclaimedScrollFocus);
    });
}

}  // namespace client
