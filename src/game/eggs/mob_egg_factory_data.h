#pragma once

#include <algorithm>
#include <map>

#include "engine/base/event.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class ArrayReader;
}

namespace client {

using namespace engine;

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

/// An answer that opens a screen: then somebody has to listen.
template <class... Arguments>
class AwaitedAnswer : public Event<Arguments...> {
 public:
    bool IsAwaited() const {
        return this->listeners &&
               std::ranges::any_of(this->listeners->entries, [](const auto& entry) { return !entry.removed; });
    }
};

/// What a meal should bring, so that the log can hold the server's sums against it.
struct FeedPendingDebugContext {
    int BoxIndex = 0, Generation = 0;
    std::string PetId, ItemId;
    std::array<int, 6> ExpectedMinDisplayTotals{}, ExpectedMaxDisplayTotals{};
};

/// The boxes of the hatchery, as the server last sent them. A box's record is replaced by each new one.
class MobEggFactoryData {
 public:
    // News for the screens, some of which wait for them, covered, to open the next one. An int is the number of a box.
    static inline Event<> boxesArrived, unlocksChanged;
    static inline Event<int> boxChanged;
    /// An egg became a creature, perhaps one that is new to the player's book.
    static inline AwaitedAnswer<const HatchData&, bool> hatched;
    static inline AwaitedAnswer<int> trainingStarted;
    static inline Event<int> trainingAttributesChanged;
    static inline Event<int> trainingOptionArrived;  ///< the player has to decide something
    static inline Event<int> feedStageEntered, feedEventArrived, feedAttributesChanged;
    static inline Event<int, const FeedEffect&> fed;
    /// With the pet that came out of it.
    static inline AwaitedAnswer<const HatchData&> trainingFinished;

    int newestEgg = 0;  ///< the box into which the last egg came; 0 for none
    int boxToShow = 0;  ///< with which the hatchery is to begin the next time; 0 for any

    void SetServerData(int cmd, const boost::json::array& data);

    /// Before the server is asked for the meal.
    void RegisterPendingFeedDebugContext(FeedPendingDebugContext context);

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
    void Change(HatchData& box, int cmd, const ArrayReader& row);
    void SetFeedResult(HatchData& box, const ArrayReader& row);
    void SetRounds(HatchData& box, const ArrayReader& row);
    void AddRound(HatchData& box, const ArrayReader& row);
    void SetFeedEventReward(HatchData& box, const ArrayReader& row);
    void SetSummary(HatchData& box, const ArrayReader& row);

    void CompareWithExpected(int cmd, const HatchData& box, const std::array<int, 6>& totals);

    std::map<int, std::shared_ptr<HatchData>> HatchDataDic;  // filled boxes only
    std::map<int, FeedPendingDebugContext> pendingFeedDebugContexts;
    std::vector<bool> unlocked;
};

}  // namespace client
