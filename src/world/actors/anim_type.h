/*
 * Numbers the movements of players and ties each number to its name as text.
 */
#pragma once

#include "engine/base/describe.h"

namespace client {

/// The movements of players by their numbers. Their names are those of the state machines.
enum class AnimType {
    // The others count up from here without gaps, so Greetings is 6 and fell_002 is 38. Inserting
    // or removing one in the middle renumbers all that follow; a new one belongs at the end.
    Idle = 0,
    Walk1,
    Walk2,
    Walk3,
    Walk4,
    Walk5,
    Greetings,
    lookup,
    sit_down_001,
    SitUp,
    happy_001,
    Swing1,
    Swing2,
    clap_001,
    Rhythm,
    chuni_001,
    angry_001,
    wave_001,
    sad_001,
    Envious,
    Think,
    die_001,
    Bow,
    firework_001,
    Nod,
    stun_001,
    Walk,
    F_Idle,
    FightRun,
    F_NorAtk,
    F_CstAtk,
    F_Hit,
    F_Stun,
    F_Die,
    I_Happy,
    I_Sad,
    placard,
    fell_001,
    fell_002,
};
// Has to list the same names as the enum.
ENUM_NAMES(AnimType, Idle, Walk1, Walk2, Walk3, Walk4, Walk5, Greetings, lookup, sit_down_001, SitUp, happy_001, Swing1,
           Swing2, clap_001, Rhythm, chuni_001, angry_001, wave_001, sad_001, Envious, Think, die_001, Bow,
           firework_001, Nod, stun_001, Walk, F_Idle, FightRun, F_NorAtk, F_CstAtk, F_Hit, F_Stun, F_Die, I_Happy,
           I_Sad, placard, fell_001, fell_002)

}  // namespace client
