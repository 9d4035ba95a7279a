/*
 * Holds a fighter's attributes and reduces them to scores. The slots table gives the 22 fields an
 * order, which arrays, sums and differences all go through. FightPower adds the defence and attack
 * scores and a bonus for each skill's rarity.
 */
#include "game/pets/fight_quality.h"

#include <algorithm>

#include "game/pets/beast_data.h"

namespace client {

namespace {

using Q = FightQuality;
// The order is a contract. SetValues and ToAttr21 skip the first entry, Hp, and match the rest by
// position, so moving an entry changes what existing arrays mean. The six after Hp, MaxHp to
// Speed, are also the short form that SetValues takes.
constexpr std::array<int Q::*, 22> slots{
    &Q::Hp,
    &Q::MaxHp,
    &Q::PhysicalAttack,
    &Q::PhysicalDefense,
    &Q::MagicAttack,
    &Q::MagicDefense,
    &Q::Speed,
    &Q::CriticalRate,
    &Q::DodgeRate,
    &Q::PhysicalDamageRate,
    &Q::WaterDamageRate,
    &Q::FireDamageRate,
    &Q::WindDamageRate,
    &Q::PhysicalInjuryRate,
    &Q::WaterInjuryRate,
    &Q::FireInjuryRate,
    &Q::WindInjuryRate,
    &Q::ResistParalysisRate,
    &Q::ResistFlinchRate,
    &Q::ResistBlindRate,
    &Q::ResistChaosRate,
    &Q::ResistAngerRate,
};

template <class Join>
FightQuality JoinAll(const FightQuality& a, const FightQuality& b, Join join) {
    FightQuality joined;
    // Signed overflow would be undefined, so the joining is done unsigned: the largest int plus 1
    // becomes the smallest.
    for (const auto slot : slots) joined.*slot = int(join(unsigned(a.*slot), unsigned(b.*slot)));  // may wrap
    return joined;
}

}  // namespace

// Reads both the creature row and the pet row without a test, so the data must have passed Check.
FightQuality::FightQuality(const PetData& data) {
    const auto& beast = *data.beastBase;
    Hp = MaxHp = beast.base_hp;
    PhysicalAttack = beast.base_patk;
    PhysicalDefense = beast.base_pdef;
    MagicAttack = beast.base_matk;
    MagicDefense = beast.base_mdef;
    Speed = beast.base_spd;
    const auto& pet = *data.petBase;
    CriticalRate = pet.base_crit;
    DodgeRate = pet.base_dodge;
    PhysicalDamageRate = pet.base_physical_DMGratio;
    WaterDamageRate = pet.base_aqua_DMGratio;
    FireDamageRate = pet.base_fire_DMGratio;
    WindDamageRate = pet.base_wind_DMGratio;
    PhysicalInjuryRate = pet.base_physical_WEAKratio;
    WaterInjuryRate = pet.base_aqua_WEAKratio;
    FireInjuryRate = pet.base_fire_WEAKratio;
    WindInjuryRate = pet.base_wind_WEAKratio;
    ResistParalysisRate = pet.resist_paralysis;
    ResistFlinchRate = pet.resist_wince;
    ResistBlindRate = pet.resist_blend;
    ResistChaosRate = pet.resist_chaos;
    ResistAngerRate = pet.resist_rage;
}

void FightQuality::SetValues(std::span<const int> values) {
    // Takes 6 or 21 values; with any other count everything stays as it was. Hp is never set here,
    // even when MaxHp changes.
    if (values.size() != 6 && values.size() != slots.size() - 1) return;
    for (size_t i = 0; i < values.size(); ++i) this->*slots[i + 1] = values[i];
}

std::array<int, 21> FightQuality::ToAttr21() const {
    // Left uninitialised, as the loop fills all 21. The result has the layout that SetValues
    // accepts.
    std::array<int, 21> values;
    for (size_t i = 0; i < values.size(); ++i) values[i] = this->*slots[i + 1];
    return values;
}

int FightQuality::DefenseScore() const {
    const float resist =
        float(ResistParalysisRate + ResistFlinchRate + ResistBlindRate + ResistChaosRate + ResistAngerRate) / 5000 + 1;
    const float dodge = float(DodgeRate) / 1000 + 1;
    const float injury = float(PhysicalInjuryRate + WaterInjuryRate + FireInjuryRate + WindInjuryRate) / 4000 + 1;
    // With resistances adding up to 5000, a dodge rate of 500 and injury rates adding up to 4000,
    // the factors are 2, 1.5 and 2. Defences of 200 and 300 then give 500 × 0.4 × 2 × 1.5 / 2 =
    // 300, and 1000 MaxHp adds 800, so the score is 1100.
    const float guard = float(PhysicalDefense + MagicDefense) * 0.4f * resist * dodge / injury;
    return int(float(MaxHp) * 0.8f + guard);
}

int FightQuality::AttackScore() const {
    constexpr float criticalDamageRate = 0.25f;
    const float damage = float(PhysicalDamageRate + WaterDamageRate + FireDamageRate + WindDamageRate) / 4000 + 1;
    const float critical = float(CriticalRate) * criticalDamageRate / 500 + 1;
    // Speed is added after the factors and is not raised by them. Damage rates adding up to 2000
    // give 1.5 and a critical rate of 500 gives 1.25, so attacks adding up to 400 with speed 50
    // score 750 + 50 = 800.
    return int(damage * float(PhysicalAttack + MagicAttack) * critical + float(Speed));
}

FightQuality operator+(const FightQuality& a, const FightQuality& b) {
    return JoinAll(a, b, std::plus());
}
FightQuality operator-(const FightQuality& a, const FightQuality& b) {
    return JoinAll(a, b, std::minus());
}

int FightPower(const FightQuality& quality, std::span<const int> skillRarities) {
    constexpr std::array rarityRates{0, 0, 150, 300, 500};
    int power = quality.DefenseScore() + quality.AttackScore();
    // The clamp keeps the index inside the five rates. Rarities 2, 4 and 7 add 150 + 500 + 500 =
    // 1150; 0 and 1 add nothing.
    for (const int rarity : skillRarities) power += rarityRates[size_t(std::clamp(rarity, 0, 4))];
    return power;
}

}  // namespace client
