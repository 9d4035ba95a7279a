/*
 * Records for each player which stages of a cup episode he has won and which kinds of creatures
 * fought there. A submitted record counts only if the stage belongs to an episode and HasWon
 * confirms the victory. Both lists are told at login and after each change, and a restart clears
 * them together.
 */
#include <algorithm>

#include "data/tables/numbered_fields.h"
#include "game/stages/team.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/stages.h"
#include "standin/domains/teams.h"
#include "standin/game.h"

// The season's cup: which of its bosses the player has beaten, and who needs a rest since.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

struct Cup {
    std::array<int, 5> beaten{};       ///< 1 for each who was
    std::vector<std::string> resting;  ///< kinds of creatures
};

void TellCup(Player& player) {
    const auto& cup = player.Of<Cup>();
    player.Send<CPropMix>(client::CPropMixType::RainbowPets, cup.resting);
    player.Send<CPropMix>(client::CPropMixType::RainbowRecord, cup.beaten);
}

void TakeRecord(Player& player, const SRainbow& record) {
    const auto stage = DataOf(record).Get<std::string>(0);
    const auto* episode = EpisodeOf(stage);
    if (!episode || !HasWon(player, stage)) return;
    auto& cup = player.Of<Cup>();
    const auto stages = client::NumberedFields<std::string>(*episode, "stage_id_");
    // The position among the episode's numbered stage fields, from 0. A place beyond the five of
    // the record is not noted, yet the creatures rest all the same.
    const auto place = size_t(std::ranges::find(stages, stage) - stages.begin());
    if (place < cup.beaten.size()) cup.beaten[place] = 1;
    for (const auto& pet : FightersOf(player, int(client::TeamUse::Season)))
        if (!pet.guid.empty()) cup.resting.push_back(pet.kind);
    TellCup(player);
}

}  // namespace

void AddCup(Game& game) {
    game.AtLogin(TellCup);
    enum { Restart = 1, Submit = 2 };
    game.On<SRainbow>(Restart, [](Player& player, const SRainbow&) {
        player.Of<Cup>() = {};
        TellCup(player);
    });
    game.On<SRainbow>(Submit, TakeRecord);
}

}  // namespace standin
