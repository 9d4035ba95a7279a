#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace client {

using Bytes = std::vector<uint8_t>;
using ByteView = std::span<const uint8_t>;

/// The bytes end, or hold something else than was expected.
class DecodeError : public std::runtime_error {
 public:
    using std::runtime_error::runtime_error;
};

/// Values as they travel: numbers with their high byte first, texts in UTF-8 with a zero byte at the end. The Get
/// functions move `pos` behind the value and throw a DecodeError instead of reading past the end.
namespace BufferTool {

void PutByte(int value, Bytes& to);
void PutShortHTN(int value, Bytes& to);
void PutLongHTN(int32_t value, Bytes& to);
/// A zero byte inside the text would end it early, so the text ends there.
void PutString(std::string_view text, Bytes& to);

[[noreturn]] void ThrowTooShort();

inline const uint8_t* Take(ByteView from, size_t& pos, size_t size) {
    if (from.size() - pos < size) ThrowTooShort();
    pos += size;
    return from.data() + pos - size;
}
inline uint8_t GetByte(ByteView from, size_t& pos) {
    return *Take(from, pos, 1);
}
inline int16_t GetShortHTN(ByteView from, size_t& pos) {
    const uint8_t* at = Take(from, pos, 2);
    return static_cast<int16_t>(at[0] << 8 | at[1]);
}
inline int32_t GetLongHTN(ByteView from, size_t& pos) {
    const uint8_t* at = Take(from, pos, 4);
    return static_cast<int32_t>(uint32_t{at[0]} << 24 | at[1] << 16 | at[2] << 8 | at[3]);
}
void GetString(ByteView from, size_t& pos, std::string& text);
/// The text as it came, which may be malformed.
std::string_view GetRawString(ByteView from, size_t& pos);

/// Replaces whatever is not UTF-8 by U+FFFD.
void DecodeUTF8ToStr(std::string_view bytes, std::string& text);

// For bytes that stay on the device: numbers with their low byte first, and blocks.
void PutShort(int value, Bytes& to);
void PutLong(int32_t value, Bytes& to);
int16_t GetShort(ByteView from, size_t& pos);
int32_t GetLong(ByteView from, size_t& pos);
void PutBuffer(ByteView data, Bytes& to);
ByteView GetBuffer(ByteView from, size_t& pos, size_t size);
/// Up to the next zero byte.
size_t GetStringLength(ByteView from, size_t pos);
void BufferDataMoveToFront(Bytes& buffer, size_t pos, size_t size);

/// "00 1F A0", to look at. For a message that begins with a version tag, bars part the tag's fields.
std::string BufferToHexString(ByteView bytes, bool hasVersionTag = false);

}  // namespace BufferTool
}  // namespace client
