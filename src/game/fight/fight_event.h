#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <string>
#include <vector>

namespace client {

/// Kinds of events. From ActivateSkill on, the server adds the number of a skill or buffer.
enum class FightEventType {
    Blood = 4,
    Shield = 5,
    Immobile = 6,
    Immune = 7,
    Void = 8,
    Resist = 9,
    Invalid = 10,
    Miss = 11,
    Dodge = 12,
    Flinch = 13,
    Weather = 14,
    Disperse = 15,
    UseCommanderSkill = 16,
    HitShield = 17,
    Swap = 100,
    ActivateSkill = 1000000,
    AddBuffer = 20000000,
    RemoveBuffer = 30000000,
    OverlayBuffer = 40000000,
    TriggerBuffer = 50000000,
};

/// What one hit does to one fighter.
struct BloodRecord {
    enum Style { Damage = 0, CriticalDamage = 1, Healing = 2, ShieldGain = 3 };

    int target = 0;  ///< its location, for skills
    int value = 0, style = Damage;
    int advantage = 0;       ///< 1 of the attacker, 2 of the other
    int hp = 0, shield = 0;  ///< afterwards
    bool isInvalid = false, isMiss = false, isDodge = false, isFlinch = false;
};

/// Something that the server has resolved, to be played.
struct FightEvent {
    /// Raises for what is no event.
    explicit FightEvent(const boost::json::array& data);

    FightEventType type;
    std::string id;                                        ///< of the skill, buffer or weather
    int source = 0;                                        ///< whose it is, by location
    std::vector<int> targets;                              ///< each once
    std::map<int, std::vector<BloodRecord>> bloodRecords;  ///< by hit, from 1; 0 for a single change
    bool isImmobile = false;

    // Of a buffer.
    int count = 0, round = 0, level = 0, bufferType = 0;

 private:
    void ReadSkill(const std::vector<int>& all, const std::vector<int>& values, const std::vector<int>& marks);
};

}  // namespace client
