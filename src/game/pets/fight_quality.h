#pragma once

#include <array>
#include <span>

namespace client {

class PetData;

/// The attributes that a creature fights with. Rates are in per mille: of its chances, of the damage that it deals
/// and takes by kind, and of its resistance to states.
struct FightQuality {
    int Hp = 0;  ///< right now
    int MaxHp = 0, PhysicalAttack = 0, PhysicalDefense = 0, MagicAttack = 0, MagicDefense = 0, Speed = 0;
    int CriticalRate = 0, DodgeRate = 0;
    int PhysicalDamageRate = 0, WaterDamageRate = 0, FireDamageRate = 0, WindDamageRate = 0;
    int PhysicalInjuryRate = 0, WaterInjuryRate = 0, FireInjuryRate = 0, WindInjuryRate = 0;
    int ResistParalysisRate = 0, ResistFlinchRate = 0, ResistBlindRate = 0, ResistChaosRate = 0, ResistAngerRate = 0;

    FightQuality() = default;
    /// What a kind of pet begins with.
    explicit FightQuality(const PetData& data);

    /// Takes over 6 values (MaxHp to Speed) or 21 (MaxHp to ResistAngerRate); any other number changes nothing.
    void SetValues(std::span<const int> values);
    std::array<int, 21> ToAttr21() const;
    static float Percent(int rate) { return float(rate) / 10; }

    int DefenseScore() const;
    int AttackScore() const;

    friend FightQuality operator+(const FightQuality& a, const FightQuality& b);
    friend FightQuality operator-(const FightQuality& a, const FightQuality& b);
};

/// One number to rank and compare creatures by.
int FightPower(const FightQuality& quality, std::span<const int> skillRarities);

}  // namespace client
