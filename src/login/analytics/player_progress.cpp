/*
 * Turns the values the server sends into analytics events by comparing each with the one before.
 * The first value after a reset is a baseline and is logged without an event, so a returning
 * player isn't reported for old progress. Guild membership is the exception: it is matched with a
 * recent request to create or join, because the guild id alone doesn't tell which it was.
 * Subclasses supply the event names and send the result through Track.
 */
#include "login/analytics/player_progress.h"

#include "app/analytics_events.h"
#include "core/string_tool.h"
#include "engine/base/clock.h"
#include "engine/base/format.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"

namespace client {

namespace {

constexpr double GroupActionIntentLifetimeSeconds = 10;
constexpr const char* membership = "GroupMembership";

}  // namespace

PlayerProgress::PlayerProgress(std::string_view linePrefix, const EventNames& eventNames)
    : diary(linePrefix), names(eventNames) {
    progress.Listen<&PlayerProgress::UpdatePlayerLevel>(AnalyticsEvents::levelArrived);
    progress.Listen<&PlayerProgress::OnMobi>(AnalyticsEvents::mobiArrived);
    progress.Listen<&PlayerProgress::OnCoin>(AnalyticsEvents::coinArrived);
    progress.Listen<&PlayerProgress::UpdateTutorialCompletion>(AnalyticsEvents::tutorialArrived);
    progress.Listen<&PlayerProgress::UpdateGuildMembership>(AnalyticsEvents::guildArrived);
    progress.Listen<&PlayerProgress::RecordGroupActionRequest>(Network::ServerManager().SGuild.groupActionRequested);
}

// Empties the optionals, which is different from zero: the next player's first values are then not
// compared with the last player's.
void PlayerProgress::ResetPlayerEventBaselines() {
    lastLevel.reset();
    lastMobi.reset();
    lastCoin.reset();
    wasTutorialCompleted.reset();
    wasGuildMember.reset();
    pendingIntent = GroupActionIntent::None;
}

void PlayerProgress::UpdatePlayerLevel(int playerLevel) {
    // The new value is stored before any return, so skipped values also become the base of the
    // next comparison.
    const auto before = std::exchange(lastLevel, playerLevel);
    if (!before) return diary.Note(LogLevel::Info, "Baseline", names.level, Format("currentLevel={0}", playerLevel));
    const auto change = Format("previousLevel={0} currentLevel={1}", *before, playerLevel);
    // A jump from 5 to 8 makes one event with level 8, not three. An equal or lower level makes
    // none.
    if (playerLevel <= *before) return diary.Skip(names.level, "reason=LevelNotIncreased " + change);
    Track({.name = names.level, .values = {{"fb_level", playerLevel}}}, change);
}

void PlayerProgress::UpdateCreditsBalance(VirtualCreditType creditType, int balance) {
    const std::string type = creditType == VirtualCreditType::Mobi ? "Mobi" : "Coin";
    // Mobi and Coin have separate baselines, so a change of one isn't measured against the other.
    const auto before = std::exchange(creditType == VirtualCreditType::Mobi ? lastMobi : lastCoin, balance);
    if (!before)
        return diary.Note(LogLevel::Info, "Baseline", names.credits,
                          Format("creditType={0} currentBalance={1}", type, balance));
    const auto change = Format("creditType={0} previousBalance={1} currentBalance={2}", type, *before, balance);
    // A lower balance counts as spending: from 500 to 380 reports 120. A rise or an equal balance
    // is skipped but still becomes the new baseline.
    if (balance >= *before) return diary.Skip(names.credits, "reason=BalanceNotDecreased " + change);
    // Widened before subtracting, because the difference of two ints can exceed an int: 2000000000
    // - (-1000000000) is 3000000000.
    const int64_t spent = int64_t{*before} - balance;
    Track({.name = names.credits,
           .values = {{"fb_content_type", "virtual_currency"}, {"fb_content_id", type}},
           .sum = float(spent)},
          change + Format(" spent={0}", spent));
}

void PlayerProgress::UpdateTutorialCompletion(bool isCompleted) {
    const auto before = std::exchange(wasTutorialCompleted, isCompleted);
    if (!before) return diary.Note(LogLevel::Info, "Baseline", names.tutorial, Format("isCompleted={0}", isCompleted));
    // Just the step from false to true counts. A player whose first value is already true gets a
    // baseline and no event.
    if (*before || !isCompleted)
        return diary.Skip(names.tutorial,
                          Format("reason=NoIncompleteToCompleteTransition currentCompleted={0}", isCompleted));
    Track({.name = names.tutorial, .values = {{"fb_success", true}}},
          Format("previousCompleted={0} currentCompleted={1}", *before, isCompleted));
}

// ---- guilds

void PlayerProgress::RecordGroupActionRequest(int command) {
    enum { CreateGroup = 1, QuickJoinGroup = 6, ApplyJoinGroup = 7 };
    const bool creates = command == CreateGroup;
    // Other guild commands leave a pending intent as it is. Both ways to join, 6 and 7, are
    // treated as one intent.
    if (!creates && command != QuickJoinGroup && command != ApplyJoinGroup) return;
    pendingIntent = creates ? GroupActionIntent::Create : GroupActionIntent::Join;
    // A later request replaces the earlier intent and starts the time anew. Requested at second
    // 100, it holds up to and including second 110.
    intentExpiresAt = Clock::RealTime() + GroupActionIntentLifetimeSeconds;
    diary.Note(LogLevel::Info, "IntentRecorded", creates ? "CreateGroup" : "JoinGroup",
               Format("command={0} expiresInSeconds={1}", command, GroupActionIntentLifetimeSeconds));
}

// Not a plain query: it also clears an intent that has expired and notes it, so a second call
// finds nothing pending.
bool PlayerProgress::HasActivePendingGroupAction() {
    if (pendingIntent == GroupActionIntent::None) return false;
    if (Clock::RealTime() <= intentExpiresAt) return true;
    const auto expired = std::exchange(pendingIntent, GroupActionIntent::None);
    diary.Note(LogLevel::Warning, "Skipped", expired == GroupActionIntent::Create ? "CreateGroup" : "JoinGroup",
               Format("reason=IntentExpired expiresInSeconds={0}", GroupActionIntentLifetimeSeconds));
    return false;
}

void PlayerProgress::UpdateGuildMembership(const std::string& guildId) {
    const bool isMember = IsValid(guildId);
    // Asked before the branches, so an expired intent is cleared whichever of them is taken.
    const bool isAskedFor = HasActivePendingGroupAction();
    const auto before = std::exchange(wasGuildMember, isMember);
    if (!before) {
        diary.Note(LogLevel::Info, "Baseline", membership,
                   Format("isGuildMember={0} hasPendingIntent={1}", isMember, isAskedFor));
        // A first value normally makes no event, but a guild that follows a fresh request was just
        // created or joined and is reported.
        if (isMember && isAskedFor) TrackPendingGroupAction();
    } else if (*before == isMember) {
        // Leaves the intent pending: after a request to join, an update that still shows no guild
        // doesn't use it up.
        diary.Skip(membership, Format("reason=MembershipUnchanged isGuildMember={0}", isMember));
    } else if (!isMember) {
        // Leaving drops the intent, so that a later membership needs a new request.
        pendingIntent = GroupActionIntent::None;
        diary.Skip(membership, "reason=PlayerLeftGuild");
    } else if (isAskedFor) {
        TrackPendingGroupAction();
    } else {
        diary.Fail(membership, "reason=JoinedWithoutActiveCreateOrJoinIntent");
    }
}

void PlayerProgress::TrackPendingGroupAction() {
    // Takes the intent out before tracking, so one request leads to one event at most. Callers
    // must have checked that an intent is active, since None would be reported as a join.
    const auto intent = std::exchange(pendingIntent, GroupActionIntent::None);
    Track({.name = intent == GroupActionIntent::Create ? "CreateGroup" : "JoinGroup"},
          "condition=ServerGuildMembershipConfirmed");
}

}  // namespace client
