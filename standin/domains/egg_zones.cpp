#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// Where eggs are looked for.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddEggZones(Game& game) {
    game.AtLogin([](Player& player) { player.Send<CEggHunt>(client::CEggHuntCmd::ZoneStates, array{1, 1, 0}); });
}

}  // namespace standin
