/*
 * Binds each packet class to its number and moves its fields to and from bytes. A concrete packet
 * passes itself as Packet, so the base can cast itself to that class and let PutAll or GetAll walk
 * the described fields. For incoming packets, ReadArgs fills the fields and Execute hands the
 * packet to its listeners, which Reset removes.
 */
#pragma once

#include <map>

#include "engine/base/event.h"
#include "net/net_packet_to_client.h"
#include "net/net_packet_to_server.h"
#include "net/protocol_func.h"

/// Every message between the client and its two servers. A class's described fields are what travels, in that order.
namespace DataPacket {

using client::Values;

template <class Packet, int packetId, uint8_t serverId>
struct PacketToServer : client::NetPacketToServer {
    static constexpr uint8_t server = serverId;
    PacketToServer() : NetPacketToServer(packetId) {}

 private:
    void WriteArgs(client::Bytes& to) const final {
        client::PacketFields::PutAll(static_cast<const Packet&>(*this), to);
    }
};

template <class Packet, int packetId>
struct PacketToClient : client::NetPacketToClient {
    PacketToClient() : NetPacketToClient(packetId) {}

    engine::Event<const Packet&> handler;

    void ReadArgs(client::ByteView from, size_t& pos) final {
        client::PacketFields::GetAll(static_cast<Packet&>(*this), from, pos);
    }
    void Execute() override { handler(static_cast<const Packet&>(*this)); }
    void Reset() override { handler.Clear(); }
};

namespace PacketId = client::ProtocolFunc::PacketId;

template <class Packet, int offset>
using ToLoginServer = PacketToServer<Packet, PacketId::CLIENT_LOGIN_BASE + offset, client::LOGIN_SERVER_ID>;
// The offset is added to the base number, so SFight with 7 travels as CLIENT_BASE + 7.
template <class Packet, int offset>
using ToGameServer = PacketToServer<Packet, PacketId::CLIENT_BASE + offset, client::GAME_SERVER_ID>;
template <class Packet, int offset>
using FromLoginServer = PacketToClient<Packet, PacketId::SERVER_LOGIN_BASE + offset>;
template <class Packet, int offset>
using FromGameServer = PacketToClient<Packet, PacketId::SERVER_BASE + offset>;

/// The listeners of a message's single commands.
template <class Packet, class KeyType>
class SubHandlers {
 public:
    engine::Event<const Packet&>& operator[](KeyType key) {
        // A new key gets a null pointer here, so its event is made on first use, whether by a
        // listener or by Execute.
        auto& event = events[static_cast<int>(key)];
        if (!event) event = std::make_shared<engine::Event<const Packet&>>();
        // The cast holds because this method alone fills the map, with this very type.
        return static_cast<engine::Event<const Packet&>&>(*event);
    }
    void Clear() {
        // The events are emptied but stay in the map, so references handed out earlier remain
        // valid.
        for (auto& [key, event] : events) event->Clear();
    }

 private:
    std::map<int, std::shared_ptr<engine::EventBase>> events;
};

/// A message that says by its Key what it is about. `handler` hears all of them, `subHandlers[key]` those of one key.
template <class Packet, int offset, class KeyType>
struct CommandFromGameServer : FromGameServer<Packet, offset> {
    SubHandlers<Packet, KeyType> subHandlers;

    void Execute() final {
        const auto& packet = static_cast<const Packet&>(*this);
        // Runs before the key is checked, so these listeners also hear a message whose key is
        // unknown.
        this->handler(packet);
        const auto key = static_cast<KeyType>(packet.Key());
        // Keys without a name stop here and add no entry to subHandlers: CFightCmd names 1 to 10,
        // so a cmd of 0 or 11 throws.
        if (NameOf(key).empty()) throw std::out_of_range("there is no key " + std::to_string(packet.Key()));
        subHandlers[key](packet);
    }
    void Reset() final {
        this->handler.Clear();
        subHandlers.Clear();
    }
};

}  // namespace DataPacket
