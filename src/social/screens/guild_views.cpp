/*
 * Opens and closes the guild screens as the server answers. Ask records what the player wants,
 * which guild it concerns and where he asked, then sends the question. Joining takes two steps:
 * NotifyGuildChanged learns the guild and requests its card, and OnCard then opens the screen.
 * Leaving ends in NotifyGuildChanged with an invalid id.
 */
#include "social/screens/guild_views.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(GuildViews)

namespace {

constexpr UIType hall = UIType::GuildInfoUI, card = UIType::GuildListInfoUI, list = UIType::GuildListUI;

bool IsOpen(UIType screen) {
    const auto* ui = UI().GetUI(screen);
    return ui && ui->IsDisplayed();
}

// Screens that are not open are passed over, so callers can name all that might be.
void Close(std::initializer_list<UIType> screens) {
    for (const auto screen : screens)
        if (IsOpen(screen)) UI().Close(screen);
}

void Send(GuildCommand command, const std::string& whom) {
    CommonServices::ServerManager().SGuild.SendData(int(command), {whom});
}

}  // namespace

void GuildViews::Created() {
    subscriptions.Listen<&GuildViews::OnCard>(GuildData::cardArrived);
}

// ---- what the player wants

void GuildViews::ShowGuildListWithTransition() {
    UI().ShowNextWithUITransition(list).Forget();
}

void GuildViews::ShowGuildCardWithTransition(const std::string& guildId) {
    if (IsInvalid(guildId)) return Log::Error("[GuildData] 開啟公會詳情失敗：guildGuid 是空的。");
    // The id goes along twice: in the question, and as the wanted guild by which OnCard knows the
    // answer.
    Ask(Wish::Card, {&GuildData::RequestGuildCard, guildId}, guildId);
}

void GuildViews::JoinGuildWithTransition(GuildCommand command, const std::string& guildId) {
    // Other commands may come without a guild; wantedGuild then stays empty until
    // NotifyGuildChanged fills it.
    if (command == GuildCommand::ApplyJoin && IsInvalid(guildId))
        return Log::Error("[GuildData] 加入公會失敗：guildGuid 是空的。");
    Ask(Wish::Join, {&Send, command, guildId});
}

void GuildViews::LeaveGuildWithTransition() {
    // Leaving is sent as a kick of the player himself.
    Ask(Wish::Leave, {&Send, GuildCommand::KickMember, Player().Guid()});
}

void GuildViews::Ask(Wish newWish, const Question& ask, const std::string& guildId) {
    constexpr double seconds = 10;
    // Copies guildId, so it does not depend on the caller's string when it runs.
    const auto begin = [=, this] {
        wish = newWish;
        wantedGuild = guildId;
        if (const auto* screens = IWantedScreens::Current()) isStillHere = screens->StaysHere();
    };
    asking.Send({.name = "guild", .before = begin, .ask = ask, .seconds = seconds}).Forget();
}

// ---- what the server says

bool GuildViews::IsGuildListShowing() const {
    return UI().CheckIsShowing(list);
}

bool GuildViews::NotifyGuildChanged(const std::string& guildId) {
    if (IsValid(guildId)) {
        if (!IsGuildListShowing()) Close({list});  // he would come back to guilds that he can no longer join
        // The wait is over, but the player last wished to join and is still where he asked.
        const bool isLate = wish == Wish::Join && isStillHere && isStillHere();
        if (!IsWaitingFor(Wish::Join) && !isLate) return false;
        wantedGuild = guildId;  // of the quick way only the server knows it
        GuildData::RequestGuildCard(guildId);
        return true;
    }
    const auto leave = []() -> Task<> {
        Close({hall, card, list});
        co_return;
    };
    // The screens close as part of the answer to the waiting request.
    if (IsWaitingFor(Wish::Leave)) return asking.Answer(leave);
    Close({hall});  // somebody has sent him away
    return false;
}

void GuildViews::OnCard(bool isOwn) {
    // Sent for every card, wanted or not, so that open screens can show the new data.
    Notify(NotifyKey::RefreshGuildInfo);
    Notify(NotifyKey::RefreshGuildMember);
    const auto present = [this, isOwn] { return Present(isOwn); };
    // Needs currentGuildInfo to be filled before cardArrived is sent.
    const bool isWanted = Player().guildData->currentGuildInfo->guildGuid == wantedGuild;
    if (isWanted && asking.IsWaiting())
        asking.Answer(present);
    else if ((isWanted && isStillHere && isStillHere()) || (isOwn && IsGuildListShowing()))
        UI().PlayUIEnterTransition(present).Forget();  // late, or of the guild that he has just founded
    // A later card of the same guild, such as the one requested after a kick, then no longer
    // counts as wanted.
    if (isWanted) wantedGuild.clear();
}

/// The new screen comes before the old ones go, so that the hub stays away.
Task<> GuildViews::Present(bool isOwn) {
    const auto screen = isOwn ? hall : card;
    if (!UI().CheckIsShowing(screen)) co_await UI().ShowNextReadyForTransition(screen);
    if (isOwn) Close({list});
    // The card goes only if he came by joining; otherwise it stays open under the hall.
    if (isOwn && wish == Wish::Join) Close({card});
}

}  // namespace client
