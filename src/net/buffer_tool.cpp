/*
 * Writes values to the end of a byte vector and reads them back from a position that moves along.
 * The wider numbers are built from PutByte, with HTN for the high byte first. Reads of fixed size
 * go through Take, which checks the length, while texts are searched for their zero byte.
 */
#include "net/buffer_tool.h"

#include <fmt/format.h>

#include <cstring>

#include "engine/base/utf16.h"

namespace client::BufferTool {
namespace {

/// How many bytes at the start are plain ASCII without zeros.
size_t PlainStart(std::string_view bytes) {
    constexpr uint64_t ones = 0x0101010101010101, highBits = ones << 7;
    size_t size = 0;
    for (uint64_t eight = 0; size + 8 <= bytes.size(); size += 8) {
        std::memcpy(&eight, bytes.data() + size, 8);
        // A byte of 0x80 or more has its high bit set already, and a zero byte gets it by the
        // subtraction, as 0x00 - 0x01 gives 0xFF. Bytes from 0x01 to 0x7F set neither, so the loop
        // stops only at a block that holds the end, and the byte loop below finds the exact place.
        if ((eight | (eight - ones)) & highBits) break;
    }
    while (size < bytes.size() && static_cast<uint8_t>(bytes[size] - 1) < 0x7F) ++size;
    return size;
}

}  // namespace

void PutByte(int value, Bytes& to) {
    to.push_back(static_cast<uint8_t>(value));
}

// PutByte keeps the low 8 bits, so 0x1234 becomes 12 34.
void PutShortHTN(int value, Bytes& to) {
    PutByte(value >> 8, to);
    PutByte(value, to);
}

void PutLongHTN(int32_t value, Bytes& to) {
    PutShortHTN(value >> 16, to);
    PutShortHTN(value, to);
}

void PutString(std::string_view text, Bytes& to) {
    text = text.substr(0, text.find('\0'));
    to.insert(to.end(), text.begin(), text.end());
    to.push_back(0);
}

void ThrowTooShort() {
    throw DecodeError("the bytes end in the middle of a value");
}

// The result is a view into the given bytes and must not outlive them. When no zero byte follows,
// pos stays where it was.
std::string_view GetRawString(ByteView from, size_t& pos) {
    const std::string_view rest(reinterpret_cast<const char*>(from.data()) + pos, from.size() - pos);
    const std::string_view text = rest.substr(0, rest.find('\0'));
    if (text.size() == rest.size()) throw DecodeError("a text has no end");
    pos += text.size() + 1;
    return text;
}

void GetString(ByteView from, size_t& pos, std::string& text) {
    const std::string_view rest(reinterpret_cast<const char*>(from.data()) + pos, from.size() - pos);
    const size_t plain = PlainStart(rest);
    // Plain ASCII up to its zero byte is copied without decoding. Otherwise pos has not moved yet,
    // so GetRawString starts again at the same text.
    if (plain < rest.size() && rest[plain] == '\0') {
        text.assign(rest.data(), plain);
        pos += plain + 1;
    } else {
        DecodeUTF8ToStr(GetRawString(from, pos), text);
    }
}

void DecodeUTF8ToStr(std::string_view bytes, std::string& text) {
    text.clear();
    while (!bytes.empty()) engine::AppendCharacter(text, engine::TakeCharacter(bytes));
}

void PutShort(int value, Bytes& to) {
    PutByte(value, to);
    PutByte(value >> 8, to);
}

void PutLong(int32_t value, Bytes& to) {
    PutShort(value, to);
    PutShort(value >> 16, to);
}

int16_t GetShort(ByteView from, size_t& pos) {
    const uint8_t* at = Take(from, pos, 2);
    return static_cast<int16_t>(at[1] << 8 | at[0]);
}

int32_t GetLong(ByteView from, size_t& pos) {
    const uint8_t* at = Take(from, pos, 4);
    // The top byte is widened first, as shifting 0x80 by 24 would not fit an int. The bytes 01 00
    // 00 80 give 0x80000001, which is -2147483647.
    return static_cast<int32_t>(uint32_t{at[3]} << 24 | at[2] << 16 | at[1] << 8 | at[0]);
}

void PutBuffer(ByteView data, Bytes& to) {
    to.insert(to.end(), data.begin(), data.end());
}

ByteView GetBuffer(ByteView from, size_t& pos, size_t size) {
    return {Take(from, pos, size), size};
}

// Here pos is a copy, so the caller's position does not move.
size_t GetStringLength(ByteView from, size_t pos) {
    return GetRawString(from, pos).size();
}

void BufferDataMoveToFront(Bytes& buffer, size_t pos, size_t size) {
    const ByteView data = GetBuffer(buffer, pos, size);
    // The two ranges may overlap, which memcpy does not allow. The vector keeps its size, with old
    // bytes behind the moved ones.
    std::memmove(buffer.data(), data.data(), size);
}

std::string BufferToHexString(ByteView bytes, bool hasVersionTag) {
    std::string text;
    for (size_t i = 0; i < bytes.size(); ++i) {
        // The bars stand before the length (32), LT_VERSION (34), LPC_VERSION (36) and the random
        // tail (40).
        const bool startsField = hasVersionTag && (i == 32 || i == 34 || i == 36 || i == 40);
        if (i > 0) text += startsField ? " | " : " ";
        text += fmt::format("{:02X}", bytes[i]);
    }
    return text;
}

}  // namespace client::BufferTool
