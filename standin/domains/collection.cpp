#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// What the player has met and owned so far.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddCollection(Game& game) {
    game.AtLogin([](Player& player) {
        player.Send<CBookList>(1, array{"E0"});
        player.Send<CBookList>(3, array{boost::json::object{{"PT00001", "C0"}}});
    });
}

}  // namespace standin
