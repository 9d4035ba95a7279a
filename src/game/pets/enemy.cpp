/*
 * Works out an enemy's attributes from its level, its creature row and its own growth row, then
 * fills its skill slots. GrowthOf picks the factors by the type of data and, for mobs, by level;
 * Grown applies them. The constructor stores one such result, while the getters in the header call
 * Grown afresh.
 */
#include "game/pets/enemy.h"

#include <algorithm>

namespace client {

namespace {

/// base × baseFactor + (level × growth) × growthFactor, without the fraction.
struct Growth {
    double baseFactor, growthFactor;

    // The cast cuts the sum, not its parts: a boss at level 10 with base 101 and growth 8 gets
    // 252.5 + 80 hit points, so 332.
    int At(int level, int base, int growth) const { return int(base * baseFactor + level * growth * growthFactor); }
};

struct GrowthTable {
    Growth hp, attack, defense, speed;
};
constexpr GrowthTable youngMob{{1, 1}, {1.2, 0.03}, {0.9, 0.01}, {0.9, 0.01}};
constexpr GrowthTable grownMob{{1.2, 1}, {1.3, 0.35}, {1, 0.12}, {0.9, 0.03}};
constexpr GrowthTable boss{{2.5, 1}, {2, 0.11}, {1.5, 0.09}, {1.2, 0.1}};

const GrowthTable& GrowthOf(const MobData&, int level) {
    // Level 20 still counts as young. From 21 on the growth factor for attack is 0.35 instead of
    // 0.03, so values jump there.
    return level <= 20 ? youngMob : grownMob;
}
const GrowthTable& GrowthOf(const BossData&, int) {
    return boss;
}

// Slots count from 1 and follow the place in the list. An invalid id leaves its slot out rather
// than moving the next ones up: with the second of three invalid, slots 1 and 3 are filled. The
// limit counts places looked at, not skills learnt.
void Learn(SkillSlots& skills, const std::vector<std::string>& ids, size_t most) {
    for (size_t i = 0; i < std::min(ids.size(), most); ++i)
        if (IsValid(ids[i])) skills[int(i) + 1] = Skill(ids[i]);
}

template <class Data>
void LogValues(std::string_view kind, const Enemy<Data>& enemy) {
    const auto& quality = enemy.fightQuality;
    Log::Info("{} - ID: {}, HP: {}, ATK: {}, DEF: {}, MATK: {}, MDEF: {}, SPD: {}", kind, enemy.data.Id(),
              quality.MaxHp, quality.PhysicalAttack, quality.PhysicalDefense, quality.MagicAttack, quality.MagicDefense,
              quality.Speed);
}

}  // namespace

// Grown reads data and level, so both must stay declared before fightQuality in the class; members
// are initialised in that order.
template <class Data>
Enemy<Data>::Enemy(const std::string& id, int level) : data(id), level(level), fightQuality(Grown()) {}

template <class Data>
FightQuality Enemy<Data>::Grown() const {
    const auto& table = GrowthOf(data, level);
    const auto& base = *data.beastBase;
    const auto& row = *data.enemyBase;
    FightQuality quality;
    quality.Hp = quality.MaxHp = table.hp.At(level, base.base_hp, row.grow_hp) + 100;
    quality.PhysicalAttack = table.attack.At(level, base.base_patk, row.grow_patk);
    quality.PhysicalDefense = table.defense.At(level, base.base_pdef, row.grow_pdef);
    quality.MagicAttack = table.attack.At(level, base.base_matk, row.grow_matk);
    quality.MagicDefense = table.defense.At(level, base.base_mdef, row.grow_mdef);
    quality.Speed = table.speed.At(level, base.base_spd, row.grow_spd);
    return quality;
}

template <class Data>
int Enemy<Data>::Power() const {
    // Takes the stored fightQuality, so a later change of level shows in Hp() but not here.
    std::vector<int> rarities;
    for (const auto& [slot, skill] : skills) rarities.push_back(skill.data.Rarity());
    return FightPower(fightQuality, rarities);
}

// The member templates are defined in this file, so a further kind of enemy needs its own line
// here to link.
template class Enemy<MobData>;
template class Enemy<BossData>;

Mob::Mob(const std::string& id, int level) : Enemy(id, level) {
    LogValues("Mob", *this);
    Learn(skills, data.DefaultSkills(), maxSkill);
}

Boss::Boss(const std::string& id, int level) : Enemy(id, level) {
    LogValues("Boss", *this);
    auto ids = data.DefaultSkills();
    // Slots of a boss follow the ids in text order, whereas a mob keeps the order of its table.
    std::ranges::sort(ids);
    Learn(skills, ids, ids.size());
}

}  // namespace client
