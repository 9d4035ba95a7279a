#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/rows.h"

// What people say.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddChat(Game& game) {
    game.AtLogin([](Player& player) {
        player.Send<CQueryResult>(client::CQueryResultCmd::WorldChannel,
                                  Rows({array{100, Now() - 60, "neighbour-1", "Hello", "Wu", 1, 1}}));
    });
}

}  // namespace standin
