#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <string>
#include <vector>

#include "core/neighbour.h"
#include "data/tables/rows/user_bless_info.h"
#include "data/tables/rows/user_fable_info.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// The farm's screen of income. While it is open, it shows a new level itself, after its rewards.
struct ILevelUpHost : Neighbour<ILevelUpHost> {
    virtual void ShowLevelUpLater(int points) = 0;
};

/// The player as a beast master: the level, the points, and what they buy. Books go along into a training, blessings
/// last. The entries are rows of the tables at the player's level; 0 for one that is not learned.
class BeastMasterData : public std::enable_shared_from_this<BeastMasterData> {
 public:
    void CBeastMaster(int cmd, const boost::json::array& data);
    void SetSeasonPoints(int value);
    void SetLastSeasonPoints(int value);

    int PlayerLv = 0, PlayerExp = 0;
    int PlayerNowMaxExp = 0;       ///< that the level takes; -1 for one that the table doesn't know
    int BeastMasterPoints = 0;     ///< for books and blessings
    int BeastMasterBookConst = 0;  ///< how many books go into one training
    int BeastMasterSeasonPoints = 0, BeastMasterLastSeasonPoints = 0;  ///< for the season's books; what comes back
    std::vector<user_fable_info> ProphecyList, SeasonList;
    std::vector<user_bless_info> BlessList;
    std::vector<std::string> SelectFables;  ///< for the training that begins

    static bool IsSeasonBook(const std::string& uid);
    /// The season's books count while the season runs.
    std::vector<user_fable_info> GetAllProphecyList() const;
    std::vector<user_fable_info> GetUnlockProphecyList() const;
    bool IsUnlockedProphecy(const std::string& uid) const;
    /// An empty row for one that the player doesn't know.
    const user_fable_info& GetServerToUserFableInfo(const std::string& uid) const;
    /// The player has what it takes to learn it.
    bool IsOwnUnlockProphecy(const std::string& uid) const;

    // Something can be learned or raised.
    bool CheckProphecyNotice(bool season) const;
    bool CheckBlessNotice() const;

    // While the result of a training is awaited, new levels wait too: the result page takes them over, or lets go.
    void BeginTrainingResultLevelUpDeferral() { deferral = {true, false, 0}; }
    /// False when there is none.
    bool TryConsumeTrainingResultLevelUp(int& points);
    void CancelTrainingResultLevelUpDeferral();

 private:
    struct Deferral {
        bool isOn = false, hasLevelUp = false;
        int points = 0;
    };

    void SetPlayerLevelInfo(int level, int points);
    Task<> EvaluateLevelUp();
    void ShowMasterLevelUp(int points);

    std::map<std::string, std::string> prophecyUnlockList;  // what each book takes
    int levelBefore = 0;                                    // at the last evaluation
    bool isEvaluating = false;
    Deferral deferral;
};

}  // namespace client
