#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// How far the player has come in each kind of episode.
namespace standin {

using namespace DataPacket;

void AddStages(Game& game) {
    game.AtLogin([](Player& player) {
        enum { Adventure = 1, Resource = 7 };
        if (!player.IsSettled()) return player.Send<CEpisodeUnlock>(Adventure, "EP00101", "SG101001");
        player.Send<CEpisodeUnlock>(Adventure, "EP00102", "SG102001");
        player.Send<CEpisodeStat>(Resource, "EP00701", 2);
    });
}

}  // namespace standin
