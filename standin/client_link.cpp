/*
 * Speaks the server's side of the wire protocol for one client. Each direction has its own cipher
 * and its own flag for the version tag, which has to come before any frame.
 */
#include "standin/client_link.h"

#include "net/lpc_talk.h"

namespace standin {

using namespace client;

Bytes ClientLink::Encipher(ByteView frames) {
    Bytes message;
    if (!tagSent) message = LPCTalkTool::ComposePacketVersionTag();
    tagSent = true;
    message.insert(message.end(), frames.begin(), frames.end());
    // On the first message, tag and frames are enciphered together.
    sending.DoEncryptData(message);
    return message;
}

std::optional<Request> ClientLink::Read(Bytes message) {
    receiving.DoDecryptData(message);
    if (!tagSeen) {
        ByteView tag = message;
        if (LPCTalkTool::CheckPacketVersionTag(tag) != ErrorVersionTag::NO_ERROR || !tag.empty())
            throw DecodeError("the client does not begin with its version tag");
        tagSeen = true;
        return {};
    }
    size_t pos = 0;
    const int length = BufferTool::GetShortHTN(message, pos);
    // The length counts the whole message with its own two bytes. The cast undoes a sign: 40000
    // read as a signed short is -25536, and becomes 40000 again.
    if (static_cast<uint16_t>(length) != message.size() ||
        BufferTool::GetShortHTN(message, pos) != PacketFrame::PROTOCOL_1)
        throw DecodeError("the client sent something else than one frame");
    const int packetId = static_cast<uint16_t>(BufferTool::GetShortHTN(message, pos));
    return Request{packetId, Bytes(message.begin() + pos, message.end())};
}

}  // namespace standin
