#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// Festivals and other activities that are open for a while.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddActivities(Game& game) {
    game.AtLogin([](Player& player) {
        if (!player.IsSettled()) return;
        const int now = Now();
        for (const char* id : {"EVENT005", "EVENT008", "EVENT011", "EVENT018", "EVENT024", "EVENT030", "EVENT103",
                               "EVENT108", "EP02001"})
            player.Send<CActivityCtl>(1, array{id, 1, now - day, now + 7 * day, now + 7 * day, array()});
        player.Send<CActivityCtl>(1, array{"EVENT105", 0, now + 2 * day, now + 9 * day, now + 9 * day, array()});
        player.Send<CEvent>("EVENT008", 1, array{2, "QZ001", 1, 3, 10, 30, 0});
        player.Send<CEvent>("EVENT024", 3, array{"IT00910", 2});
        player.Send<CEvent>("EVENT030", 1, array{2, 3, 1, 1});
        player.Send<CPropMix>(client::CPropMixType::Event018,
                              array{30, 100, 3000, 20, 100, 1000, 100, 1, 9, 2, 9, 3, 9, 0, 5});
        player.Send<CPropLong>(client::CPropLongType::FestivalBpExp, 250);
        player.Send<CPropStr>(client::CPropStrType::GeneralBattlePassRecord, "80");
    });
}

}  // namespace standin
