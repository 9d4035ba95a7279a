#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/rows.h"

// Offers for a short time, and cards that pay out every day.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddOffers(Game& game) {
    game.AtLogin([](Player& player) {
        if (!player.IsSettled()) return;
        player.Send<CTimeBundle>(
            1, Rows({array{5, "com.game.2_10_1", 1, "com.game.2_10_1", 1, "com.game.2_10_1", -1, 900}}));
        player.Send<CMonthlyCard>(1, array{12, 0});
    });
}

}  // namespace standin
