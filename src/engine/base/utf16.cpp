/*
 * Decodes and encodes UTF-8 one character at a time and measures it in UTF-16 units. TakeCharacter
 * does the decoding: it shortens the caller's view by what it read, and the functions that
 * collect, count or slice call it in a loop. Malformed input cannot hang those loops, because each
 * call removes at least one byte.
 */
#include "engine/base/utf16.h"

namespace engine {
namespace {

constexpr char32_t unknown = 0xFFFD;

size_t Units(char32_t character) {
    return character >= 0x10000 ? 2 : 1;
}

}  // namespace

char32_t TakeCharacter(std::string_view& text) {
    const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char first = byte(0);
    size_t length = 1;
    char32_t character = first, least = 0;
    if (first >= 0xF0 && first < 0xF5) {
        // `least` is the smallest value that needs this many bytes. A longer form than necessary
        // is refused by it: C0 80 decodes to 0, which is below 0x80.
        length = 4, character = first & 7u, least = 0x10000;
    } else if (first >= 0xE0) {
        length = 3, character = first & 15u, least = 0x800;
    } else if (first >= 0xC0) {
        length = 2, character = first & 31u, least = 0x80;
    }
    bool isWhole = (first < 0x80 || first >= 0xC0) && first < 0xF5 && length <= text.size();
    for (size_t i = 1; isWhole && i < length; ++i) {
        isWhole = (byte(i) & 0xC0) == 0x80;
        character = character << 6 | (byte(i) & 63u);
    }
    const bool isSurrogate = character >= 0xD800 && character < 0xE000;
    // A failure takes off one byte only, so decoding resumes at the very next one: E2 82 41 gives
    // U+FFFD, U+FFFD, "A".
    if (!isWhole || character < least || isSurrogate || character > 0x10FFFF) length = 1, character = unknown;
    text.remove_prefix(length);
    return character;
}

void AppendCharacter(std::string& text, char32_t character) {
    const auto tail = [&](int shift) { text += static_cast<char>(0x80 | (character >> shift & 63)); };
    if (character < 0x80) {
        text += static_cast<char>(character);
    } else if (character < 0x800) {
        text += static_cast<char>(0xC0 | character >> 6);
        tail(0);
    } else if (character < 0x10000) {
        text += static_cast<char>(0xE0 | character >> 12);
        tail(6);
        tail(0);
    } else {
        text += static_cast<char>(0xF0 | character >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

std::u32string Characters(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += TakeCharacter(text);
    return characters;
}

size_t Utf16Length(std::string_view text) {
    size_t length = 0;
    while (!text.empty()) length += Units(TakeCharacter(text));
    return length;
}

std::string Utf16Slice(std::string_view text, size_t start, size_t end) {
    std::string slice;
    for (size_t place = 0; !text.empty() && place < end;) {
        const auto before = text;
        const size_t units = Units(TakeCharacter(text));
        // Copies the original bytes, so malformed ones stay as they were. With units 1, 2, 1, a
        // slice from 2 skips the middle character, which begins at 1, and a slice up to 2 takes it
        // whole.
        if (place >= start) slice += before.substr(0, before.size() - text.size());
        place += units;
    }
    return slice;
}

}  // namespace engine
