#pragma once

#include <optional>

#include "net/mud_cryptogram_tool.h"
#include "net/packet_fields.h"
#include "net/packet_frame.h"

namespace standin {

using client::Bytes;
using client::ByteView;

/// What a client asks for: the number of a packet and its record.
struct Request {
    int packetId = 0;
    Bytes record;

    template <class Packet>
    void ReadInto(Packet& packet) const {
        size_t pos = 0;
        client::PacketFields::GetAll(packet, record, pos);
    }
    /// Whether it is a request of that class, which then holds what the client sent.
    template <class Packet>
    bool Is(Packet& packet) const {
        if (packet.Id() != packetId) return false;
        ReadInto(packet);
        return true;
    }
};

/// A server's end of the protocol with one client: version tags, cipher and frames, whatever carries the messages.
class ClientLink {
 public:
    explicit ClientLink(client::CipherMasks masks = {}) : sending(masks), receiving(masks) {}

    /// The message that brings a packet to the client. The first one begins with the version tag.
    template <class Packet>
    Bytes Write(const Packet& packet) {
        return Encipher(FrameOf(packet));
    }
    Bytes Encipher(ByteView frames);

    template <class Packet>
    static Bytes FrameOf(const Packet& packet) {
        Bytes record;
        client::PacketFields::PutAll(packet, record);
        return client::PacketFrame::Compose(packet.Id(), record);
    }

    /// What a client's message asks for; nothing when it is the version tag, which comes first.
    std::optional<Request> Read(Bytes message);

 private:
    client::MudCryptogramTool sending, receiving;
    bool tagSent = false, tagSeen = false;
};

}  // namespace standin
