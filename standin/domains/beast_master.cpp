#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// The player's own level, his books and blessings.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddBeastMaster(Game& game) {
    game.AtLogin([](Player& player) {
        if (!player.IsSettled()) return player.Send<CBeastMaster>(1, array{1, 0});
        player.Send<CBeastMaster>(1, array{7, 12});
        player.Send<CBeastMaster>(2, array{55});
        player.Send<CBeastMaster>(4, array{"FB001", 1, "FB002", 0, "FB003", 1});
        player.Send<CBeastMaster>(3, array{"BL001", 1});
    });
}

}  // namespace standin
