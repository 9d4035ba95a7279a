#pragma once

#include "net/packet_fields.h"

namespace client {

/// A packet that a server sends. There is one object of each class; every packet that arrives overwrites its fields, so
/// listeners copy what they keep.
class NetPacketToClient {
 public:
    explicit NetPacketToClient(int id) : id(id) {}
    virtual ~NetPacketToClient();
    NetPacketToClient(const NetPacketToClient&) = delete;

    int Id() const { return id; }
    /// Reads the fields at `pos` and moves behind them. Throws a DecodeError when they are not there.
    virtual void ReadArgs(ByteView from, size_t& pos) = 0;
    /// Calls the listeners.
    virtual void Execute() = 0;
    /// Removes all listeners.
    virtual void Reset() = 0;

 private:
    const int id;
};

}  // namespace client
