#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// The world to walk in, its weather and its map.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddPlaza(Game& game) {
    game.AtLogin([](Player& player) {
        player.Send<CDayTime>(2, 1, 0);
        player.Send<CPropMix>(client::CPropMixType::WeatherForcast, array{Now(), 1, 2, 1});
        player.Send<CPropByte>(client::CPropByteType::RainbowMode, 1);
        if (player.IsSettled()) player.Send<CMiniMap>(1, 1);
    });
    // Ready for the first scene, which the area brings up.
    enum { Ready = 2 };
    game.On<SSignal>(Ready,
                     [](Player& player, const SSignal&) { player.Send<CPropStr>(client::CPropStrType::Area, "1"); });
}

}  // namespace standin
