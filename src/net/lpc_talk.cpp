/*
 * Composes the version tag and checks one that came in. Both functions go through the fields in
 * the same order, so a change to one needs the same change in the other.
 */
#include "net/lpc_talk.h"

#include "engine/base/random.h"

namespace client::LPCTalkTool {
namespace {

constexpr size_t headSize = LPCTalk::VERSION_PACK_RANDOM_HEAD;
// Length 2, LT_VERSION 2 and LPC_VERSION 4 bytes.
constexpr int fieldsSize = 8;

void PutRandom(int count, Bytes& to) {
    while (count-- > 0) BufferTool::PutByte(engine::Random::Range(0, 256), to);
}

}  // namespace

Bytes ComposePacketVersionTag() {
    Bytes tag;
    PutRandom(headSize, tag);
    const int tail = engine::Random::Range(10, 24);
    // The length counts itself but not the head: a tail of 10 gives 18, and a tag of 50 bytes.
    BufferTool::PutShortHTN(fieldsSize + tail, tag);
    BufferTool::PutShortHTN(LPCTalk::LT_VERSION, tag);
    BufferTool::PutLongHTN(LPCTalk::LPC_VERSION, tag);
    PutRandom(tail, tag);
    return tag;
}

ErrorVersionTag CheckPacketVersionTag(ByteView& message) {
    size_t pos = headSize;
    if (message.size() < headSize + 2) return ErrorVersionTag::NOT_ENOUGH_SIZE;
    // Without the cast, a length from 0x8000 up would turn negative.
    const size_t size = headSize + static_cast<uint16_t>(BufferTool::GetShortHTN(message, pos));
    if (message.size() < size || size < headSize + fieldsSize) return ErrorVersionTag::NOT_ENOUGH_SIZE_TAG_LENGTH;
    if (BufferTool::GetShortHTN(message, pos) != LPCTalk::LT_VERSION) return ErrorVersionTag::NOT_MATCH_CMD_VERSION;
    if (BufferTool::GetLongHTN(message, pos) != LPCTalk::LPC_VERSION) return ErrorVersionTag::NOT_MATCH_LPC_VERSION;
    message = message.subspan(size);
    return ErrorVersionTag::NO_ERROR;
}

}  // namespace client::LPCTalkTool
