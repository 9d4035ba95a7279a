#pragma once

#include <map>
#include <vector>

#include "engine/base/event.h"
#include "net/mud_cryptogram_tool.h"
#include "net/net_packet_to_client.h"

namespace client {

/// Deciphers what the servers send, cuts it into frames, and hands them to their packets a few at a time.
class MudClientMgrBase {
 public:
    static constexpr int MAX_HANDLE_COUNT_PRE_UPDATE = 50;
    /// A connection that lets more bytes than that wait loses what comes on top.
    static constexpr size_t MAX_READ_SIZE = 16 << 20;

    /// Throws when another packet has the same number.
    void Register(NetPacketToClient& packet);

    /// The connection has just opened: expects the version tag. Whole frames from before are still handed out.
    void ResetFirstReceive(uint8_t connection, CipherMasks masks);
    /// Takes a message as it came, which may hold several frames, or a piece of one.
    void ResolvePacket(uint8_t connection, ByteView message);
    /// Hands out the oldest frames, at most 50.
    void ReadNetProtocol(uint8_t connection, float deltaTime = 0);
    /// Hands out nothing for so many seconds; what arrives waits.
    void WatingReadNPB(float seconds) { sleepTime = seconds; }
    void ClearBuffer(uint8_t connection);

    /// Tells of every packet, once its own listeners have heard of it.
    engine::Event<uint8_t, const NetPacketToClient&> handedOut;

 private:
    struct Incoming {
        MudCryptogramTool cipher{{}};
        bool tagSeen = false;
        Bytes bytes;
        size_t read = 0;   ///< up to here they are handed out
        size_t whole = 0;  ///< up to here they are whole frames
    };
    void CutFrames(Incoming& from);
    void HandOut(uint8_t connection, int protocolType, int funcId, ByteView records);
    NetPacketToClient* Find(int funcId) const;

    std::map<uint8_t, Incoming> connections;
    float sleepTime = 0;
    std::vector<NetPacketToClient*> netPackets;  ///< by number, null where there is none
};

}  // namespace client
