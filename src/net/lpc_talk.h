#pragma once

#include "engine/base/describe.h"
#include "net/buffer_tool.h"

namespace client {

/// The versions that the client and a server must have in common.
namespace LPCTalk {
inline constexpr int LT_VERSION = 0x1200;    ///< of the commands
inline constexpr int LPC_VERSION = 0x30000;  ///< of the protocol
inline constexpr int VERSION_PACK_RANDOM_HEAD = 32;
}  // namespace LPCTalk

enum class ErrorVersionTag {
    NO_ERROR = 0,
    NOT_ENOUGH_SIZE = -1,
    NOT_ENOUGH_SIZE_TAG_LENGTH = -2,
    NOT_MATCH_CMD_VERSION = -3,
    NOT_MATCH_LPC_VERSION = -4,
};
ENUM_NAMES(ErrorVersionTag, NO_ERROR, NOT_ENOUGH_SIZE, NOT_ENOUGH_SIZE_TAG_LENGTH, NOT_MATCH_CMD_VERSION,
           NOT_MATCH_LPC_VERSION)

/// The version tag, with which either side opens a connection: random bytes, the tag's length, both versions, and
/// random bytes again.
namespace LPCTalkTool {

Bytes ComposePacketVersionTag();
/// Cuts the tag off the front when it is right.
ErrorVersionTag CheckPacketVersionTag(ByteView& message);

}  // namespace LPCTalkTool
}  // namespace client
