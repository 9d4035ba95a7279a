/*
 * Runs the search for a duel: the screen sends the team, then widens the extent step by step until
 * a fight starts, the time runs out or the player gives up. ShowMatching changes the state in one
 * place, so that the flag, the buttons and the running coroutine agree. Giving up and running out
 * of time both end in StopMatch, which also tells the server, while a starting fight ends the
 * search without that message. Standing, attempts and countdown come as packets of their own.
 */
#include "game/stages/versus/screens/shuraba_ui.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/base/array_reader.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "game/stages/fight_type.h"
#include "game/stages/rankings/screens/ranking_info.h"
#include "game/stages/versus/screens/rival_team.h"
#include "game/stages/widgets/team_infos.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/countdown.h"

namespace client {

REGISTER(ShurabaUI)

namespace {

constexpr int maxChallengeTimes = 10;
constexpr int maxMatchTime = 60, expandRangeTime = 10;  // seconds
constexpr int giveUp = 0;                               // in place of how far to look

void SendExtent(int extent) {
    CommonServices::ServerManager().SShuraba.SendData(extent);
}

/// The server is to take that team into the next duel.
void SendTeam() {
    constexpr int use = 1;
    CommonServices::ServerManager().SPetParty.SendData(use, Player().TeamNumberOf(TeamUse::Shuraba), nullptr);
}

}  // namespace

void ShurabaUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&ShurabaUI::Refresh>(packets.CPropByte.subHandlers[CPropByteType::ShurabaTimes]);
    subscriptions.Listen<&ShurabaUI::ShowCountdown>(packets.CPropLong.subHandlers[CPropLongType::PvpCountdown]);
    // The panel shows the team's name and members, so news of these redraws it and checks again
    // whether a search may start.
    for (const auto news : {CPetPartyCmd::LoadTeamUse, CPetPartyCmd::LoadTeam, CPetPartyCmd::LoadTeamName})
        subscriptions.Listen<&ShurabaUI::Refresh>(packets.CPetParty.subHandlers[news]);
    subscriptions.Listen<&ShurabaUI::CompleteMatch>(packets.CFight);
    subscriptions.Listen<&ShurabaUI::OnAnswer>(packets.CQueryResult);
}

void ShurabaUI::OnShow(const Arg&) {
    ShowMatching(false);
    maxTimesText->SetText(ToText(maxChallengeTimes));
    OnDisplay();
}

void ShurabaUI::OnDisplay() {
    Refresh();
    asking.Fetch("standing", {CommonServices::ServerManager().SClick, "ui_pvp_main", ""},
                 CommonServices::ClientManager().CQueryResult.subHandlers[CQueryResultCmd::ShurabaMain]);
}

void ShurabaUI::OnHide() {
    // StopMatch clears isMatching, so when OnClose follows OnHide the server is told only once.
    if (isMatching) StopMatch();
}

void ShurabaUI::OnClose() {
    if (isMatching) StopMatch();
    SendTeam();
}

// ---- the search

void ShurabaUI::Match() {
    if (isMatching) return StopMatch();
    ShowMatching(true);
    // The team has to go out before Search sends its first extent.
    SendTeam();
    Search().Forget();
}

Task<> ShurabaUI::Search() {
    const auto run = searches.Begin();
    int extent = 0;
    for (int left = maxMatchTime; left > 0;) {
        // With 60 seconds and steps of 10 this holds at 60, 50, 40, 30, 20 and 10, so extents 1 to
        // 6 go out; the loop ends at 0 before a seventh.
        if (left % expandRangeTime == 0) SendExtent(++extent);
        ShowTimeLeft(--left);
        co_await Delay(1, this);
        // The search may have ended during the wait, and another may already run. Going on would
        // send extents beside it and finally stop it through StopMatch.
        if (!run) co_return;
    }
    StopMatch();
}

void ShurabaUI::StopMatch() {
    ShowMatching(false);
    SendExtent(giveUp);
}

/// The fight begins. It may also come when the player has just given up: then the server was faster.
void ShurabaUI::CompleteMatch(const DataPacket::CFight& packet) {
    if (CFightCmd(packet.cmd) != CFightCmd::CombatStart || packet.value != int(FightType::Shuraba)) return;
    Tell(&IFight::ComesFromScreen);
    // Not StopMatch, which would send giveUp for a fight that has already begun.
    ShowMatching(false);
}

void ShurabaUI::ShowMatching(bool matches) {
    // A Search that still waits sees by this that it is no longer current, and leaves.
    if (!matches) searches.End();
    isMatching = matches;
    historyButton->SetInteractable(!matches);
    editTeamButton->SetInteractable(!matches);
    matchAnimator->SetBool("Match", matches);
    matchText->SetText(Text(matches ? "PV00016" : "PV00014"));
    matchStateText->SetText(Text(matches ? "PV00018" : "PV00015"));
    ShowTimeLeft(maxMatchTime);
    // Refresh reads isMatching, so it must come after the flag is set.
    Refresh();
}

void ShurabaUI::ShowTimeLeft(int seconds) {
    matchTimeText->SetText(Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60));
}

// ---- what shows

void ShurabaUI::Refresh() {
    const auto team = Player().TeamOf(TeamUse::Shuraba);
    teamCommonInfo->SetUp(team ? *team : Team(), true);
    timesText->SetText(ToText(Player().shurabaTimes));
    // Who searches can always give up.
    const bool canMatch = isMatching || (team && team->PetCount() > 0 && Player().shurabaTimes > 0);
    matchButton->SetInteractable(canMatch);
    matchAnimator->SetBool("Enable", canMatch);
}

void ShurabaUI::ShowCountdown(const DataPacket::CPropLong& packet) {
    Countdown::On(*countdownText, PeriodText).ShowFor(packet.value);
}

void ShurabaUI::OnAnswer(const DataPacket::CQueryResult& packet) {
    if (CQueryResultCmd(packet.cmd) != CQueryResultCmd::ShurabaMain) return;
    const ArrayReader standing(packet.data);
    const int rank = standing.Get<int>(0);
    rankText->SetText(PlaceText(rank));
    // Columns 1 to 4 are score, draws, wins and losses; the order of this list must match the
    // answer.
    for (size_t column = 1; const auto& text : {scoreText, drawText, winText, loseText})
        text->SetText(standing.Get<std::string>(column++));
}

void ShurabaUI::ShowHistory() {
    UI().ShowWithUITransition(UIType::VersusHistoryUI, FightType::Shuraba).Forget();
}

void ShurabaUI::EditTeam() {
    UI().ShowNextWithUITransition(UIType::TeamUI, TeamUse::Shuraba).Forget();
}

}  // namespace client
