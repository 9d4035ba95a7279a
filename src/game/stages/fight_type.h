/*
 * Fixes the numbers by which fights are named to the server. Several equal those in EpisodeType,
 * such as 5 for towers and 21 for the season, so don't renumber one side alone.
 */
#pragma once

namespace client {

/// Kinds of fights, by the server's numbers.
enum class FightType {
    None = 0,
    AdventureEasy = 1,
    AdventureHard = 2,
    Branch = 3,
    Expansion = 4,
    Tower = 5,
    Plot = 6,
    Resource = 7,
    Weekly = 8,
    Map = 10,
    Shuraba = 11,
    Arena = 12,
    UnlimitedBoss = 20,
    Season = 21,
    SharedBoss = 22,
    Island = 23,
    Explore = 31,
    Newbie = 98,
    Benchmark = 99,
    MoonFestival = 200,
    TrainingCompetition = 201,
};

}  // namespace client
