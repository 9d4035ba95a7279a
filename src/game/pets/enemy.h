#pragma once

#include <map>

#include "game/pets/beast_data.h"
#include "game/pets/fight_quality.h"
#include "game/pets/skill.h"

namespace client {

/// An enemy at a level. The server runs the fights; these are the values that screens show.
class Mob {
 public:
    static constexpr int maxSkill = 2;
    Mob(const std::string& id, int level);
    int Power() const;

    MobData data;
    int level;
    FightQuality fightQuality;
    SkillSlots skills;
};

class Boss {
 public:
    static constexpr int maxSkill = 5;
    Boss(const std::string& id, int level);
    int Power() const;

    BossData data;
    int level;
    FightQuality fightQuality;
    SkillSlots skills;
};

}  // namespace client
