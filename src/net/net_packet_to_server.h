#pragma once

#include "net/packet_fields.h"

namespace client {

class MudServerMgrBase;

/// A packet that the client sends. There is one object of each class, used for every sending: SendData fills its fields
/// and sends them.
class NetPacketToServer {
 public:
    explicit NetPacketToServer(int id) : id(id) {}
    virtual ~NetPacketToServer();
    NetPacketToServer(const NetPacketToServer&) = delete;

    int Id() const { return id; }
    /// Queues the packet as it is now for its connection; the first one after the connection opened is replaced by the
    /// version tag.
    void Send() const;
    Bytes ComposePacketProtocol() const;

 private:
    friend class MudServerMgrBase;
    virtual void WriteArgs(Bytes& to) const = 0;

    const int id;
    MudServerMgrBase* manager = nullptr;
    uint8_t connection = 0;
};

}  // namespace client
