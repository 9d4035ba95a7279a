#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"

// By what a player can log in, on which of the game's servers, and how he leaves for good.
namespace standin {

using namespace DataPacket;
using boost::json::array;

void AddAccounts(Game& game) {
    game.On<SBind>([](Player& player, const SBind& request) {
        player.binds.insert(request.bindType);
        player.Send<CBind>(int(request.bindType), request.bindUuid);
    });
    // All of them are this one; the numbers after the names are how busy they are.
    game.On<SInput>("serverlist", [](Player& player, const SInput&) {
        player.Send<CServerList>(array{array{1, "", 40}, array{2, "", 72}, array{3, "", 95}});
    });
    game.On<SRevokeLogin>([&game](Player& player, const SRevokeLogin&) {
        player.Send<CPropByte>(client::CPropByteType::RevokeLogin, 1);
        game.Forget(player);
    });
}

}  // namespace standin
