/*
 * Fills the rows of a guild's member list and runs the panel that changes a member's rank. Which
 * buttons and rank toggles appear depends on the player's own rank, looked up in the same member
 * list. Kicking and changing a rank send a command to the guild server and then request the
 * guild's card again; the local data is not touched here. Leaving goes through IGuildViews
 * instead, since screens have to close after it.
 */
#include "social/screens/guild_members.h"

#include <algorithm>

#include "collection/player_card_data.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

REGISTER(GuildMemberItem)
REGISTER(GuildPositionChangePage)

namespace {

/// Below all ranks while the player is not among those shown.
GuildRank OwnRank() {
    // The list is searched anew on each call. GuildRank() is 0, while the toggles below count
    // ranks from 1.
    const auto& members = Player().guildData->memberList;
    const auto own = std::ranges::find(members, Player().Guid(), &GuildMemberItemData::memberGuid);
    return own == members.end() ? GuildRank() : GuildRank(own->rank);
}

void AskToLeave() {
    const auto& guild = Player().guildData->currentGuildInfo;
    // A count of 1 brings the warning for the last member. While no guild info is there, the
    // ordinary text is used.
    const bool isLast = guild && guild->memberCount < 2;
    ShowConfirm(ConfirmMessageArgs{.content = Text(isLast ? "Guild_last_warning" : "Guild_warning_text"),
                                   .confirm = [] { Tell(&IGuildViews::LeaveGuildWithTransition); }});
}

void AskToKick(const GuildMemberItemData& member) {
    const auto who = Text(GuildRankUi::GetRankDisplayKey(GuildRank(member.rank))) + "「" +
                     StringTool::RemoveRichText(member.memberName) + "」";
    // Copies the member, because the dialog is answered later, when the caller's reference may no
    // longer hold.
    const auto kick = [member] {
        CommonServices::ServerManager().SGuild.SendData(int(GuildCommand::KickMember), {member.memberGuid});
        Log::Info("[GuildMemberItem] 發送踢除成員指令: {} ({})", member.memberName, member.memberGuid);
        GuildData::RequestGuildCard(member.guildGuid);
    };
    ShowConfirm(ConfirmMessageArgs{.content = Text("Guild_kick_messgae", who), .confirm = kick});
}

}  // namespace

// ---- one of them

void GuildMemberItem::SetData(const GuildMemberItemData& member) {
    Object().SetName(member.memberGuid);
    icon->SetUp(member.avatar, member.avatarFrame, member.memberGuid);
    Extensions::On(*icon->button, [guid = member.memberGuid] { PlayerCardData::Request(guid); });
    ShowAsWritten(*nameText, member.memberName);
    rankText->SetText(Text(GuildRankUi::GetRankDisplayKey(GuildRank(member.rank))));
    ActivityValueText->SetText(ToText(member.activityScore));
    ShowPresence(member.IsOnline());
    ShowButtons(member);
}

void GuildMemberItem::ShowPresence(bool isOnline) {
    onlineIcon->SetActive(isOnline);
    TimeText->SetText(Text(isOnline ? "userdata10027" : "off_line"));
}

void GuildMemberItem::ShowButtons(const GuildMemberItemData& member) {
    // For members of another guild this is false, which hides both buttons.
    const bool isOurs = Player().guildData->HasGuild() && member.guildGuid == Player().guildData->curGuildId;
    const bool isSelf = member.memberGuid == Player().Guid();
    PositionChangeBtn->Object().SetActive(isOurs && !isSelf &&
                                          GuildRankUi::CanOpenPositionChange(OwnRank(), GuildRank(member.rank)));
    // One button with two uses: on the player's own row it leaves the guild, on the others it
    // kicks and shows for the leader alone.
    KickBtn->Object().SetActive(isOurs && (isSelf || OwnRank() == GuildRank::Leader));
    Extensions::On(*KickBtn, [member, isSelf] { isSelf ? AskToLeave() : AskToKick(member); });
}

// ---- ranks

void GuildPositionChangePage::Created() {
    // Toggle 0 stands for rank 1 and toggle 3 for rank 4. Being switched off is ignored, so the
    // toggle losing its mark cannot overwrite the choice.
    for (size_t i = 0; i < positionToggles.size(); ++i)
        Extensions::On(*positionToggles[i], [this, rank = GuildRank(i + 1)](bool isOn) {
            if (isOn) selectedRank = rank;
        });
    Extensions::On(*confirmBtn, [this] { Confirm(); });
}

void GuildPositionChangePage::Show(const GuildMemberItemData& member) {
    targetGuid = member.memberGuid;
    targetGuild = member.guildGuid;
    // Both start out equal, so that confirming without a new choice sends nothing.
    targetRank = selectedRank = GuildRank(member.rank);
    Object().SetActive(true);
    for (size_t i = 0; i < positionToggles.size(); ++i)
        positionToggles[i]->Object().SetActive(GuildRankUi::CanAssignRank(OwnRank(), GuildRank(i + 1)));
    // The cast turns a negative index into a huge one, so a single comparison catches every rank
    // without a toggle. The marker is then hidden.
    const auto place = size_t(GuildRankUi::GetPositionChangeToggleIndex(targetRank));
    curPosition->SetActive(place < positionToggles.size());
    if (place >= positionToggles.size()) return;
    Extensions::SetOnly(positionToggles, place);
    curPosition->SetParent(&positionToggles[place]->Object(), false);
}

void GuildPositionChangePage::Confirm() {
    // An unchanged rank just closes the page.
    if (selectedRank != targetRank) {
        CommonServices::ServerManager().SGuild.SendData(int(GuildCommand::ChangeRank),
                                                        {targetGuid, uint8_t(selectedRank)});
        GuildData::RequestGuildCard(targetGuild);
    }
    Close();
}

}  // namespace client
