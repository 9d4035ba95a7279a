#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

namespace client {

/// How often the player may still fight the bosses of the nightmare activities today.
class NightmareStageActivityData {
 public:
    struct EventState {
        int RemainingChallengeCount = 0, TodayMaxChallengeCount = 0;
        bool CanBuyChallengeCount = false;
        enum { None = 0, Normal = 1, Hard = 2 };
        int StageFlag = None;  ///< what was beaten

        bool CanChallenge() const { return RemainingChallengeCount > 0; }
        bool HasCleared(bool isHard) const { return StageFlag >= (isHard ? Hard : Normal); }
        bool IsHardUnlocked() const { return HasCleared(false); }
        bool CanSweep(int times = 1) const { return times <= RemainingChallengeCount && HasCleared(false); }
    };

    void CEvent(const std::string& eventId, int cmd, const boost::json::array& data);
    /// Null before the server told.
    const EventState* TryGetReadyState(const std::string& eventId) const;

    /// Asks for one more try.
    void BuyChallengeCount(const std::string& eventId);
    /// What is to follow runs once that has come, however late, but not if the next that the server tells is something
    /// else, like a new day.
    void AfterPurchase(const std::string& eventId, std::function<void()> next);
    /// Spends tries on a stage that was beaten before.
    void Sweep(const std::string& eventId, int count);
    /// The price of one more try.
    int GetCurrentNeedCoin() const;

 private:
    std::map<std::string, EventState> eventStates;
    struct Purchase {
        int challengeCount = 0;  ///< with the bought try
        std::function<void()> next;
    };
    std::map<std::string, Purchase> pending;
};

}  // namespace client
