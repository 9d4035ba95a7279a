#pragma once

#include <set>
#include <span>
#include <vector>

#include "data/tables/rows/user_fable_detail.h"
#include "data/tables/rows/user_fable_info.h"

namespace client {

class Pet;

/// What a book can be looked for by.
enum class FableProperty {
    HP,
    PhysicalAtk,
    PhysicalDef,
    MagicAtk,
    MagicDef,
    Speed,
    DamagePhysical,
    DamageWater,
    DamageFire,
    DamageWind,
    ReducePhysical,
    ReduceWater,
    ReduceFire,
    ReduceWind,
    ResistChaos,
    ResistRage,
    ResistParalysis,
    ResistBlind,
    ResistFear,
    CriticalHitRate,
    DodgeRate,
    ExtraRound,
    BattleReward,
    EventReward,
    ExtraFood,
    SpecialSkill,
};
ENUM_NAMES(FableProperty, HP, PhysicalAtk, PhysicalDef, MagicAtk, MagicDef, Speed, DamagePhysical, DamageWater,
           DamageFire, DamageWind, ReducePhysical, ReduceWater, ReduceFire, ReduceWind, ResistChaos, ResistRage,
           ResistParalysis, ResistBlind, ResistFear, CriticalHitRate, DodgeRate, ExtraRound, BattleReward, EventReward,
           ExtraFood, SpecialSkill)

/// One thing that books may do: the columns that say whether, by a sign, and how, by a text id.
struct FableEffect {
    std::string user_fable_detail::*sign;
    std::string user_fable_detail::*text;
};
/// In the order in which players read them.
std::span<const FableEffect> FableEffects();

/// Those that have all of these properties.
std::vector<user_fable_info> FilterBooks(std::vector<user_fable_info> books, const std::set<FableProperty>& properties);

/// Puts the books that suit the pet's role, its strongest attribute or its element before the others, and tells how
/// many they are. No pet, no recommendation.
size_t PutRecommendedFirst(std::vector<user_fable_info>& books, const Pet* pet);

}  // namespace client
