/*
 * Turns the server's JSON arrays into ranking boards. Each board setter calls ReadBoard with its
 * row type, whose constructor reads the columns through RankingData::SetUp, and replaces the
 * stored board with the result. Pet use is grouped by type instead and is the one list here that
 * notifies when it arrives. RankingReward is separate and reads its prizes from a table.
 */
#include "game/stages/rankings.h"

#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/tables/numbered_fields.h"
#include "data/tables/rows/rankreward.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"

namespace client {

// Defined here and not in the header, which suffices because the row constructors below are its
// callers. The order of the arguments is the order of the columns: five shared ones, then a
// board's own from index 5, so for the arena win is 5, lose 6 and score 7.
template <class... Own>
void RankingData::SetUp(const boost::json::array& row, Own&... own) {
    ArrayReader(row).ReadInto(rank, guid, name, picture, frame, own...);
}

ArenaRankingData::ArenaRankingData(const boost::json::array& row) {
    SetUp(row, win, lose, score);
}
ShurabaRankingData::ShurabaRankingData(const boost::json::array& row) {
    // Here draw comes before win, so win is column 6 and not 5 as in the arena.
    SetUp(row, draw, win, lose, score);
}
ColosseumRankingData::ColosseumRankingData(const boost::json::array& row) {
    SetUp(row, score);
}
SeasonRankingData::SeasonRankingData(const boost::json::array& row) {
    SetUp(row, round, recordTime);
}
MeleeRankingData::MeleeRankingData(const boost::json::array& row) {
    SetUp(row, score);
}
TrainingCompetitionRankingData::TrainingCompetitionRankingData(const boost::json::array& row) {
    SetUp(row, petId, power);
}
PetRankData::PetRankData(const boost::json::array& row) {
    ArrayReader(row).ReadInto(type, rank, petId);
}

namespace {

constexpr const char* rankingRecord = "ranking record";

// The last row is the player's own.
template <class Row>
RankingBoard<Row> ReadBoard(const boost::json::array& data, std::string_view name) {
    if (!data.empty()) Log::Info("My {} ranking record: {}", name, boost::json::serialize(data.back()));
    RankingBoard<Row> board;
    ForEachRow(rankingRecord, data, [&](const ArrayReader& row) {
        // Compares addresses, not contents, so an equal row further up isn't taken for the
        // player's own. This needs row.Json() to refer into data itself. A single row becomes own
        // and leaves rows empty; with empty data this never runs, so back() is not called.
        if (&row.Json() == data.back().if_array())
            board.own = Row(row.Json());
        else
            board.rows.emplace_back(row.Json());
    });
    return board;
}

}  // namespace

void Rankings::ForgetBoards() {
    // The reset below clears all members; pet use is no board and is carried across it.
    auto pets = std::move(petUse);
    *this = {};
    petUse = std::move(pets);
}

void Rankings::SetArena(const boost::json::array& data) {
    arena = ReadBoard<ArenaRankingData>(data, "arena");
}
void Rankings::SetShuraba(const boost::json::array& data) {
    shuraba = ReadBoard<ShurabaRankingData>(data, "shuraba");
}
void Rankings::SetColosseum(const boost::json::array& data) {
    colosseum = ReadBoard<ColosseumRankingData>(data, "colosseum");
}
void Rankings::SetSeason(const boost::json::array& data, bool isHard) {
    (isHard ? seasonHard : seasonEasy) = ReadBoard<SeasonRankingData>(data, isHard ? "rainbow hard" : "rainbow easy");
}
void Rankings::SetMelee(const boost::json::array& data) {
    melee = ReadBoard<MeleeRankingData>(data, "melee");
}

void Rankings::SetTrainingCompetition(const boost::json::array& data) {
    auto board = ReadBoard<TrainingCompetitionRankingData>(data, "training competition");
    // The answer doesn't name its pet, so the id comes from the first row, or from the player's
    // own row if there are no others. It is copied before the board is moved away.
    const auto* first = !board.rows.empty() ? &board.rows.front() : board.own ? &*board.own : nullptr;
    const auto petId = first ? first->petId : "";
    trainingCompetition[petId] = std::move(board);
}

void Rankings::SetPetUse(const boost::json::array& data) {
    // Emptied first, because the rows below are appended and would otherwise pile up with each
    // answer.
    petUse.clear();
    ForEachRow(rankingRecord, data, [this](const ArrayReader& row) {
        const PetRankData pet(row.Json());
        petUse[pet.type].push_back(pet);
    });
    Notify(NotifyKey::RefreshPetRecommend);
}

RankingReward::RankingReward(const std::string& id) {
    const TableRow<rankreward> row(id, "RankingReward");
    const auto starts = NumberedFields<int>(*row, "r_rank_start"), ends = NumberedFields<int>(*row, "r_rank_end");
    const auto rewards = NumberedFields<std::string>(*row, "r_reward_id");
    // The numbered columns belong together by index. The list ends at the first tier with a 0 or
    // without a valid reward, so starts of 1, 4, 0 give two tiers at most, and a gap hides what
    // follows it. The table must have a start and an end column for each reward column.
    for (size_t i = 0; i < rewards.size() && starts[i] && ends[i] && IsValid(rewards[i]); ++i)
        tiers.push_back({starts[i], ends[i], Reward(rewards[i])});
}

}  // namespace client
