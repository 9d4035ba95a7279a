/*
 * Shows the player's standing in the arena, his teams and his rivals, and starts fights. OnShow
 * asks for standing and rivals in two messages; both answers come through CQueryResult, where
 * OnAnswer tells them apart by cmd. Counts, countdown and teams arrive in packets of their own,
 * which InitOnceEvents binds to the methods that redraw them. The two toggles share teamUse:
 * ShowTeam draws the team it names and EditTeam opens it.
 */
#include "game/stages/versus/screens/arena_ui.h"

#include "collection/player_card_data.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/base/array_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet_card_data.h"
#include "game/stages/fight_type.h"
#include "game/stages/rankings/screens/ranking_info.h"
#include "game/stages/versus/screens/rival_team.h"
#include "game/stages/widgets/team_infos.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

REGISTER(RivalInfo)
REGISTER(ArenaUI)

namespace {

// For display beside the counts; whether a rival can be challenged goes by Player().arenaTimes.
constexpr int maxChallengeTimes = 5, maxRefreshTimes = 5;

bool HasPets(TeamUse use) {
    const auto team = Player().TeamOf(use);
    return team && team->PetCount() > 0;
}

// The reply that both OnShow and a paid Refresh wait for. Of OnShow's two questions, the one for
// the rivals is sent last.
Reply RivalsArrive() {
    return CommonServices::ClientManager().CQueryResult.subHandlers[CQueryResultCmd::SearchArenaRival];
}

}  // namespace

void RivalInfo::SetUp(const ArenaRival& rival, std::function<void()> challenge) {
    rankText->SetText(PlaceText(rival.rank));
    ShowAsWritten(*nameText, rival.name);
    scoreText->SetText(rival.score);
    playerIcon->SetUp(rival.picture, rival.frame, rival.guid);
    // The guid is copied because the rival lives in a list local to ShowRivals, which is gone by
    // the time of a tap.
    Extensions::On(*playerIcon->button, [guid = rival.guid] { PlayerCardData::Request(guid); });
    ShowRivalTeam(beastIcons, rival.team, &PetCardData::Request);
    // Without challenges left the rival still shows, but his button cannot be pressed.
    button->SetInteractable(Player().arenaTimes > 0);
    Extensions::On(*button, std::move(challenge));
}

void ArenaUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    for (const auto times : {CPropByteType::ArenaTimes, CPropByteType::ArenaRefreshTimes})
        subscriptions.Listen<&ArenaUI::ShowTimes>(packets.CPropByte.subHandlers[times]);
    subscriptions.Listen<&ArenaUI::ShowCountdown>(packets.CPropLong.subHandlers[CPropLongType::ArenaCountdown]);
    for (const auto news : {CPetPartyCmd::LoadTeamUse, CPetPartyCmd::LoadTeam, CPetPartyCmd::LoadTeamName})
        subscriptions.Listen<&ArenaUI::ShowTeam>(packets.CPetParty.subHandlers[news]);
    // Listens to the whole packet and not to one cmd, so OnAnswer has to pass over the answers
    // meant for others.
    subscriptions.Listen<&ArenaUI::OnAnswer>(packets.CQueryResult);
}

void ArenaUI::OnShow(const Arg&) {
    ShowTimes();
    ShowTeam();
    const auto ask = [] {
        for (const char* part : {"ui_arena_main", "ui_arena_rival"})
            CommonServices::ServerManager().SClick.SendData(part, "");
    };
    asking.Fetch("arena", ask, RivalsArrive());
}

void ArenaUI::OnDisplay() {
    // During a fight the same rivals are asked for again, which uses up no choice.
    if (IFight::IsOn()) Refresh(0);
    ShowTeam();
}

// ---- what the player can do

void ArenaUI::Refresh(int newRivals) {
    const Question ask(CommonServices::ServerManager().SInput, "reply do_refresh " + std::to_string(newRivals));
    // With 0 the question is simply sent; otherwise it goes through choosing, which waits for the
    // new rivals to arrive.
    newRivals == 0 ? ask() : choosing.Pay("new rivals", ask, RivalsArrive()).Forget();
}

void ArenaUI::ShowHistory() {
    UI().ShowWithUITransition(UIType::VersusHistoryUI, FightType::Arena).Forget();
}

void ArenaUI::EditTeam() {
    UI().ShowNextWithUITransition(UIType::TeamUI, teamUse).Forget();
}

void ArenaUI::SetAttackTeam(bool isOn) {
    // Being switched off is ignored, or it would select the very team that the player is leaving.
    if (!isOn) return;
    Extensions::PlaySound(Extensions::SoundOf(ToggleClickSoundType::Common));
    teamUse = TeamUse::ArenaAttack;
    ShowTeam();
}

void ArenaUI::SetDefenseTeam(bool isOn) {
    if (!isOn) return;
    Extensions::PlaySound(Extensions::SoundOf(ToggleClickSoundType::Common));
    teamUse = TeamUse::ArenaDefense;
    ShowTeam();
}

void ArenaUI::Challenge(const std::string& guid) {
    // Both teams need at least one pet, the defending one too, though it takes no part in this
    // fight. Otherwise a message appears and nothing is sent.
    if (!HasPets(TeamUse::ArenaAttack) || !HasPets(TeamUse::ArenaDefense))
        return ShowConfirm(ConfirmMessageArgs{.content = Text("TEAM000032")});
    // While this is pending, TryConsumeUIManagerBack holds the player on the screen.
    battle.Ask("fight with " + guid, {CommonServices::ServerManager().SInput, "reply do_arena " + guid});
}

// ---- what shows

void ArenaUI::ShowTimes() {
    timesText->SetText(ToText(Player().arenaTimes));
    maxTimesText->SetText(ToText(maxChallengeTimes));
    refreshTimesText->SetText(ToText(Player().arenaRefreshTimes));
    maxRefreshTimesText->SetText(ToText(maxRefreshTimes));
}

void ArenaUI::ShowCountdown(const DataPacket::CPropLong& packet) {
    // The value is a length of time and not a moment, hence ShowFor and not ShowUntil.
    Countdown::On(*countdownText, PeriodText).ShowFor(packet.value);
}

void ArenaUI::ShowTeam() {
    const auto team = Player().TeamOf(teamUse);
    // Without a team an empty one is drawn, which clears what the other toggle showed.
    teamCommonInfo->SetUp(team ? *team : Team(), true);
}

void ArenaUI::OnAnswer(const DataPacket::CQueryResult& packet) {
    const auto cmd = CQueryResultCmd(packet.cmd);
    if (cmd == CQueryResultCmd::SearchArenaRival) return ShowRivals(packet.data);
    if (cmd != CQueryResultCmd::ArenaMain) return;
    const ArrayReader standing(packet.data);
    rankText->SetText(PlaceText(standing.Get<int>(0)));
    // Column 0 was the place; 1, 2 and 3 are score, victories and defeats, in the order of this
    // list.
    for (size_t column = 1; const auto& text : {scoreText, winText, loseText})
        text->SetText(standing.Get<std::string>(column++));
}

/// The lowest place first.
void ArenaUI::ShowRivals(const boost::json::array& data) {
    std::vector<ArenaRival> all;
    ForEachRow("arena rival", data, [&all](const ArrayReader& row) {
        ArenaRival rival;
        std::string unused;
        // Read strictly by position: columns 5 and 6 go into a throwaway so that score and team
        // come from 7 and 8.
        row.ReadInto(rival.rank, rival.guid, rival.name, rival.picture, rival.frame, unused, unused, rival.score,
                     rival.team);
        all.push_back(rival);
    });
    // Places 3, 12 and 7 come out as 12, 7, 3. Equal places keep the order in which the server
    // sent them.
    std::ranges::stable_sort(all, std::greater(), &ArenaRival::rank);
    rivals.Fill(all, [this](RivalInfo& info, const ArenaRival& rival) {
        info.SetUp(rival, [this, guid = rival.guid] { Challenge(guid); });
    });
}

}  // namespace client
