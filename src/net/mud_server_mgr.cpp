/*
 * Ties each packet field to the connection that its own server member names, and begins an opened
 * connection with the version tag.
 */
#include "net/mud_server_mgr.h"

namespace client {

MudServerMgr::MudServerMgr() {
    engine::Access::OwnFields<MudServerMgr>([this](std::string_view, auto field) {
        auto& packet = this->*field;
        Register(packet.server, packet);
    });
}

MudServerMgr::~MudServerMgr() = default;

void MudServerMgr::FirstPacketLPCTalkVersion(uint8_t connection, CipherMasks masks) {
    // Comes first: Send drops packets for a connection without an entry.
    ResetFirstSend(connection, masks);
    if (connection == GAME_SERVER_ID)
        LPCTalkVersionGame.SendData();
    else
        LPCTalkVersion.SendData();
}

}  // namespace client
