#pragma once

#include <array>
#include <boost/json/array.hpp>
#include <string>

#include "render/character.h"

namespace client {

/// How many of something, and how many at most.
struct CountPair {
    int count = 0, max = 0;
    std::string ToText() const;
};

/// The player's part in the contest of two kinds of rice dumplings: what was handed in, and what drops for it.
class ZongziCoalitionActivityData {
 public:
    /// False when it isn't complete; then what was known stays, but no longer counts as the server's.
    bool SetServerData(const boost::json::array& data);

    struct Faction {
        int submitCount = 0;     ///< the player's own
        int referenceCount = 0;  ///< that takes the player to the top
        int totalCount = 0;      ///< of all players
    };

    bool HasServerData = false;
    Faction North, South;
    int ServerSubmitMaxCount = 0;  ///< of both, that takes the player to the top
    CountPair Rice, Ingredient, Leaf, GiftPack;

    int PersonalSubmitCount() const { return North.submitCount + South.submitCount; }
    int64_t TotalSubmitCount() const { return int64_t(North.totalCount) + South.totalCount; }
    float NorthZongziRatio() const { return CalculateFactionRatio(North.totalCount, South.totalCount); }
    float SouthZongziRatio() const { return 1 - NorthZongziRatio(); }
    float NorthRankingRate() const { return CalculateRankingRate(North.submitCount, North.referenceCount); }
    float SouthRankingRate() const { return CalculateRankingRate(South.submitCount, South.referenceCount); }
    float ServerRankingRate() const { return CalculateRankingRate(PersonalSubmitCount(), ServerSubmitMaxCount); }

    /// Half for each when there is nothing yet.
    static float CalculateFactionRatio(int northTotal, int southTotal);
    /// How far up the player is: quickly rising at first, and never quite 1.
    static float CalculateRankingRate(int submitCount, int referenceCount);
    static std::string FormatPercent(float rate);
};

/// How many of the festival's three items dropped for the player.
class DishOutThePowerActivityData {
 public:
    bool SetServerData(const boost::json::array& data);
    /// Null for another item, or before the server told.
    const CountPair* TryGetProgress(const std::string& itemId) const;

 private:
    bool hasServerData = false;
    std::array<CountPair, 3> drops;
};

/// What the player found on the magpies' bridge: someone with a gift, or a gift alone. It waits until it is claimed.
class MeetingMagpieBridgeData {
 public:
    static constexpr const char* EventId = "EVENT024";
    enum class ActivityState { Idle = 0, Encounter = 1, GeneralReward = 2 };

    void CEvent(int cmd, const boost::json::array& data);

    ActivityState State = ActivityState::Idle;
    std::string RewardItemId;  ///< an item, or a pet when it begins with "P"
    int RewardAmount = 0;
    AvatarData Player;  ///< who was met
    std::string PlayerName;
};

/// The quiz of the moon festival as it stands today.
class MoonFesData {
 public:
    static constexpr const char* EventId = "EVENT008";
    enum class Command { ActivityInfo = 1, Countdown = 2, AnswerResponse = 3, Reward = 4 };
    enum RewardState { NotEarned = 0, Claimable = 1, Claimed = 2 };

    void CEvent(int cmd, const boost::json::array& data);
    /// The client has asked for the next question.
    void MarkQuestionStarted();

    int LastCommand = 0;
    int CurrentQuestion = 0;     ///< from 1
    std::string QuestionTextId;  ///< also in the table of questions
    int TodayCorrectCount = 0, TodayQuestionCount = 0, TotalCorrectCount = 0, TotalQuestionCount = 0;
    int RewardFlag = NotEarned;
    int CountdownSeconds = 0;
    int AnswerChoice = -1;  ///< 0 cross, 1 circle, 2 none given in time; -1 before
    int Answer = -1;        ///< what is right: 0 cross, 1 circle; -1 before it is known
    bool HasCurrentQuestionStarted = false, IsQuestionStartPending = false;

    bool IsTodayCompleted() const { return CurrentQuestion == TodayQuestionCount && RewardFlag > NotEarned; }
    bool IsTodayAnswered() const {
        return TodayQuestionCount >= 1 && CurrentQuestion == TodayQuestionCount &&
               (AnswerChoice >= 0 || RewardFlag > NotEarned);
    }
    /// How many of today's questions are used up; the one in play counts once it has started.
    int DisplayedQuestionCount() const {
        return HasCurrentQuestionStarted || IsTodayCompleted() ? CurrentQuestion : std::max(0, CurrentQuestion - 1);
    }

 private:
    struct Question {
        int countdown = 0, choice = -1, answer = -1;
        bool started = false, pending = false;
    };
    void Set(const Question& question);
};

}  // namespace client
