#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/battle_pass.h"

namespace client {

class ActivityBase;

enum class PassKind { Festival = 0, Season = 1 };

/// The two passes: levels that are reached with points, each with a reward for everyone and one for those who bought
/// the pass.
class BattlePassData {
 public:
    /// What an activity's coefficient says of its pass.
    struct Configuration {
        int battlePassGroupId = 0;    ///< of the levels; 0 before it is known
        std::vector<int> questTypes;  ///< that earn points, in the order of the tabs
        int bpCoinPrice = 0;          ///< of one point
        int maxBpPoint = 0;           ///< of the last level
        std::string purchaseGiftItemId;
        int phaseGiftBpPoint = 0;
        std::string phaseGiftItemId;
    };
    struct PassState {
        bool isBuyBattlePass = false;
        int exp = 0;
        /// A flag for each level that was taken, "1100"; empty before the server told.
        std::string generalRecord, specialRecord;

        bool IsClaimed(bool special, int level) const;
    };

    // From the server.
    void SetIsBuyBattlePass(PassKind kind, int value);
    void SetEXP(PassKind kind, int value);
    void SetGeneralBattlePassRecord(PassKind kind, const std::string& data);
    void SetSpecialBattlePassRecord(PassKind kind, const std::string& data);

    static PassKind ResolveKind(const std::string& activityId);
    /// The activity whose pass is shown; it counts for its kind from now on.
    void SetActivity(const std::shared_ptr<ActivityBase>& activity);
    PassKind CurrentKind() const { return currentKind; }

    const PassState& StateOf(PassKind kind) const { return passStates[size_t(kind)]; }
    const Configuration& ConfigurationOf(PassKind kind) const;
    /// In the order of the table, with the rewards for the player's gender.
    static std::vector<battle_pass> GetBattlePassList(int groupId);
    struct Reward {
        std::string id;  ///< of an item or a kind of pet
        int amount = 0;
    };
    /// What levels bring together, each thing once.
    static std::vector<Reward> RewardsOf(const std::vector<battle_pass>& levels, bool withGeneral, bool withSpecial);

    bool HasBattlePassReward(PassKind kind) const;
    /// Of all quests, or of those of one tab.
    bool HasQuestComplete(PassKind kind, int groupIndex = -1) const;

    /// Claims all that is reached.
    void SendReward() const;
    static constexpr int mostPointsAtOnce = INT16_MAX;  ///< more do not fit into the request
    void BuyBpExp(int amount) const;

 private:
    PassState& Changed(PassKind kind) { return passStates[size_t(kind)]; }
    static void TellChange();
    bool IsActive(PassKind kind) const;

    std::array<PassState, 2> passStates;
    std::array<std::string, 2> activityIds = {"EVENT005", "EVENT107"};
    PassKind currentKind = PassKind::Festival;

    /// Read once for an activity; its gifts depend on the player.
    struct KnownConfiguration {
        std::string activityId;
        int gender = 0;
        Configuration pass;
    };
    mutable std::array<KnownConfiguration, 2> configurations;
};

}  // namespace client
