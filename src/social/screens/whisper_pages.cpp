/*
 * Fills the two pages of the group screen: the list of groups, and the members of one. Both ask
 * the server through covered requests, but draw from the guildData shared by the whole client once
 * an event says that it has changed. Rows of the first page join a group or have WhisperUI switch
 * to the second, which is told the group by OnShow and keeps its id in currentGuildId. That id has
 * to be set before anything else there, because the buttons, the title and the check of arriving
 * members depend on it.
 */
#include "social/screens/whisper_pages.h"

#include "collection/player_card_data.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "social/screens/change_guild.h"
#include "social/screens/chat_ui.h"
#include "social/screens/whisper_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

REGISTER(WhisperChatItem)
REGISTER(WhisperChatPage)
REGISTER(WhisperMemberItem)
REGISTER(WhisperMemberPage)

namespace {

// A page has to stand below a WhisperUI, as the result is dereferenced at once.
WhisperUI& ScreenOf(const Component& page) {
    return *page.Object().GetAbove<WhisperUI>();
}

// The answer is not handed back to the caller. It comes as listArrived, which both pages listen
// to, so a fetch by either one redraws from the same guildList.
void FetchGroups(CoveredRequest& request) {
    request.Fetch("groups", {CommonServices::ServerManager().SClick, "ui_guild_list", ""}, GuildData::listArrived);
}

}  // namespace

// ---- all groups

void WhisperChatItem::SetData(const GuildListItemData& group) {
    Object().SetName(group.guildGuid);
    const bool isFree = group.joinType == int(GuildJoinType::Free);
    FreeChatIcon->SetActive(isFree);
    GameGuideIcon->SetActive(group.joinType == int(GuildJoinType::Close));
    ShowAsWritten(*nameText, group.guildName);
    countText->SetText(ToText(group.memberCount));
    maxCountText->SetText(ToText(group.memberCountMax));
    // Only a free group other than the player's own can be joined from here. A closed one can
    // still be looked at with checkBtn.
    JoinBtn->Object().SetActive(isFree && group.guildGuid != Player().guildData->curGuildId);
}

void WhisperChatPage::Created() {
    subscriptions.Listen<&WhisperChatPage::UpdateChatList>(GuildData::listArrived);
    // The join buttons are locked while the rows are filled, so a change of the pending state has
    // to fill them again.
    joining.changed = [this] { UpdateChatList(); };
    for (const auto& toggle : toggles)
        Extensions::On(*toggle, [this](bool isOn) {
            // Changing from one toggle to another reports twice, off and on. Only the second asks
            // the server.
            if (isOn) FetchGroups(asking);
        });
}

void WhisperChatPage::OnShow() {
    FetchGroups(asking);
}

void WhisperChatPage::UpdateChatList() {
    const auto& groups = Player().guildData->guildList;
    emptyBG->SetActive(groups.empty());
    scroll->Show<WhisperChatItem>(groups, [this](WhisperChatItem& row, const GuildListItemData& group) {
        row.SetData(group);
        row.JoinBtn->SetInteractable(!joining.IsPending());
        // The id is copied into the handlers, because the group reference belongs to guildList,
        // which may have other contents by the time of the tap.
        Extensions::On(*row.JoinBtn, [this, id = group.guildGuid] { AskToJoin(id); });
        Extensions::On(*row.checkBtn, [this, id = group.guildGuid] { ScreenOf(*this).SwitchPage(id); });
    });
}

void WhisperChatPage::AskToJoin(const std::string& group) {
    ChangeGuild([self = Ref<WhisperChatPage>(this), group] {
        if (self) self->Join(group);
    });
}

// Waits for guildChanged. WhisperUI listens to the same event and then shows the player's new
// group, so nothing here has to switch the page.
void WhisperChatPage::Join(const std::string& group) {
    joining
        .Ask("join a group", {CommonServices::ServerManager().SGuild, int(GuildCommand::ApplyJoin), Values{group}},
             GuildData::guildChanged)
        .Forget();
}

void WhisperChatPage::ShowWhisperCreateUI() {
    Notify(NotifyKey::ShowNextUI, UIType::WhisperCreateUI, Arg());
}

// ---- one group

void WhisperMemberItem::SetData(const GuildMemberItemData& member) {
    ShowAsWritten(*nameText, member.memberName);
    icon->SetUp(member.avatar, member.avatarFrame, member.memberGuid);
    Extensions::On(*icon->button, [guid = member.memberGuid] { PlayerCardData::Request(guid); });
}

void WhisperMemberPage::Created() {
    subscriptions.Listen<&WhisperMemberPage::UpdateMemberList>(NotifyKey::RefreshGuildMember);
    subscriptions.Listen<&WhisperMemberPage::UpdateGroup>(GuildData::listArrived);
    Extensions::On(*gotoChatBtn, [this] { GoToChat(); });
    Extensions::On(*leaveBtn, [this] { Leave().Forget(); });
}

// Draws what is known at once and asks for the rest. If the group is not in guildList, the title
// stays blank and the capacity comes from the table until listArrived calls UpdateGroup. The empty
// member list clears the rows of the group shown before, which would otherwise stand under the new
// title until the answer comes.
void WhisperMemberPage::OnShow(const std::string& group) {
    currentGuildId = group;
    gotoChatBtn->Object().SetActive(IsMyGuild());
    leaveBtn->Object().SetActive(IsMyGuild());
    UpdateGroup();
    if (!Group()) FetchGroups(askingForGroup);
    ShowMembers({});
    askingForMembers.Fetch("members of a group", {CommonServices::ServerManager().SClick, "ui_guild_member", group},
                           NotifyKey::RefreshGuildMember);
}

bool WhisperMemberPage::IsMyGuild() const {
    return currentGuildId == Player().guildData->curGuildId;
}

// The pointer leads into guildList and holds only until that list changes, so look it up again
// instead of keeping it.
const GuildListItemData* WhisperMemberPage::Group() const {
    const auto& groups = Player().guildData->guildList;
    const auto group = std::ranges::find(groups, currentGuildId, &GuildListItemData::guildGuid);
    return group == groups.end() ? nullptr : &*group;
}

void WhisperMemberPage::UpdateGroup() {
    const auto* group = Group();
    ShowAsWritten(*guildName, group ? group->guildName : "");
    maxCountText->SetText(ToText(group ? group->memberCountMax : Table<ArgsManager>().GroupCapacity()));
}

void WhisperMemberPage::UpdateMemberList() {
    const auto& members = Player().guildData->memberList;
    // memberList is shared, so an answer may belong to a group that was left meanwhile. If the
    // player opens A and then B, the late list of A has A's id in its first record and is passed
    // over.
    if (!members.empty() && members.front().guildGuid == currentGuildId) ShowMembers(members);
    if (members.empty() && IsLive()) Log::Error("memberList is null");
}

void WhisperMemberPage::ShowMembers(const std::vector<GuildMemberItemData>& members) {
    countText->SetText(ToText(members.size()));
    scroll->Show<WhisperMemberItem>(members, [](WhisperMemberItem& row, const auto& member) { row.SetData(member); });
}

void WhisperMemberPage::GoToChat() {
    if (Player().guildData->HasGuild()) UI().ShowNext(UIType::ChatUI, int(ChatUI::Guild)).Forget();
}

Task<> WhisperMemberPage::Leave() {
    // Taken before the wait, because the page may be gone when the player answers. The token is a
    // local of the coroutine and can be tested without touching the page.
    const CancelToken alive = Token();
    if (!co_await AskConfirm({.content = Text("framechat00009")}) || alive.IsCancelled()) co_return;
    // Leaving is sent as removing a member, with the player's own id. No answer is awaited before
    // the page changes.
    CommonServices::ServerManager().SGuild.SendData(int(GuildCommand::KickMember), {Player().Guid()});
    CheckWhisperUI();
}

void WhisperMemberPage::CheckWhisperUI() {
    ScreenOf(*this).SwitchPage("");
}

}  // namespace client
