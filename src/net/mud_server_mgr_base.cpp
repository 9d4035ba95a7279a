/*
 * Queues plain messages for each open connection and enciphers each when it is taken.
 * ResetFirstSend opens the entry, Send fills its queue and GetData empties it. What GetData
 * returns has to go out in that same order, because the cipher moves on with every byte.
 */
#include "net/mud_server_mgr_base.h"

#include "engine/base/log.h"
#include "net/lpc_talk.h"

namespace client {

using engine::Log;

void MudServerMgrBase::Register(uint8_t connection, NetPacketToServer& packet) {
    packet.manager = this;
    packet.connection = connection;
}

void MudServerMgrBase::ResetFirstSend(uint8_t connection, CipherMasks masks) {
    connections.insert_or_assign(connection, Outgoing{MudCryptogramTool(masks)});
}

bool MudServerMgrBase::HasData(uint8_t connection) const {
    const auto found = connections.find(connection);
    return found != connections.end() && !found->second.messages.empty();
}

Bytes MudServerMgrBase::GetData(uint8_t connection) {
    // Throws when the connection isn't open, and front needs a message: ask HasData first.
    Outgoing& outgoing = connections.at(connection);
    Bytes oldest = std::move(outgoing.messages.front());
    outgoing.messages.pop_front();
    outgoing.cipher.DoEncryptData(oldest);
    return oldest;
}

void MudServerMgrBase::ClearBuffer(uint8_t connection) {
    // The entry stays with its cipher and tagSent, so the next packet goes out as an ordinary one.
    if (const auto found = connections.find(connection); found != connections.end()) found->second.messages.clear();
}

void MudServerMgrBase::Send(const NetPacketToServer& packet) {
    const auto found = connections.find(packet.connection);
    if (found == connections.end()) {
        Log::Warning("Packet 0x{:X} is not sent: connection {} is not open", packet.Id(), packet.connection);
        return;
    }
    Outgoing& outgoing = found->second;
    // The packet that triggers the tag is not composed, so its own fields are not sent.
    Bytes message = outgoing.tagSent ? packet.ComposePacketProtocol() : LPCTalkTool::ComposePacketVersionTag();
    if (message.size() > LPC_MAX_SEND_SIZE) {
        Log::Error("<color=#FF0000>WritePackSize {} Greater-than {} 【Skip Processing】</color>", message.size(),
                   LPC_MAX_SEND_SIZE);
        return;
    }
    // Set only past the size check, so a message that was refused doesn't count as the tag.
    outgoing.tagSent = true;
    outgoing.messages.push_back(std::move(message));
}

}  // namespace client
