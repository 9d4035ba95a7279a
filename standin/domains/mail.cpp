#include "net/mud_client_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/rows.h"

// Letters, with or without something in them.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddMail(Game& game) {
    game.AtLogin([](Player& player) {
        player.Send<CMail>(
            2, Rows({array{"mail-1", "GM", Now(), "<MAIL_T1>", boost::json::object(), Now() + day, 1, 0, 0}}));
        player.Send<CMail>(6, array{1});
    });
}

}  // namespace standin
