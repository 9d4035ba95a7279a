#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/rows.h"

// Stores, the mall and the wishing springs.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddShops(Game& game) {
    game.AtLogin([](Player& player) {
        player.Send<CStore>(
            1, Rows({array{1, 2, "IT00700", "IT00002", 20, 18, 5, 1}, array{1, 1, "PT00003", "IT00001", 90, 90, 0}}));
        player.Send<CMall>(3, Rows({array{7,   1, 1,   "0", "410015", "IT00700", 2, "0", 0,  "0", 0,
                                          "0", 0, "0", 0,   0,        1,         0, "",  "", 0,   "0"}}));
        player.Send<CMall>(1, Rows({array{7, 1}}));
        if (player.IsSettled()) player.Send<CGacha>("POOL01", 3, array{12, 10});
    });
}

}  // namespace standin
