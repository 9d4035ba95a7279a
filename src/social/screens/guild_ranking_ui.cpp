/*
 * Shows the guild board of this week, that of the last one, or the rewards, chosen by three
 * toggles. Turning to a page gives up the running request and, for a board, starts a new one whose
 * callbacks lead to Refresh. Refresh switches between the two lists and draws the current page.
 * The rows come from the player's guild data, not from the request itself.
 */
#include "social/screens/guild_ranking_ui.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "game/stages/rankings/screens/ranking_info.h"
#include "game/stages/rankings/screens/ranking_rewards.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "social/widgets/guild_emblem.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(GuildRankingItem)
REGISTER(GuildRankingUI)

namespace {

/// Also those whose guild is no more.
std::vector<GuildBoardItemData> WithEveryPlace(const std::vector<GuildBoardItemData>& guilds) {
    // Ranks 1, 2 and 4 give four entries, the third with an empty guildGuid, which ShowBoard draws
    // as dissolved. The limit keeps one huge rank from stretching the list without end.
    constexpr int most = 1000;
    std::vector<GuildBoardItemData> places;
    for (const auto& guild : guilds) {
        if (guild.rank < 1 || guild.rank > most) continue;
        // Grows but never shrinks, so the guilds may come in any order. Of two with the same rank
        // the later one stays.
        places.resize(std::max(places.size(), size_t(guild.rank)));
        places[size_t(guild.rank - 1)] = guild;
    }
    // The gaps get their rank here; for the filled places the value is the same as before.
    for (size_t i = 0; i < places.size(); ++i) places[i].rank = int(i + 1);
    return places;
}

}  // namespace

// ---- a place

void GuildRankingItem::SetData(const GuildBoardItemData& guild) {
    rankBadge->Show(guild.rank);
    // Both groups are set here and in SetDissolvedRank, since the same row may have shown the
    // other kind before.
    infoGroup->SetActive(true);
    noExistRoot->SetActive(false);
    emblem->Show(guild.picture, guild.frame);
    ShowAsWritten(*guildNameText, guild.guildName);
    guildIDText->SetText(guild.guildGuid);
    guildLevelText->SetText(ToText(guild.guildLevel));
    guildScoreText->SetText(ToText(guild.activityTotalScore));
    detailButton->Object().SetActive(guild.guildGuid != Player().guildData->curGuildId);
    Extensions::On(*detailButton, [this, id = guild.guildGuid] {
        if (onSelect) onSelect();
        Tell(&IGuildViews::ShowGuildCardWithTransition, id);
    });
}

void GuildRankingItem::SetDissolvedRank(int rank) {
    rankBadge->Show(rank);
    infoGroup->SetActive(false);
    noExistRoot->SetActive(true);
}

// ---- the board

void GuildRankingUI::InitOnceEvents() {
    const auto bind = [this](const Ref<Toggle>& toggle, Page page) {
        Extensions::On(*toggle, [this, page](bool isOn) {
            if (isOn) Turn(page);
        });
    };
    bind(nowRankingToggle, Now);
    bind(lastWeekRankingToggle, LastWeek);
    bind(rewardToggle, Reward);
    // Refresh has to follow the state of the request too, because the notice for an empty board
    // depends on IsPending.
    asking.changed = asking.answered = [this] { Refresh(); };
}

void GuildRankingUI::OnShow(const Arg&) {
    Extensions::SetOnly({nowRankingToggle, lastWeekRankingToggle, rewardToggle}, Now);
    // Called outright, so that the fetch does not depend on the toggle reporting a change.
    Turn(Now);
}

void GuildRankingUI::OnHide() {
    scrollFocus->Cancel();
    rewards->Cancel();
}

/// What is known of the board shows until the newest comes.
void GuildRankingUI::Turn(Page page) {
    // Set before the request starts, since Refresh reads it in the callbacks.
    shown = page;
    asking.GiveUp();
    // The rewards need no answer from the server, so no callback would draw them.
    if (page == Reward) return Refresh();
    const bool isNow = page == Now;
    // "0" asks for this week and "1" for the last; each has its own handler for the answer.
    asking.Fetch("guild board", {CommonServices::ServerManager().SClick, "ui_guild_board", isNow ? "0" : "1"},
                 CommonServices::ClientManager().CQueryResult.subHandlers[isNow ? CQueryResultCmd::GuildBoardNow
                                                                                : CQueryResultCmd::GuildBoardLastWeek]);
}

void GuildRankingUI::Refresh() {
    scrollFocus->Cancel();
    board->Object().SetActive(shown != Reward);
    rewards->Object().SetActive(shown == Reward);
    shown == Reward ? ShowRewards() : ShowBoard();
}

void GuildRankingUI::ShowBoard() {
    const auto& guild = *Player().guildData;
    // In both cases a copy, which can be moved into the list without emptying the guild data.
    auto places = shown == LastWeek ? WithEveryPlace(guild.guildBoardLastWeek) : guild.guildBoardNow;
    // While the answer is still awaited, an empty list does not yet mean that there are no guilds.
    noInfoRoot->SetActive(places.empty() && !asking.IsPending());
    board->Show<GuildRankingItem>(std::move(places), [this](GuildRankingItem& row, const GuildBoardItemData& one) {
        row.onSelect = [this, &row] { scrollFocus->Focus(&row.Rect(), true); };
        one.guildGuid.empty() ? row.SetDissolvedRank(one.rank) : row.SetData(one);
    });
    board->ScrollTo(0);
}

void GuildRankingUI::ShowRewards() {
    const RankingReward reward("RR30007");
    // Both pages share this notice, so each has to set it.
    noInfoRoot->SetActive(reward.tiers.empty());
    tiers.Fill(reward.tiers, [this](RankingRewardEntry& row, const RankingReward::Tier& tier) {
        row.SetData(tier);
        // A row that is filled again keeps its component instead of getting a second one.
        row.Object().GetOrAdd<ScrollFocusRow>().Bind(*rewards);
    });
}

}  // namespace client
