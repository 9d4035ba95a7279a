/*
 * Keeps a player's tries and best win against the boss, and tells the client at login and after
 * each change in play. An event request buys a try or repeats a won stage at once, while a fight
 * request spends a try and begins a stage whose outcome comes back later through a callback. A win
 * raises the best stage, which opens the hard one and decides what a sweep pays.
 */
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/fights.h"
#include "standin/domains/quests.h"
#include "standin/domains/stages.h"
#include "standin/game.h"
#include "standin/tables.h"

// The nightmare: a boss with an easy and a hard stage, who can be met a few times a day.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

constexpr const char *event = "EVENT030", *easyStage = "SG801001", *hardStage = "SG802001";
constexpr int questGroup = 82;

struct Nightmare {
    // The order counts: Meet compares these as numbers, and Tell sends them as such.
    enum Stage { None, Easy, Hard };

    int tries = 2, most = 3;  ///< today
    int purchases = 2;        ///< that are left today, each of one try
    Stage won = None;
};

void Tell(Player& player) {
    const auto& nightmare = player.Of<Nightmare>();
    player.Send<CEvent>(event, 1,
                        array{nightmare.tries, nightmare.most, int(nightmare.purchases > 0), int(nightmare.won)});
}

void BuyTry(Player& player) {
    auto& nightmare = player.Of<Nightmare>();
    if (nightmare.purchases == 0) return player.Refuse("NM00014");
    // Nothing has changed yet, so a player who cannot pay keeps his tries and purchases.
    if (!player.Pay(Money::coins, Arg("nightmare_stage_need_coin"))) return;
    --nightmare.purchases;
    ++nightmare.tries;
    Tell(player);
}

// The handler passes only numbers above 0, so tries can only go down here.
void Sweep(Player& player, int times) {
    auto& nightmare = player.Of<Nightmare>();
    if (nightmare.won == Nightmare::None || times > nightmare.tries) return player.Refuse("stage_maze07");
    nightmare.tries -= times;
    Tell(player);
    CountQuests(player, Deed::Event, {questGroup}, times);
    GiveSpoils(player, nightmare.won == Nightmare::Hard ? hardStage : easyStage, times);
}

void Meet(Player& player, const std::string& stage) {
    auto& nightmare = player.Of<Nightmare>();
    const auto level = stage == hardStage ? Nightmare::Hard : Nightmare::Easy;
    if (nightmare.tries == 0) return player.Refuse("boss_count_msg_01");
    // Easy (1) is not above None + 1, so it is open from the start; Hard (2) is refused until Easy
    // is won.
    if (level > nightmare.won + 1) return player.Refuse("activity_10028");
    // Spent before the fight, so a lost one costs a try too.
    --nightmare.tries;
    Tell(player);
    BeginStage(player, stage, [level](Player& player, bool won) {
        if (!won) return;
        auto& nightmare = player.Of<Nightmare>();
        // An easy win after a hard one must not lower the record.
        nightmare.won = std::max(nightmare.won, level);
        Tell(player);
        CountQuests(player, Deed::Event, {questGroup});
    });
}

}  // namespace

void AddNightmare(Game& game) {
    game.AtBirth([](Player& player) {
        constexpr int farEnough = 13;  // in the story, to have won once
        player.Of<Nightmare>().won = player.start == Player::Start::Rich ? Nightmare::Hard
                                     : player.step >= farEnough          ? Nightmare::Easy
                                                                         : Nightmare::None;
    });
    game.AtLogin(Tell);
    game.On<SEvent>(event, [](Player& player, const SEvent& request) {
        if (request.n == 0)
            BuyTry(player);
        else if (request.n > 0)
            Sweep(player, request.n);
    });
    for (const char* stage : {easyStage, hardStage})
        game.On<SFight>(stage, [](Player& player, const SFight& wish) { Meet(player, wish.sid); });
}

}  // namespace standin
