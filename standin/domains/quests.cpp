#include "data/tables/rows/quest_data.h"
#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/tables.h"

// Daily and other quests, and the daily sign-in.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddQuests(Game& game) {
    game.AtLogin([](Player& player) {
        array quests;
        for (const auto& row : Table<client::quest_data>())
            if (player.start == Player::Start::Rich || quests.size() < 2)
                quests.push_back(array{row.quest_id, int(quests.size()) % 3, int(quests.size()) % 5});
        player.Send<CQuest>(1, array{1, quests});
        player.Send<CPunchIn>(2, array{1, 1, 0});
    });
}

}  // namespace standin
