#pragma once

#include <map>

#include "core/neighbour.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class ArrayReader;
}

namespace client {

/// What feeding a creature brought, as it is to be played. Attributes count from 1; 0 for one that doesn't change.
struct FeedEffect {
    int increased = 0, increase = 0, decreased = 0, decrease = 0;
    bool isSuperSuccess = false;
    int trainingValue = 0;  ///< from servers that send sums
    // Of an event. Without either of them there is nothing to play, but whoever asked has the answer.
    bool isEvent = false;
    int extraFeeds = 0;
    std::vector<AttrChange> rewards;  ///< some may be 0
};

/// The screens of the hatchery. Several of them wait, covered, for an answer that opens the next one.
struct IHatcheryViews : Neighbour<IHatcheryViews> {
    /// All records are new.
    virtual void BoxesArrived() = 0;
    virtual void UnlocksChanged() = 0;
    virtual void BoxChanged(int boxIndex) = 0;
    /// An egg became a creature, perhaps one that is new to the player's book.
    virtual void Hatched(const HatchData& box, bool isNew) = 0;
    virtual void TrainingStarted(int boxIndex) = 0;
    /// The player has to decide something.
    virtual void TrainingOptionArrived(int boxIndex) = 0;
    virtual void TrainingAttributesChanged(int boxIndex) = 0;
    virtual void FeedStageEntered(int boxIndex) = 0;
    virtual void Fed(int boxIndex, const FeedEffect& effect) = 0;
    virtual void FeedEventArrived(int boxIndex) = 0;
    virtual void FeedAttributesChanged(int boxIndex) = 0;
    /// With the pet that came out of it.
    virtual void TrainingFinished(const HatchData& result) = 0;
};

/// The boxes of the hatchery, as the server last sent them. A box's record is replaced by each new one.
class MobEggFactoryData {
 public:
    void SetServerData(int cmd, const boost::json::array& data);

    /// Null for an empty box.
    std::shared_ptr<HatchData> GetHatchData(int boxIndex) const;
    /// For each box, whether it is open; empty before the server told.
    const std::vector<bool>& GetUnLockData() const { return unlocked; }
    bool HasEmptySlot() const { return HasOpenBox(false); }
    bool HasEggSlot() const { return HasOpenBox(true); }

    /// The creature of that box as the player's book doesn't know it yet.
    static bool IsNewToBook(const HatchData& box);
    /// The box with the pet that its training made, for the result.
    static HatchData BuildTrainingResultDisplayHatchData(const HatchData& box);

 private:
    bool HasOpenBox(bool filled) const;
    void SetAll(const boost::json::array& data);
    void SetOne(const boost::json::array& record);
    static std::shared_ptr<HatchData> ReadBox(const boost::json::array& record, const HatchData* previous);

    // Of a creature. `row` begins with its box.
    void SetFeedResult(HatchData& box, const engine::ArrayReader& row);
    void SetRounds(HatchData& box, const engine::ArrayReader& row);
    void AddRound(HatchData& box, const engine::ArrayReader& row);
    void SetFeedEventReward(HatchData& box, const engine::ArrayReader& row);
    void SetSummary(HatchData& box, const engine::ArrayReader& row);

    std::map<int, std::shared_ptr<HatchData>> HatchDataDic;  // filled boxes only
    std::vector<bool> unlocked;
};

}  // namespace client
