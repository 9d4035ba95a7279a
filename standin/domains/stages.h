#pragma once

#include <array>

#include "data/tables/rows/episode_data.h"
#include "standin/player.h"

// What fights have to do with the player's way from stage to stage.
namespace standin {

/// Null for a stage that stands alone.
const client::episode_data* EpisodeOf(const std::string& stageId);

/// Takes one of today's tries, or a ticket. False, and he hears why, when the stage is closed or he has none.
bool EnterStage(Player& player, const std::string& stageId);

/// Gives what the victory brings and opens the next stage. `feats` says which of the stage's missions he has done.
/// Returns the lists of the reward message: for the first victory, for each one, for the missions, and all that is
/// done.
boost::json::array WinStage(Player& player, const std::string& stageId, std::array<bool, 2> feats);

/// What so many more victories there bring, without a fight.
void GiveSpoils(Player& player, const std::string& stageId, int times);

bool HasWon(Player& player, const std::string& stageId);
/// Where the player's adventure has led him.
std::string LatestAdventure(Player& player);
/// The latest one that the player has won there; empty without any.
std::string LatestVictory(Player& player, const client::episode_data& episode);

/// Which ones are open to him.
void TellStages(Player& player);
/// As if he had won there and on the whole way before. He is told at his login.
void HaveWonUpTo(Player& player, const std::string& stageId);

/// Of a fight against a boss who cannot be beaten.
void AddBossScore(Player& player, int points);
int BossScoreOf(Player& player);

}  // namespace standin
