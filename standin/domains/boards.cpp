/*
 * Answers clicks on the ranking boards with rows of computed rivals, among whom the player takes
 * his own place. Rival::Of derives a rival from his number alone, so the one at a given rank looks
 * the same on each board and wherever else he is asked for. AddBoards gives each board a function
 * for the figures at a rank, and where the player has real results, another for his own standing.
 * Board then joins both into the rows of one message.
 */
#include "data/tables/rows/frame_data.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/picture_data.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/rivals.h"
#include "standin/domains/stages.h"
#include "standin/game.h"
#include "standin/tables.h"

// Who leads in each contest.
namespace standin {

using namespace DataPacket;
using boost::json::array;

// Numbers start at 1; a smaller one would wrap around in the unsigned index. The picture, frame
// and pet tables must not be empty, since their sizes are divisors here.
Rival Rival::Of(int number) {
    constexpr const char* names[] = {"Mika",    "小晴", "Old Ferry", "Pip",  "阿星",
                                     "Lantern", "Nori", "大樹",      "Juno", "Wren"};
    constexpr int nameCount = std::size(names), most = 6, least = 3;
    const auto& pictures = Table<client::picture_data>();
    const auto& frames = Table<client::frame_data>();
    const auto& kinds = Table<client::pet_base>();
    const auto index = size_t(number - 1);
    Rival rival{.guid = "rival-" + std::to_string(number), .name = names[index % nameCount]};
    // From the eleventh on, names repeat with a count behind them: number 11 has index 10, so he
    // is "Mika 2", and number 20 is "Wren 2".
    if (number > nameCount) rival.name += " " + std::to_string(1 + int(index) / nameCount);
    rival.picture = pictures[index * 5 % pictures.size()].picture_id;
    rival.frame = frames[index * 3 % frames.size()].frame_id;
    // Between 3 and 6 pets, by the index modulo 4: index 5 gives 3 + 1 = 4 of them. The factors
    // only spread the picks over the table, and a short table can yield the same pet twice.
    for (size_t i = 0; i < least + index % (most - least + 1); ++i)
        rival.pets.push_back(kinds[(index * 7 + i * 5) % kinds.size()].pt_ID);
    return rival;
}

// The way back from a guid to the number: "rival-12" gives 12, a guid without the prefix or
// without a number behind it gives 0. Callers have to treat anything below 1 as no rival.
int Rival::NumberOf(const std::string& guid) {
    constexpr std::string_view prefix = "rival-";
    return guid.starts_with(prefix) ? engine::ToNumber<int>(guid.substr(prefix.size())).value_or(0) : 0;
}

namespace {

/// What a board tells of the one at that place.
using Columns = std::function<array(int rank)>;

/// Where the player stands himself; 0 for nowhere.
struct Own {
    int rank = 0;
    array columns;
};

/// The player's own row comes last. Nobody is on the boards of who has just begun.
array Board(const Player& player, const Columns& columns, const Own& own) {
    constexpr int players = 40, crowd = 300;  // more do not fit into a message
    array board;
    if (player.start == Player::Start::Bare) return board;
    const auto add = [&](array row, const array& more) {
        row.insert(row.end(), more.begin(), more.end());
        board.emplace_back(row);
    };
    const int count = player.start == Player::Start::Rich ? crowd : players;
    // Carries the true rank even when it is 0 or lies beyond the last row.
    const array self{own.rank, player.guid, player.name, player.picture, player.frame};
    for (int rank = 1; rank <= count; ++rank) {
        const auto rival = Rival::Of(rank);
        // The player replaces the rival at his rank and is added once more at the end. With rank 5
        // among 40 he is in the fifth row and in the forty-first; with rank 0 or 41 only in the
        // last.
        if (rank == own.rank)
            add(self, own.columns);
        else
            add({rank, rival.guid, rival.name, rival.picture, rival.frame}, columns(rank));
    }
    add(self, own.columns);
    return board;
}

/// On boards that only show: somebody who has settled is among the first.
array Board(const Player& player, const Columns& columns) {
    constexpr int good = 5, none = 100;
    // Somebody not settled gets rank 0 but the figures of place 100, so his own row still has all
    // its columns.
    return Board(player, columns, {player.IsSettled() ? good : 0, columns(player.IsSettled() ? good : none)});
}

constexpr int mostPoints = 900000, pointsApart = 100;  // against a boss whom everybody fights

}  // namespace

void AddBoards(Game& game) {
    using enum client::CQueryResultCmd;
    const auto answer = [&game](const std::string& click, client::CQueryResultCmd cmd, Columns columns,
                                std::function<Own(Player&)> ownOf) {
        // Everything is captured by copy, because the handler is called long after this helper and
        // its arguments are gone.
        game.On<SClick>(click, [=](Player& player, const SClick&) {
            player.Send<CQueryResult>(cmd, Board(player, columns, ownOf(player)));
        });
    };
    answer(
        "ui_arena_board", ArenaRanking,
        [](int rank) {
            // The remainders keep the figures in range for any rank: wins from 11 to 90, losses
            // from 10 to 49. The player's own columns below must have the same order and number.
            return array{90 - rank % 80, 10 + rank % 40, Standing::ScoreAt(rank)};
        },
        [](Player& player) {
            const auto& own = player.Of<Standings>().arena;
            return Own{own.Rank(), {own.wins, own.losses, own.score}};
        });
    answer(
        "ui_pvp_board", ShurabaRanking,
        [](int rank) {
            return array{rank % 3, 90 - rank % 80, 10 + rank % 40, Standing::ScoreAt(rank)};
        },
        [](Player& player) {
            const auto& own = player.Of<Standings>().duels;
            return Own{own.Rank(), {own.draws, own.wins, own.losses, own.score}};
        });
    answer(
        "ui_world_boss_board", ColosseumRanking, [](int rank) { return array{mostPoints - pointsApart * rank}; },
        [](Player& player) {
            const int points = BossScoreOf(player);
            // Turns the rivals' formula around: 600000 points give (900000 - 600000) / 100 = rank
            // 3000, which is off the board. From 899900 upwards the division gives 1 or less and
            // the result is held at 1. Without points he has no rank.
            return Own{points ? std::max(1, (mostPoints - points) / pointsApart) : 0, array(1, points)};
        });
    answer(
        "ui_melee_board", MeleeRanking, [](int rank) { return array{Standing::ScoreAt(rank)}; },
        [](Player& player) {
            const auto& own = player.Of<Standings>().island;
            return Own{own.Rank(), array(1, own.score)};
        });

    // Each place is ten minutes further back than the one before it, counted from the moment of
    // asking.
    const auto season = [](int rank) { return array{10 + rank, Now() - rank * 600}; };
    game.On<SClick>("ui_rainbow_board", [season](Player& player, const SClick&) {
        player.Send<CQueryResult>(RainbowEasyRanking, Board(player, season));
        player.After(1, [season](Player& player) {  // the other one takes its time
            player.Send<CQueryResult>(RainbowHardRanking, Board(player, season));
        });
    });
    // One board for each pet that competes; the last one is late.
    game.On<SClick>("ui_hatch_board", [](Player& player, const SClick&) {
        double delay = 0;
        for (const char* kind : {"PT00001", "PT00002", "PT00003"}) {
            // The kind is captured by value, since the loop is over when the later boards are
            // sent, after 0, 1 and 2 seconds.
            player.After(delay, [kind](Player& player) {
                player.Send<CQueryResult>(TrainingCompetitionRanking, Board(player, [kind](int rank) {
                                              return array{kind, 90000 - 50 * rank};
                                          }));
            });
            delay += 1;
        }
    });
}

}  // namespace standin
