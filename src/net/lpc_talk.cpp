#include "net/lpc_talk.h"

#include <random>

namespace client::LPCTalkTool {
namespace {

constexpr size_t headSize = LPCTalk::VERSION_PACK_RANDOM_HEAD;
constexpr int fieldsSize = 8;

void PutRandom(int count, std::random_device& random, Bytes& to) {
    std::uniform_int_distribution<int> byte(0, 255);
    while (count-- > 0) BufferTool::PutByte(byte(random), to);
}

}  // namespace

Bytes ComposePacketVersionTag() {
    std::random_device random;
    Bytes tag;
    PutRandom(headSize, random, tag);
    const int tail = std::uniform_int_distribution<int>(10, 23)(random);
    BufferTool::PutShortHTN(fieldsSize + tail, tag);
    BufferTool::PutShortHTN(LPCTalk::LT_VERSION, tag);
    BufferTool::PutLongHTN(LPCTalk::LPC_VERSION, tag);
    PutRandom(tail, random, tag);
    return tag;
}

ErrorVersionTag CheckPacketVersionTag(ByteView& message) {
    size_t pos = headSize;
    if (message.size() < headSize + 2) return ErrorVersionTag::NOT_ENOUGH_SIZE;
    const size_t size = headSize + static_cast<uint16_t>(BufferTool::GetShortHTN(message, pos));
    if (message.size() < size || size < headSize + fieldsSize) return ErrorVersionTag::NOT_ENOUGH_SIZE_TAG_LENGTH;
    if (BufferTool::GetShortHTN(message, pos) != LPCTalk::LT_VERSION) return ErrorVersionTag::NOT_MATCH_CMD_VERSION;
    if (BufferTool::GetLongHTN(message, pos) != LPCTalk::LPC_VERSION) return ErrorVersionTag::NOT_MATCH_LPC_VERSION;
    message = message.subspan(size);
    return ErrorVersionTag::NO_ERROR;
}

}  // namespace client::LPCTalkTool
