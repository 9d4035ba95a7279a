/*
 * Lists the player's past fights, either duels or arena fights, as the screen's argument decides.
 * Refresh sends a request and locks the button for some seconds; the answer comes through a packet
 * subscription, is read into records and fills the rows. Each row turns a record, which knows only
 * a first and a second fighter, into own side and rival. fightType picks the request, the answer
 * that counts and the marks of a row, so it has to be set before the first request.
 */
#include "game/stages/versus/screens/versus_history_ui.h"

#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/base/array_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/stages/fight_type.h"
#include "game/stages/versus/screens/rival_team.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

REGISTER(VersusHistoryInfo)
REGISTER(VersusHistoryUI)

namespace {

// Activates the mark at that index and hides the rest, so the callers' enums must follow the order
// of the lists.
void ShowOnly(const std::vector<Ref<SceneObject>>& marks, size_t shown) {
    for (size_t i = 0; i < marks.size(); ++i) marks[i]->SetActive(i == shown);
}

VersusRecord Read(const ArrayReader& row) {
    VersusRecord record;
    auto& [time, winner, a, b] = record;
    // Fourteen columns in a fixed order: time, winner, then six for each fighter. This order is
    // the format of the row and can't be changed here alone.
    row.ReadInto(time, winner, a.guid, a.score, a.team, a.name, a.picture, a.frame, b.guid, b.score, b.team, b.name,
                 b.picture, b.frame);
    return record;
}

CQueryResultCmd RecordsOf(FightType type) {
    return type == FightType::Shuraba ? CQueryResultCmd::ShurabaHistory : CQueryResultCmd::ArenaHistory;
}

}  // namespace

void VersusHistoryInfo::SetUp(const VersusRecord& record, bool isDuel) {
    // Whoever isn't the first by guid is taken for the second.
    const bool isFirst = record.first.guid == Player().Guid();
    const auto& self = isFirst ? record.first : record.second;
    const auto& rival = isFirst ? record.second : record.first;
    const int own = isFirst ? VersusRecord::First : VersusRecord::Second;
    enum { Drawn, Won, Lost };
    // A winner of 2 gives Won to a player who is second and Lost to one who is first; 0 is a draw
    // for both.
    ShowOnly(results, record.winner == VersusRecord::None ? Drawn : record.winner == own ? Won : Lost);
    enum { Duel, Attack, Defence };
    ShowOnly(types, isDuel ? Duel : isFirst ? Attack : Defence);
    dateText->SetText(DateTool::TimeStampToTaipeiDateTime(record.time).Format("yyyy/MM/dd HH:mm:ss"));

    selfPlayerIcon->SetUp(self.picture, self.frame, "");
    ShowAsWritten(*selfNameText, self.name);
    selfScoreText->SetText(self.score);
    ShowRivalTeam(selfBeastIcons, self.team);
    rivalPlayerIcon->SetUp(rival.picture, rival.frame, "");
    ShowAsWritten(*rivalNameText, rival.name);
    rivalScoreText->SetText(rival.score);
    ShowRivalTeam(rivalBeastIcons, rival.team);
}

void VersusHistoryUI::InitOnceEvents() {
    subscriptions.Listen<&VersusHistoryUI::OnAnswer>(CommonServices::ClientManager().CQueryResult);
}

void VersusHistoryUI::OnShow(const Arg& kind) {
    fightType = kind.To<FightType>();
    Refresh();
}

void VersusHistoryUI::Refresh() {
    const char* records = fightType == FightType::Shuraba ? "ui_pvp_record" : "ui_arena_record";
    asking.Fetch("past fights", {CommonServices::ServerManager().SClick, records, ""},
                 CommonServices::ClientManager().CQueryResult.subHandlers[RecordsOf(fightType)]);
    LockRefresh();
}

/// The server is not to be asked all the time.
void VersusHistoryUI::LockRefresh() {
    constexpr int lockSeconds = 5;
    refreshButton->SetInteractable(false);
    countdownText->Object().SetActive(true);
    Countdown::On(*countdownText, Countdown::InMinutes).ShowFor(lockSeconds, [this] {
        countdownText->Object().SetActive(false);
        refreshButton->SetInteractable(true);
    });
}

/// Late answers of the other kind do not count.
void VersusHistoryUI::OnAnswer(const DataPacket::CQueryResult& packet) {
    if (CQueryResultCmd(packet.cmd) != RecordsOf(fightType)) return;
    const bool isDuel = fightType == FightType::Shuraba;
    std::vector<VersusRecord> records;
    ForEachRow("versus history", packet.data, [&records](const ArrayReader& row) { records.push_back(Read(row)); });
    // Exactly one of the two pages shows, also when the answer holds no rows.
    infoPage->SetActive(!records.empty());
    nonePage->SetActive(records.empty());
    infos.Fill(records, [isDuel](VersusHistoryInfo& info, const VersusRecord& record) { info.SetUp(record, isDuel); });
}

}  // namespace client
