#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "meta/inventory/item_list.h"

namespace client {

/// One player on a board.
struct RankingData {
    int rank = 0;
    std::string guid, name;
    int picture = 0, frame = 0;

 protected:
    /// The columns that all boards have, then those of one. Raises BadElement.
    template <class... Own>
    void SetUp(const boost::json::array& row, Own&... own);
};

struct ArenaRankingData : RankingData {
    explicit ArenaRankingData(const boost::json::array& row);
    int win = 0, lose = 0, score = 0;
};
struct ShurabaRankingData : RankingData {
    explicit ShurabaRankingData(const boost::json::array& row);
    int draw = 0, win = 0, lose = 0, score = 0;
};
struct ColosseumRankingData : RankingData {
    explicit ColosseumRankingData(const boost::json::array& row);
    int score = 0;
};
struct SeasonRankingData : RankingData {
    explicit SeasonRankingData(const boost::json::array& row);
    int round = 0, recordTime = 0;
};
struct MeleeRankingData : RankingData {
    explicit MeleeRankingData(const boost::json::array& row);
    int score = 0;
};
struct TrainingCompetitionRankingData : RankingData {
    explicit TrainingCompetitionRankingData(const boost::json::array& row);
    std::string petId;
    int power = 0;
};

/// A board as the server last sent it. The player's own place comes apart; players may share a rank.
template <class Row>
struct RankingBoard {
    std::vector<Row> rows;
    std::optional<Row> own;
};

/// How often players use a pet.
struct PetRankData {
    explicit PetRankData(const boost::json::array& row);
    int type = 0, rank = 0;
    std::string petId;
};

/// All boards that the player looked at.
struct Rankings {
    RankingBoard<ArenaRankingData> arena;
    RankingBoard<ShurabaRankingData> shuraba;
    RankingBoard<ColosseumRankingData> colosseum;
    RankingBoard<SeasonRankingData> seasonEasy, seasonHard;
    RankingBoard<MeleeRankingData> melee;
    std::map<std::string, RankingBoard<TrainingCompetitionRankingData>>
        trainingCompetition;                         ///< by pet; see SetTrainingCompetition
    std::map<int, std::vector<PetRankData>> petUse;  ///< by category

    /// Who asks for boards anew does not see the old ones until the answer comes.
    void ForgetBoards();

    // Each replaces the board by the server's answer. A row that cannot be read is left out, with a line in the log.
    void SetArena(const boost::json::array& data);
    void SetShuraba(const boost::json::array& data);
    void SetColosseum(const boost::json::array& data);
    void SetSeason(const boost::json::array& data, bool isHard);
    void SetMelee(const boost::json::array& data);
    /// An empty board doesn't say for which pet it is. It stays under "", for all that have none.
    void SetTrainingCompetition(const boost::json::array& data);
    void SetPetUse(const boost::json::array& data);
};

/// The pets of a training competition, each with a board of its own.
struct TrainingCompetitionRankingContext {
    struct Entry {
        std::string PetId, RewardId;
    };
    std::string ActivityId;
    std::vector<Entry> Entries;
    size_t CurrentEntryIndex = 0;
};

/// What a board pays, from rank to rank.
struct RankingReward {
    explicit RankingReward(const std::string& id);

    struct Tier {
        int startRanking, endRanking;
        Reward reward;
    };
    std::vector<Tier> tiers;
};

}  // namespace client
