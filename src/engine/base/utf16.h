#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Texts are UTF-8; lengths and places that players or servers see count UTF-16 units, as these functions do.
/// A byte that belongs to no character stands for one character, U+FFFD.

/// Takes the first character off the text, which must not be empty.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);
std::u32string Characters(std::string_view text);

size_t Utf16Length(std::string_view text);
/// From one unit up to but not including another. Half a character is never cut off: it goes with its first unit.
std::string Utf16Slice(std::string_view text, size_t start, size_t end = SIZE_MAX);

}  // namespace engine
