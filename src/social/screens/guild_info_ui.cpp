/*
 * Runs the hall of the player's own guild, with a page for its log and one for its members. It
 * builds on the base screen, whose refreshes it extends with the leader's buttons and the daily
 * gift. The pages share one rule: a page is made active before its refresh runs, since the refresh
 * tests which page is open. Requests to the server are sent without waiting, and the notices
 * listened for in InitOnceEvents redraw what has changed.
 */
#include "social/screens/guild_info_ui.h"

#include "core/scene_extensions.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "notices/notice_item.h"
#include "social/channels.h"
#include "social/screens/guild_editor_ui.h"
#include "social/screens/guild_members.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(GuildLogItem)
REGISTER(GuildInfoUI)

namespace {

// The order matters, as guildRewardState is compared with these values: 0, 1 and 2.
enum GiftState { Unavailable, Claimable, Claimed };

/// In a message of the chat some letters separate its parts.
std::string WithoutMarks(std::string name) {
    // A name such as "A,B<C>" becomes "ABC", so it stays a single part of the recruitment tag.
    std::erase_if(name, [](char letter) { return std::string_view(",*<>").find(letter) != std::string_view::npos; });
    return name;
}

}  // namespace

void GuildLogItem::SetData(const GuildLogItemData& entry) {
    logTimeText->SetText(TimeHelper::GetActivityDateTimeByTimestamp(entry.recordTime));
    logText->SetText(entry.GetDisplayMessage());
}

void GuildInfoUI::InitOnceComponents() {
    // The leader's buttons stay hidden until a card shows that the player leads the guild.
    channelRecruitmentBtn->Object().SetActive(false);
    editorBtn->Object().SetActive(false);
    dailyRewardNoticeItem->RegisterNotice({{NoticeId::NoticeGuildDailyReward}});
}

void GuildInfoUI::InitOnceEvents() {
    // The base listens for the card and the members; without this call neither would be redrawn.
    GuildInfoBase::InitOnceEvents();
    subscriptions.Listen<&GuildInfoUI::OnRefreshGuildLog>(NotifyKey::RefreshGuildLog);
    Extensions::On(*logToggle, [this](bool isOn) {
        if (isOn) ShowLogPage();
    });
    Extensions::On(*memberToggle, [this](bool isOn) {
        if (isOn) ShowMemberPage();
    });
    Extensions::On(*rankBtn, [] { UI().ShowNextWithUITransition(UIType::GuildRankingUI).Forget(); });
    Extensions::On(*storeBtn, [] {
        constexpr int guildStore = 26;
        UI().ShowNextWithUITransition(UIType::StoreUI, std::vector{guildStore}).Forget();
    });
    Extensions::On(*channelRecruitmentBtn, [this] { SendChannelRecruitment(); });
    Extensions::On(*dailyRewardBtn, [this] { ClaimDailyGuildReward().Forget(); });
}

void GuildInfoUI::OnShow(const Arg&) {
    Extensions::SetOnly({logToggle, memberToggle}, 0);
    // Panels left open at the last visit are closed before the hall is drawn.
    guildEditorUI->Close();
    guildPositionChangePage->Close();
    GuildInfoBase::OnShow({});
    // Called after the base has set guildInfo, without which the log would not be drawn.
    ShowLogPage();
}

/// Meanwhile the player may have looked at another guild.
void GuildInfoUI::OnDisplay() {
    const auto& guild = *Player().guildData;
    // The card of another guild would be turned down by RefreshInfoUI, so the player's own is
    // requested again.
    if (guild.currentGuildInfo && guild.currentGuildInfo->guildGuid != guild.curGuildId) guild.RequestMyGuildCard();
}

void GuildInfoUI::RefreshInfoUI() {
    GuildInfoBase::RefreshInfoUI();
    if (!guildInfo) return;
    // Leadership is read from the card at each refresh, so the button follows a change of leader.
    editorBtn->Object().SetActive(guildInfo->leaderGuid == Player().Guid());
    // A gift already claimed leaves the button visible but off; only Unavailable hides it.
    dailyRewardBtn->Object().SetActive(Player().guildRewardState != Unavailable);
    dailyRewardBtn->SetInteractable(Player().guildRewardState == Claimable);
}

// ---- what has happened

void GuildInfoUI::ShowLogPage() {
    logPage->SetActive(true);
    memberPage->SetActive(false);
    GuildData::RequestGuildLog();
    // Draws the entries already known while the request is on its way. logPage has to be active by
    // now, or this would return at once.
    OnRefreshGuildLog();
}

void GuildInfoUI::OnRefreshGuildLog() {
    if (!logPage->IsActive() || !guildInfo) return;
    auto log = Player().guildData->guildLogList;
    // Entries of a guild shown or left earlier may still be in the list, so they are taken out of
    // the copy.
    std::erase_if(log, [this](const GuildLogItemData& entry) { return entry.guildGuid != guildInfo->guildGuid; });
    noLogRoot->SetActive(log.empty());
    entries.Fill(log, [](GuildLogItem& row, const GuildLogItemData& entry) { row.SetData(entry); });
    Extensions::ScrollToTop(*guildLogScrollRect);
}

// ---- who is in it

void GuildInfoUI::ShowMemberPage() {
    logPage->SetActive(false);
    memberPage->SetActive(true);
    // Known members are drawn first, with memberPage already active for the test on the leader's
    // buttons; the fresh card is asked for after that.
    OnRefreshGuildMember();
    Player().guildData->RequestMyGuildCard();
}

void GuildInfoUI::OnRefreshGuildMember() {
    GuildInfoBase::OnRefreshGuildMember();
    if (!guildInfo || !memberPage->IsActive()) return;
    const bool isLeader = guildInfo->leaderGuid == Player().Guid();
    // The recruitment button is first shown here, so it appears once the member page has been
    // opened.
    channelRecruitmentBtn->Object().SetActive(isLeader);
    editorBtn->Object().SetActive(isLeader);
}

void GuildInfoUI::InitializeMemberItem(GuildMemberItem& row, const GuildMemberItemData& member) {
    // The handler keeps its own copy of the member, as it runs long after the reference passed in
    // may have ended.
    Extensions::On(*row.PositionChangeBtn, [this, member] { guildPositionChangePage->Show(member); });
}

// ---- what can be done

void GuildInfoUI::ShowGuildEditor() {
    if (guildInfo) guildEditorUI->ShowEditMode(*guildInfo);
}

void GuildInfoUI::SendChannelRecruitment() {
    // Without a card there is no id or name to put into the message.
    if (guildInfo)
        Channel::SChannel(ChannelType::CHANNEL_WORLD,
                          "<chat00024," + guildInfo->guildGuid + "," + WithoutMarks(guildInfo->guildName) + ">");
}

/// After a second he can ask again, should there be no answer.
Task<> GuildInfoUI::ClaimDailyGuildReward() {
    // A tap in any other state sends nothing.
    if (Player().guildRewardState != Claimable) co_return;
    // Taken before the wait, so that it stands for the display in which the player tapped.
    const auto display = DisplayToken();
    CommonServices::ServerManager().SReward.SendData(GuildData::RewardEventDailyGuild);
    co_await ButtonExtension::Clear(dailyRewardBtn, 1000);
    // Sets the button by the state as it is now: on again if still Claimable, off if Claimed. If
    // the display has ended meanwhile, nothing is drawn.
    if (!display.IsCancelled()) RefreshInfoUI();
}

}  // namespace client
