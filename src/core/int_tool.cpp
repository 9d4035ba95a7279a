/*
 * Converts between texts and numbers: hexadecimal flag words, comma-separated lists and symbols
 * for ids. FromHex does the strict reading for both flag parsers, so bad digits raise there, while
 * ParsingToIntArr turns bad numbers into 0. Base16Separted reads back what CombineInOne wrote when
 * max is 16.
 */
#include "core/int_tool.h"

#include <charconv>
#include <stdexcept>

#include <fmt/format.h>

#include "core/string_tool.h"
#include "engine/base/random.h"

namespace client {

namespace {

constexpr int maxbits = 16;

uint32_t FromHex(std::string_view digits) {
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    if (error != std::errc() || end != digits.data() + digits.size())
        throw std::invalid_argument("not hexadecimal: " + std::string(digits));
    return value;
}

}  // namespace

std::string IntTool::ParsingStringFlag(std::string_view input) {
    std::string flags;
    for (const char digit : input) flags += fmt::format("{:04b}", FromHex({&digit, 1}));
    return flags;
}

std::string IntTool::CombineInOne(const std::vector<int>& array, int max) {
    uint32_t word = 0;
    for (const int position : array) {
        if (position < 0 || position >= max || max > 32) throw std::out_of_range("CombineInOne");
        // Position 0 is the highest bit: with max 16, positions 0 and 3 set 0x8000 and 0x1000,
        // which prints as 9000.
        word |= 1u << (max - 1 - position);
    }
    return fmt::format("{:0{}x}", word, maxbits / 4);
}

std::vector<int> IntTool::Base16Separted(std::string_view input) {
    std::vector<int> positions;
    const uint32_t word = input.empty() ? 0 : FromHex(input);
    for (int bit = 31; bit >= 0; --bit)
        if (word >> bit & 1) positions.push_back(maxbits - 1 - bit);
    return positions;
}

std::vector<int> IntTool::ParsingToIntArr(std::string_view input) {
    std::vector<int> numbers;
    if (IsInvalid(input)) return numbers;
    // With <= a trailing comma still yields its empty last entry: "1," gives 1 and 0.
    for (size_t start = 0; start <= input.size();) {
        const size_t end = std::min(input.find(',', start), input.size());
        numbers.push_back(ToNumber<int>(input.substr(start, end - start)).value_or(0));
        start = end + 1;
    }
    return numbers;
}

std::string CustomizeBase64::EncodeCBase64(std::string_view str) {
    constexpr std::string_view base64Map = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz-_";
    constexpr size_t maxLength = 12, readNum = 6, randomBits = 36;
    std::string bits;
    for (const char byte : str) bits += fmt::format("{:08b}", static_cast<uint8_t>(byte));
    // An id of 4 bytes has 32 bits; 36 random ones make 68, padded to 72, which fill 12 symbols.
    // From 9 bytes on, the id alone fills them.
    const size_t idBits = bits.size();
    while (bits.size() < idBits + randomBits || bits.size() % readNum != 0) bits += Random::Range(0, 2) ? '1' : '0';

    std::string guid;
    for (size_t i = 0; i < bits.size() && guid.size() < maxLength; i += readNum)
        guid += base64Map[std::stoul(bits.substr(i, readNum), nullptr, 2)];
    return guid;
}

}  // namespace client
