#pragma once

#include <boost/json/array.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"

namespace client {

using namespace engine;

class Pet;

/// Pets at work on the farm, and what they have earned.
class IdleInCome {
 public:
    using Lineup = std::vector<std::string>;  ///< a pet for each open place; empty or "0" for none

    static inline Event<> lineupArrived;  ///< the saved one
    /// What the lineup that was asked about last would earn: coins, and experience of the beast master.
    static inline Event<const Lineup&, const std::string&, const std::string&> previewArrived;

    struct UnclaimedReward {
        std::string itemId;  ///< an item or a pet
        int amount = 0;
    };

    static constexpr int leastSeconds = 300;  ///< it takes them until there is something to claim
    static void Claim();

    void CGarden(int cmd, const boost::json::array& data);
    void RequestPreview(Lineup lineup);

    int coinUnit = 0, masterExpUnit = 0;  ///< what the saved pets earn
    Lineup petGuids;
    std::vector<std::string> idleItems;
    std::vector<UnclaimedReward> unclaimedRewards;
    int adCount = 0;  ///< how often a film may still add to the income

    // What the screens share.
    /// Seconds of income until now; nothing while none runs.
    static std::optional<int> ElapsedSeconds();
    struct DropWeight {
        std::string itemId;
        int weight = 0, arrow = 0;  ///< arrows show how much a pet adds, from 0 to 3
    };
    /// What a pet makes more likely to drop.
    static std::vector<DropWeight> DropWeightsOf(const Pet& pet);
    static std::vector<std::string> DropItemsOf(const std::string& episodeId);
    static std::string NextEpisode(const std::string& episodeId);

 private:
    Lineup previewed;
};

}  // namespace client
