/*
 * Turns the byte stream of each connection into frames, and the frames into calls of registered
 * packets. ResolvePacket deciphers and appends what arrives, then CutFrames moves the mark whole
 * behind each complete frame; ReadNetProtocol later moves read towards whole and passes each frame
 * to HandOut. Both marks index the same buffer, and read <= whole <= bytes.size() holds between
 * calls. ResetFirstReceive has to come first for a connection, since it makes the entry that the
 * others look up.
 */
#include "net/mud_client_mgr_base.h"

#include "engine/base/log.h"
#include "engine/base/unhandled_error.h"
#include "net/lpc_talk.h"
#include "net/packet_frame.h"

namespace client {

using engine::Log;

namespace {

void LogTagError(ErrorVersionTag error) {
    std::string_view what = "ResolvePacketVersionTag";
    if (error == ErrorVersionTag::NOT_MATCH_LPC_VERSION) what = "Not Match LPC_VERSION";
    if (error == ErrorVersionTag::NOT_MATCH_CMD_VERSION) what = "Not Match LT_VERSION";
    Log::Error("API {} errorCode: {}", what, NameOf(error));
}

}  // namespace

void MudClientMgrBase::Register(NetPacketToClient& packet) {
    if (Find(packet.Id())) throw std::invalid_argument(fmt::format("two packets have the number 0x{:X}", packet.Id()));
    // Grows only, and new slots are null: number 5 in an empty table makes six slots, of which 0
    // to 4 stay empty. The table keeps addresses, so a packet must outlive its use here.
    netPackets.resize(std::max<size_t>(netPackets.size(), packet.Id() + 1));
    netPackets[packet.Id()] = &packet;
}

void MudClientMgrBase::ResetFirstReceive(uint8_t connection, CipherMasks masks) {
    Incoming& from = connections[connection];
    from.cipher = MudCryptogramTool(masks);
    from.tagSeen = false;
    // The piece of an unfinished frame goes, since its rest can't come over the new connection:
    // with whole at 40 and 46 bytes, the last six are cut.
    from.bytes.resize(from.whole);
}

void MudClientMgrBase::ResolvePacket(uint8_t connection, ByteView message) {
    const auto found = connections.find(connection);
    if (found == connections.end() || message.empty()) return;
    Incoming& to = found->second;
    // Handed out bytes are removed only now, and both marks shift with them: read 20, whole 50 and
    // 56 bytes become 0, 30 and 36.
    to.bytes.erase(to.bytes.begin(), to.bytes.begin() + to.read);
    to.whole -= std::exchange(to.read, 0);
    const size_t before = to.bytes.size();
    to.bytes.insert(to.bytes.end(), message.begin(), message.end());
    const std::span arrived = std::span(to.bytes).subspan(before);
    // Only the new bytes: those before them are plain already, and the cipher carries its state
    // from one message to the next.
    to.cipher.DoDecryptData(arrived);
    if (!to.tagSeen) {
        ByteView rest = arrived;
        const ErrorVersionTag error = LPCTalkTool::CheckPacketVersionTag(rest);
        if (error != ErrorVersionTag::NO_ERROR) {
            LogTagError(error);
            // The whole message is dropped and tagSeen stays false, so the next message is checked
            // as a first one, with the cipher at its start.
            to.bytes.resize(before);
            to.cipher.Restart();
            return;
        }
        Log::Info("<color=#00FF00>API First Time Decrypt Done, Check Packet LPCTalk Version passed</color>");
        to.tagSeen = true;
        // The check leaves in rest what follows the tag. With a message of 30 bytes and a rest of
        // 22, the eight bytes at before are removed.
        to.bytes.erase(to.bytes.begin() + before, to.bytes.end() - rest.size());
    }
    if (const size_t waiting = to.bytes.size(); waiting > MAX_READ_SIZE) {
        Log::Error("<color=#FF0000>PacketSize exceeded MaxReadSize => {} > {} 【Skip Processing】</color>", waiting,
                   MAX_READ_SIZE);
        // Frames already cut still wait for ReadNetProtocol. The cipher has run over the dropped
        // bytes, so its state still fits the next message.
        to.bytes.resize(to.whole);
        return;
    }
    CutFrames(to);
}

// The length at the start of a frame counts the header too. If a frame of 10 bytes is followed by
// 8 bytes of one with 12, whole moves on by 10 and the 8 bytes wait for the next message.
void MudClientMgrBase::CutFrames(Incoming& from) {
    const ByteView bytes = from.bytes;
    while (bytes.size() - from.whole >= PacketFrame::HEADER_SIZE) {
        size_t pos = from.whole;
        const int length = BufferTool::GetShortHTN(bytes, pos);
        // A length of 0 would leave whole where it is and the loop would never end. Without a
        // usable length the next frame can't be found either, so all behind whole goes.
        if (length < static_cast<int>(PacketFrame::HEADER_SIZE)) {
            Log::Error("<color=#F0B6FF>(ReadSize = -1) Error packet => Drop packet buffer</color>");
            from.bytes.resize(from.whole);
            return;
        }
        if (bytes.size() - from.whole < static_cast<size_t>(length)) break;
        from.whole += length;
    }
}

void MudClientMgrBase::ReadNetProtocol(uint8_t connection, float deltaTime) {
    // One pause holds for all connections. With 0.5 seconds left and a deltaTime of 0.2, two calls
    // return here and the third goes on.
    if (sleepTime > 0 && (sleepTime -= deltaTime) > 0) return;
    const auto found = connections.find(connection);
    if (found == connections.end()) return;
    Incoming& from = found->second;
    // With 120 frames waiting, three calls hand out 50, 50 and 20.
    for (int left = MAX_HANDLE_COUNT_PRE_UPDATE; left > 0 && from.read < from.whole; --left) {
        size_t pos = from.read;
        // Moved on before the frame is handed out: if a listener calls ClearBuffer, both marks
        // stay 0 and the loop ends.
        from.read += BufferTool::GetShortHTN(from.bytes, pos);
        // Begins at the start of the buffer, so that pos still fits, and ends with this frame, so
        // that no packet reads into the next.
        const ByteView frame = ByteView(from.bytes).first(from.read);
        const int protocolType = BufferTool::GetShortHTN(frame, pos);
        // Numbers from 0x8000 on would be negative as a signed short.
        const int funcId = static_cast<uint16_t>(BufferTool::GetShortHTN(frame, pos));
        // Its single record is read to the end before a listener runs, so a view of the buffer is
        // enough. The other protocols may read on afterwards.
        if (protocolType == PacketFrame::PROTOCOL_1) {
            HandOut(connection, protocolType, funcId, frame.subspan(pos));
        } else {
            const Bytes records(frame.begin() + pos, frame.end());  // of its own: a listener may close the connection
            HandOut(connection, protocolType, funcId, records);
        }
    }
}

void MudClientMgrBase::ClearBuffer(uint8_t connection) {
    const auto found = connections.find(connection);
    if (found == connections.end()) return;
    // The cipher and tagSeen stay as they are, so an open connection goes on without a new tag.
    found->second.bytes.clear();
    found->second.read = found->second.whole = 0;
}

NetPacketToClient* MudClientMgrBase::Find(int funcId) const {
    // A negative number becomes a huge size_t and finds nothing, too.
    return static_cast<size_t>(funcId) < netPackets.size() ? netPackets[funcId] : nullptr;
}

// PROTOCOL_1 holds exactly one record, PROTOCOL_2 repeats records of the same packet, and in
// PROTOCOL_4 each record after the first begins with its own number.
void MudClientMgrBase::HandOut(uint8_t connection, int protocolType, int funcId, ByteView records) {
    using namespace PacketFrame;
    if (protocolType != PROTOCOL_1 && protocolType != PROTOCOL_2 && protocolType != PROTOCOL_4) {
        Log::Error("<color=#FF0000>【Not Found ProtocolType】: {}</color>", protocolType);
        return;
    }
    size_t pos = 0;
    try {
        // The first round runs even when records is empty; otherwise a packet without fields would
        // not be handed out.
        for (bool first = true; first || pos < records.size(); first = false) {
            if (!first && protocolType == PROTOCOL_4)
                funcId = static_cast<uint16_t>(BufferTool::GetShortHTN(records, pos));
            NetPacketToClient* packet = Find(funcId);
            if (!packet) {
                Log::Error(
                    "<color=#FF0000>【Net Packet To Client】Searched in Register Client List Not Found FuncId: "
                    "0x{:X}</color>",
                    funcId);
                return;
            }
            const size_t start = pos;
            packet->ReadArgs(records, pos);
            // The packet's fields are overwritten by now, but its listeners don't hear of it.
            if (protocolType == PROTOCOL_1 && pos != records.size()) {
                Log::Error("<color=#FF0000>Check CorrectCachePacket : {}bytes</color>", records.size());
                Log::Error("<color=#FF0000>ReadArgsFromPacket: {}bytes</color>", pos);
                return;
            }
            engine::Guard([funcId] { return fmt::format("packet 0x{:X}", funcId); }, [packet] { packet->Execute(); });
            handedOut(connection, *packet);
            // Without this, pos would stand still and the loop would not end while bytes are left.
            if (pos == start && protocolType == PROTOCOL_2) break;  // a packet without fields comes alone
        }
    } catch (const DecodeError& error) {
        // Records handed out before the error stay so; the rest of this frame is lost.
        // ReadNetProtocol has already moved past it and goes on with the next.
        Log::Error("{} {}", funcId, error.what());
    }
}

}  // namespace client
