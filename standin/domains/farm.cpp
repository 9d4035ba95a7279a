#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/rows.h"

// Breeding, and what creatures earn while the player is away.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddFarm(Game& game) {
    game.AtLogin([](Player& player) {
        if (!player.IsSettled()) return;
        const auto guid = [&](size_t i) -> const std::string& { return player.pets[i].guid; };
        player.Send<CPetGene>(3, array{1, 1, 0});
        player.Send<CPetGene>(1, Rows({array{1, guid(2), guid(3), 600, 0}, array{2}}));
        player.Send<CGarden>(1, array{40, 10});
        player.Send<CGarden>(2, array{guid(4), ""});
        player.Send<CPropLong>(client::CPropLongType::IdleTime, 3600);
    });
}

}  // namespace standin
