#include "standin/domains/beast_master.h"

#include "data/tables/rows/user_level_exp.h"
#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/tables.h"

// The player's own level, his books and blessings.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void TellLevel(Player& player) {
    const auto& master = player.Of<BeastMaster>();
    player.Send<CBeastMaster>(1, array{master.level, master.points});
}

void RaiseLevel(Player& player) {
    auto& master = player.Of<BeastMaster>();
    const auto* next = Find(&client::user_level_exp::player_lv, master.level + 1);
    if (!next) return;
    ++master.level;
    master.points += next->player_point;
    TellLevel(player);
}

void AddBeastMaster(Game& game) {
    game.AtBirth([](Player& player) {
        if (player.IsSettled()) player.Of<BeastMaster>() = {.level = 7, .points = 12};
    });
    game.AtLogin([](Player& player) {
        TellLevel(player);
        if (!player.IsSettled()) return;
        player.Send<CBeastMaster>(2, array{55});
        player.Send<CBeastMaster>(4, array{"FB001", 1, "FB002", 0, "FB003", 1});
        player.Send<CBeastMaster>(3, array{"BL001", 1});
    });
}

}  // namespace standin
