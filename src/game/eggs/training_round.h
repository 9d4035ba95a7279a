#pragma once

#include <array>
#include <boost/json/array.hpp>
#include <string>
#include <variant>
#include <vector>

namespace client {

/// An attribute and how it changes. Ids are the server's: 2 is the highest hit points, 3 the attack and so on.
struct AttrChange {
    int AttrId = 0, AttrValue = 0;
};

// What a round of the training brought.

struct SmallEventResult {
    enum { Ordinary = 0, SmallSuccess = 1, GreatSuccess = 2 };
    std::string BaseEventId;
    int Fortune = Ordinary;
    std::vector<AttrChange> AttrChanges;
};
struct BattleCheckResult {
    enum { NoBattle = 0, Lost = 1, Won = 2 };
    std::string BattleEventId, PlayerGuid, PlayerId, PetId;
    int Power = 0, Win = NoBattle;
    std::vector<AttrChange> RewardAttrChanges;
};
struct SkillEventResult {
    std::string SkillEventId, SelectedSkillId, ReplacedSkillId;
};
struct ValueEventResult {
    std::string ValueEventId;
    AttrChange Change;
};
struct MedalEventResult {
    std::string MedalEventId;
    int MedalId = 0;
};

struct TrainingRoundResult {
    /// Raises for a record that is none.
    TrainingRoundResult(int round, const boost::json::array& record);

    int RoundIndex;  ///< from 1
    std::variant<SmallEventResult, BattleCheckResult, SkillEventResult, ValueEventResult, MedalEventResult> Event;

    template <class Kind>
    const Kind* As() const {
        return std::get_if<Kind>(&Event);
    }
};

// What the server waits for before a round goes on.

struct BattleCheckOption {
    std::string BattleEventId, PlayerGuid, PlayerId, PetId;
    int Power = 0, WinRate = 0;  ///< in per cent
};
struct SkillEventOption {
    struct Choice {
        std::string SkillEventId, SkillId;
    };
    std::array<Choice, 3> Choices;
};
struct ValueOrMedalOption {
    struct Choice {
        std::string ValueEventId;
        AttrChange Change;
    };
    std::array<Choice, 3> Choices;
};

struct TrainingEventOption {
    /// Raises for a record that is none.
    explicit TrainingEventOption(const boost::json::array& record);

    std::variant<BattleCheckOption, SkillEventOption, ValueOrMedalOption> Option;

    template <class Kind>
    const Kind* As() const {
        return std::get_if<Kind>(&Option);
    }
};

}  // namespace client
