/*
 * Keeps a player's numbered teams and, apart from them, which team each use takes. FightersOf goes
 * from a use through its team to copies of the creatures, while LineUp overwrites teams with what
 * the player owns at that moment. The client's wishes change the same record, which is filled at
 * birth and told at login.
 */
#include "standin/domains/teams.h"

#include "engine/base/array_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// Which creatures fight together, and what for.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

constexpr int teamCount = 12, seasonTeam = 11, defenceTeam = 12;
constexpr int lastFreeUse = 10, seasonUse = 100, defenceUse = 101;  // those two have a team of their own

struct Team {
    std::array<std::string, 6> pets, treasures;  // by their places; empty for none
    std::string commanderSkill, name;
};

struct Teams {
    std::map<int, Team> byNumber;
    std::map<int, int> uses{{seasonUse, seasonTeam}, {defenceUse, defenceTeam}};
};

// Sends 15 values: the number, six creatures, six treasures, the skill and the name. An empty
// place goes out as "0", so that all behind it keep their positions.
void Tell(Player& player, int number) {
    const auto& team = player.Of<Teams>().byNumber[number];
    array row{number};
    for (const auto* things : {&team.pets, &team.treasures})
        for (const auto& thing : *things) row.push_back(boost::json::value(thing.empty() ? "0" : thing));
    row.insert(row.end(), {team.commanderSkill.empty() ? "0" : team.commanderSkill, team.name});
    player.Send<CPetParty>(client::CPetPartyCmd::LoadTeam, row);
}

/// In the order in which he sends them.
Team ReadTeam(const engine::ArrayReader& row) {
    // The row is laid out as in Tell, but without the number in front: 0 to 5 are creatures, 6 to
    // 11 treasures, 12 is the skill and 13 the name, which may be missing.
    Team team;
    size_t next = 0;
    for (auto* things : {&team.pets, &team.treasures})
        for (auto& thing : *things) thing = row.Get<std::string>(next++);
    team.commanderSkill = row.Get<std::string>(next++);
    team.name = row.Get<std::string>(next++, "");
    return team;
}

}  // namespace

// The result has six entries whatever the team holds: a guid that finds no creature gives a
// default Pet, so the index stays the place. A use without an entry leads to team 0, which is then
// made empty.
std::vector<Pet> FightersOf(Player& player, int use) {
    auto& teams = player.Of<Teams>();
    std::vector<Pet> fighters;
    for (const auto& guid : teams.byNumber[teams.uses[use]].pets) {
        const auto* pet = player.FindPet(guid);
        fighters.push_back(pet ? *pet : Pet());
    }
    return fighters;
}

// Replaces teams 1, 11 and 12 as a whole, with their skills and names; 2 to 10 stay. With a count
// of 1 and three creatures owned, only the first place is filled.
void LineUp(Player& player, size_t count) {
    Team first = player.IsSettled() ? Team{.commanderSkill = "CS001", .name = "A"} : Team();
    for (size_t i = 0; i < std::min({first.pets.size(), player.pets.size(), count}); ++i)
        first.pets[i] = player.pets[i].guid;
    if (!player.treasures.empty()) first.treasures[0] = player.treasures[0].guid;
    for (const int number : {1, seasonTeam, defenceTeam}) {
        player.Of<Teams>().byNumber[number] = first;
        Tell(player, number);
    }
}

void AddTeams(Game& game) {
    game.AtBirth([](Player& player) {
        auto& [teams, uses] = player.Of<Teams>();
        for (int number = 1; number <= teamCount; ++number) teams[number] = {};
        // The free uses share team 1 until he chooses otherwise; the two fixed ones already have
        // theirs from the initializer of Teams.
        for (int use = 1; use <= lastFreeUse; ++use) uses[use] = 1;
        constexpr size_t all = 6;
        LineUp(player, all);
    });
    game.AtLogin([](Player& player) {
        const auto& [teams, uses] = player.Of<Teams>();
        // Tell looks the number up in this same map with an operator that can insert, so the loop
        // walks over a copy.
        for (const auto& [number, team] : std::map(teams)) Tell(player, number);
        for (const auto& [use, number] : uses)
            if (use <= lastFreeUse) player.Send<CPetParty>(client::CPetPartyCmd::LoadTeamUse, array{use, number});
    });

    enum { Use = 1, Save, Rename };
    game.On<SPetParty>(Use, [](Player& player, const SPetParty& wish) {
        const auto* data = wish.data.Json().if_array();
        if (!data || data->empty()) return;  // for a fight that he asks for next
        const int use = engine::ArrayReader(*data).Get<int>(0);
        player.Of<Teams>().uses[use] = wish.pos;
        player.Send<CPetParty>(client::CPetPartyCmd::LoadTeamUse, array{use, wish.pos});
    });
    game.On<SPetParty>(Save, [](Player& player, const SPetParty& wish) {
        player.Of<Teams>().byNumber[wish.pos] = ReadTeam(DataOf(wish));
        Tell(player, wish.pos);
    });
    game.On<SPetParty>(Rename, [](Player& player, const SPetParty& wish) {
        auto& name = player.Of<Teams>().byNumber[wish.pos].name;
        name = DataOf(wish).Get<std::string>(0);
        player.Send<CPetParty>(client::CPetPartyCmd::LoadTeamName, array{wish.pos, name});
    });
}

}  // namespace standin
