/*
 * Plays a whole island match for one player with timers and made-up rivals. A start request leads
 * through Wait, which fills the room, to Begin and then Fight, which reports every three seconds
 * until End settles the score. These steps share the player's Island, whose round number lets a
 * timer notice that its match is over. MeetOnIsland starts a real fight in between, but only while
 * the match runs.
 */
#include "standin/domains/island.h"

#include <array>

#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/fights.h"
#include "standin/domains/neighbours.h"
#include "standin/domains/rivals.h"
#include "standin/game.h"

// The island on which four players fight each other for a while.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

// What goes out in CMelee. The requests in AddIsland have their own numbers: 1 is Room here, but
// Start there.
enum Command { Room = 1, Preference, SecondsLeft, Health, Levels, AbilityLevels, Settlement, Gains, Ranking };

struct Island {
    int preference = 0;
    int round = 0;  ///< of waiting or fighting; what was planned for an earlier one does not come
    bool isFighting = false;
    int lastMeeting = 0;
};

constexpr int roomSize = islanders, battleSeconds = 120;

// Declared ahead because Wait and Fight call them before they are defined.
void Begin(Player& player);
void End(Player& player, int penalty);

/// One more comes every second.
void Wait(Player& player, int there) {
    player.Send<CMelee>(Room, array{roomSize - there, there, roomSize});
    if (there == roomSize) return Begin(player);
    // Started with 1, the room is full after three seconds. The timer remembers its round; if that
    // has moved on by then, the chain stops here.
    player.After(1, [round = player.Of<Island>().round, there](Player& player) {
        if (player.Of<Island>().round == round) Wait(player, there + 1);
    });
}

// The player's own row comes first and the rows stay unsorted; the rank is an entry of its own.
void TellRanking(Player& player, int time) {
    struct Row {
        std::string guid, name;
        int picture, frame, score, lives;
    };
    std::vector<Row> rows{{player.guid, player.name, 1, 1, 40 + 7 * time, 3}};
    for (const auto& who : Neighbours()) {
        // The player is already in the list, so the first neighbour gets number 1 and starts at 60
        // points, the next ones at 45 and 30. At most three are taken.
        const int number = int(rows.size());
        if (number == roomSize) break;
        rows.push_back({who.guid, who.name, who.picture, who.frame, 75 - 15 * number + 6 * time, 4 - number});
    }
    array ranking;
    for (const auto& row : rows) {
        // The rank is one more than the number of better scores, so equal scores share it. At time
        // 0 his 40 points are third behind 60 and 45; at time 6 he has 82 against 81 and is
        // second.
        const auto better = std::ranges::count_if(rows, [&](const Row& other) { return other.score > row.score; });
        ranking.push_back(array{row.guid, row.name, std::to_string(row.picture), std::to_string(row.frame), better + 1,
                                row.score, row.lives});
    }
    player.Send<CMelee>(Ranking, ranking);
}

void Fight(Player& player, int time) {
    constexpr int step = 3;
    // Falls by 2 a second and stays at 20 from time 40 on, so nobody in this report reaches 0.
    const int health = std::max(20, 100 - 2 * time);
    player.Send<CMelee>(Health, array{health, 100, 100, 100, health / 2, 100, 100, 100, health, 100, 100, 100});
    player.Send<CMelee>(Gains, array{1 + time / 10, 5, 0, time > 5 ? 10 : 0});
    TellRanking(player, time);
    // 120 is a multiple of the step, so the last report falls exactly on the end, and goes out
    // before the settlement.
    if (time >= battleSeconds) return End(player, 0);
    player.After(step, [round = player.Of<Island>().round, time](Player& player) {
        if (player.Of<Island>().round == round) Fight(player, time + step);
    });
}

void Begin(Player& player) {
    player.Of<Island>().isFighting = true;
    player.Send<CMelee>(AbilityLevels, array{2, 1, 3, 1, 2, 1});
    player.Send<CMelee>(Levels, array{10, 10, 10, 10, 10, 10});
    player.Send<CMelee>(SecondsLeft, array{battleSeconds});
    player.GoTo(battlefield);
    Fight(player, 0);
}

void End(Player& player, int penalty) {
    auto& island = player.Of<Island>();
    // Raised even when no fight is on, so that quitting also stops the waiting and any planned
    // report.
    ++island.round;
    // Reads and clears the flag in one go, so a second call neither scores nor settles again.
    if (!std::exchange(island.isFighting, false)) return;
    constexpr int rank = 2, rankScore = 60, bonus = 12;
    // Only a match played to its end adds the 60 + 12 = 72 points; with a penalty the settlement
    // shows 0.
    if (!penalty) player.Of<Standings>().island.score += rankScore + bonus;
    player.Send<CMelee>(Settlement, array{rank, rankScore, bonus, penalty, penalty ? 0 : rankScore + bonus});
}

}  // namespace

void MeetOnIsland(Player& player) {
    constexpr int pause = 30;
    auto& island = player.Of<Island>();
    // The time of the last meeting is kept across matches, so the pause also holds into the next
    // one.
    if (!island.isFighting || Now() - island.lastMeeting < pause) return;
    island.lastMeeting = Now();
    BeginVersus(player, client::FightType::Island, {"PT00001", "PT00002", "PT00006"}, {});
}

void AddIsland(Game& game) {
    const auto tellPreference = [](Player& player) {
        player.Send<CMelee>(Preference, array{player.Of<Island>().preference});
    };
    game.On<SClick>("ui_melee_main", [tellPreference](Player& player, const SClick&) { tellPreference(player); });

    enum { Start = 1, Cancel, Prefer, Leave = 5, Quit };
    game.On<SMelee>(Start, [](Player& player, const SMelee&) {
        ++player.Of<Island>().round;
        Wait(player, 1);
    });
    // Ignored during a fight: a new round number would silence Fight's timer without End ever
    // settling it.
    game.On<SMelee>(Cancel, [](Player& player, const SMelee&) {
        if (!player.Of<Island>().isFighting) ++player.Of<Island>().round;
    });
    game.On<SMelee>(Prefer, [tellPreference](Player& player, const SMelee& wish) {
        player.Of<Island>().preference = wish.arg;
        tellPreference(player);
    });
    game.On<SMelee>(Quit, [](Player& player, const SMelee&) {
        constexpr int leftEarly = 2;
        End(player, leftEarly);
    });
    game.On<SMelee>(Leave, [](Player& player, const SMelee&) { player.GoTo("3"); });
}

}  // namespace standin
