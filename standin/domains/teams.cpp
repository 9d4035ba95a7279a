#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// Which creatures fight together.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

struct Team {
    std::array<std::string, 6> pets, treasures;  // by their places; empty for none
    std::string commanderSkill = "CS001", name = "A";
};

struct Teams {
    std::map<int, Team> byNumber;
};

void Tell(Player& player, int number, const Team& team) {
    array row{number};
    for (const auto* things : {&team.pets, &team.treasures})
        for (const auto& thing : *things) row.push_back(boost::json::value(thing.empty() ? "0" : thing));
    row.insert(row.end(), {team.commanderSkill, team.name});
    player.Send<CPetParty>(client::CPetPartyCmd::LoadTeam, row);
}

}  // namespace

void AddTeams(Game& game) {
    game.AtBirth([](Player& player) {
        constexpr size_t fighters = 4;
        Team& team = player.Of<Teams>().byNumber[1];
        for (size_t i = 0; i < std::min(fighters, player.pets.size()); ++i) team.pets[i] = player.pets[i].guid;
        if (!player.treasures.empty()) team.treasures[0] = player.treasures[0].guid;
    });
    game.AtLogin([](Player& player) {
        for (const auto& [number, team] : player.Of<Teams>().byNumber) Tell(player, number, team);
        player.Send<CPetParty>(client::CPetPartyCmd::LoadTeamUse, array{1, 1});
    });
}

}  // namespace standin
