#pragma once

#include "net/buffer_tool.h"

namespace client {

/// What travels between client and server: the frame's length, how records lie in it, the number of a packet, and then
/// the records.
namespace PacketFrame {

inline constexpr size_t HEADER_SIZE = 6;
inline constexpr int PROTOCOL_1 = 1;  ///< one record of the packet
inline constexpr int PROTOCOL_2 = 2;  ///< one or more records of the packet
inline constexpr int PROTOCOL_4 = 4;  ///< one record of the packet, then others, each behind its packet's number

inline Bytes Compose(int packetId, ByteView records, int protocol = PROTOCOL_1) {
    Bytes frame;
    frame.reserve(HEADER_SIZE + records.size());
    BufferTool::PutShortHTN(static_cast<int>(HEADER_SIZE + records.size()), frame);
    BufferTool::PutShortHTN(protocol, frame);
    BufferTool::PutShortHTN(packetId, frame);
    frame.insert(frame.end(), records.begin(), records.end());
    return frame;
}

}  // namespace PacketFrame
}  // namespace client
