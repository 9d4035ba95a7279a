#pragma once

#include <map>

#include "game/pets/beast_data.h"
#include "game/pets/fight_quality.h"
#include "game/pets/skill.h"

namespace client {

/// An enemy at a level. The server runs the fights; these are the values that screens show.
template <class Data>
class Enemy {
 public:
    Data data;
    int level;                  ///< screens may change it
    FightQuality fightQuality;  ///< at the level that it was made for
    SkillSlots skills;

    int Power() const;
    /// Its attributes at the level that it has now.
    FightQuality Grown() const;
    int Hp() const { return Grown().MaxHp; }
    int PhysicalAttack() const { return Grown().PhysicalAttack; }
    int PhysicalDefense() const { return Grown().PhysicalDefense; }
    int MagicAttack() const { return Grown().MagicAttack; }
    int MagicDefense() const { return Grown().MagicDefense; }
    int Speed() const { return Grown().Speed; }

 protected:
    Enemy(const std::string& id, int level);
};

class Mob : public Enemy<MobData> {
 public:
    static constexpr int maxSkill = 2;
    Mob(const std::string& id, int level);
};

class Boss : public Enemy<BossData> {
 public:
    static constexpr int maxSkill = 5;
    Boss(const std::string& id, int level);
};

}  // namespace client
