/*
 * Shows a guild's card and its members, both for the player's own guild and for others. The shared
 * guild data holds a single current card, so RefreshInfoUI first tests whether it belongs on this
 * kind of screen and then keeps a copy in guildInfo; the members and the join button go by that
 * copy. Notices for the card and for the members arrive separately and each redraws its own part.
 */
#include "social/screens/guild_info_base.h"

#include <boost/algorithm/string/trim.hpp>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "game/stages/rankings/screens/ranking_info.h"
#include "social/screens/guild_list_ui.h"
#include "social/screens/guild_members.h"
#include "social/widgets/guild_emblem.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(GuildInfoBase)
REGISTER(GuildListInfoUI)

void GuildInfoBase::InitOnceEvents() {
    changes.Listen<&GuildInfoBase::RefreshInfoUI>(NotifyKey::RefreshGuildInfo);
    changes.Listen<&GuildInfoBase::OnRefreshGuildMember>(NotifyKey::RefreshGuildMember);
}

void GuildInfoBase::OnShow(const Arg&) {
    // The card comes first, because the member list is filtered by the guildInfo it sets.
    RefreshInfoUI();
    OnRefreshGuildMember();
}

void GuildInfoBase::RefreshInfoUI() {
    const auto& guild = *Player().guildData;
    const auto& card = guild.currentGuildInfo;
    // While this screen is covered, the card may be that of a guild which another one shows.
    if (!card || (card->guildGuid == guild.curGuildId) != IsForOwn()) return;
    // Reached only with a card of the right kind. For another guild's card on the player's own
    // screen the test gives false != true, and the earlier copy stays.
    guildInfo = card;
    emblem->Show(card->picture, card->frame);
    ShowAsWritten(*guildName, card->guildName);
    guildIDText->SetText(card->guildGuid);
    guildLevelText->SetText("Lv." + ToText(card->guildLevel));
    guildRankText->SetText(PlaceText(card->rank));
    countText->SetText(ToText(card->memberCount));
    maxCountText->SetText(ToText(card->memberCountMax));
    guildJoinTypeText->SetText(GuildJoinTypeText(*card));
    guildLimitLevelText->SetText(ToText(card->joinLevel));
    // A notice of "0", even with blanks around it, counts as none and is shown as a dash.
    const bool isSilent = card->news.empty() || boost::trim_copy(card->news) == "0";
    ShowAsWritten(*guildAnnouncementText, isSilent ? "-" : card->news);
}

/// Who is there comes first, then who does the most.
void GuildInfoBase::OnRefreshGuildMember() {
    // A copy, so that filtering and sorting leave the shared list as it is.
    auto shown = Player().guildData->memberList;
    // The shared list may hold members of another guild; without a card every row is dropped and
    // the list is empty.
    std::erase_if(shown, [this](const auto& one) { return !guildInfo || one.guildGuid != guildInfo->guildGuid; });
    // Pairs compare by their first part, then by the second, here from high to low: (online, 40),
    // (online, 5), (offline, 90). Equal members keep the order they came in.
    std::ranges::stable_sort(shown, std::greater(), [](const GuildMemberItemData& one) {
        return std::pair(one.IsOnline(), one.activityScore);
    });
    members->Show<GuildMemberItem>(std::move(shown), [this](GuildMemberItem& row, const GuildMemberItemData& member) {
        row.SetData(member);
        // Lets a derived screen add its own handlers once the row has its data.
        InitializeMemberItem(row, member);
    });
}

// ---- another guild

void GuildListInfoUI::InitOnceEvents() {
    GuildInfoBase::InitOnceEvents();
    subscriptions.Listen<&GuildListInfoUI::RefreshJoinButton>(GuildData::guildChanged);
}

void GuildListInfoUI::OnShow(const Arg&) {
    // Calls the RefreshInfoUI of this class, as it is virtual, so the join button is set along
    // with the card.
    GuildInfoBase::OnShow({});
    if (!guildInfo) Close();  // the player's own card has come meanwhile
}

void GuildListInfoUI::RefreshInfoUI() {
    GuildInfoBase::RefreshInfoUI();
    // Needed even if the base has turned the card down; the button then follows the guildInfo kept
    // before.
    RefreshJoinButton();
}

void GuildListInfoUI::RefreshJoinButton() {
    if (!guildInfo) return;
    // Hidden from a player who has a guild. The listener on guildChanged brings this up to date
    // when he joins or leaves one.
    joinBtn->Object().SetActive(!Player().guildData->HasGuild());
    ShowGuildJoinButton(*guildInfo, *joinBtn, *joinBtnText);
}

void GuildListInfoUI::ClickJoinBtn() {
    Tell(&IGuildViews::JoinGuildWithTransition, GuildCommand::ApplyJoin, guildInfo->guildGuid);
}

}  // namespace client
