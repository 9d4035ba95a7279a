/*
 * Composes a packet's frame from its fields and hands the packet to its manager for queueing.
 */
#include "net/net_packet_to_server.h"

#include "engine/base/log.h"
#include "net/mud_server_mgr_base.h"
#include "net/packet_frame.h"

namespace client {

NetPacketToServer::~NetPacketToServer() = default;

void NetPacketToServer::Send() const {
    // Null until Register has tied the packet to a manager.
    if (manager)
        manager->Send(*this);
    else
        engine::Log::Error("<color=#FF0000>Error funcStoreSendBuffer</color>");
}

Bytes NetPacketToServer::ComposePacketProtocol() const {
    Bytes record;
    WriteArgs(record);
    return PacketFrame::Compose(id, record);
}

}  // namespace client
