#pragma once

#include <deque>
#include <map>

#include "net/mud_cryptogram_tool.h"
#include "net/net_packet_to_server.h"

namespace client {

/// Keeps what the client sends in order until the connection takes it, and enciphers it only then: the server could not
/// read what follows a message that was dropped meanwhile.
class MudServerMgrBase {
 public:
    /// A frame that is longer is not sent.
    static constexpr size_t LPC_MAX_SEND_SIZE = 32768;

    /// From now on the packet goes out on that connection.
    void Register(uint8_t connection, NetPacketToServer& packet);

    /// The connection has just opened: drops what still waits for it. The next packet sent on it only triggers the
    /// version tag.
    void ResetFirstSend(uint8_t connection, CipherMasks masks);
    /// What is sent from now on is lost, with a line in the log.
    void Close(uint8_t connection) { connections.erase(connection); }
    bool HasData(uint8_t connection) const;
    /// Takes the oldest message out.
    Bytes GetData(uint8_t connection);
    void ClearBuffer(uint8_t connection);

 private:
    friend class NetPacketToServer;
    void Send(const NetPacketToServer& packet);

    struct Outgoing {
        MudCryptogramTool cipher;
        bool tagSent = false;
        std::deque<Bytes> messages{};
    };
    std::map<uint8_t, Outgoing> connections;  ///< those that are open
};

}  // namespace client
