#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

namespace client {

/// Sets of flags as the server writes them: hexadecimal digits, the first flag being the highest bit of the first one.
struct IntTool {
    /// One "0" or "1" for each flag: "a1" gives "10100001". Raises for what is not hexadecimal.
    static std::string ParsingStringFlag(std::string_view input);
    /// Packs the positions of flags in a word of `max` bits, 32 at most.
    static std::string CombineInOne(const std::vector<int>& array, int max);
    /// The positions of the flags in a word of 16 bits.
    static std::vector<int> Base16Separted(std::string_view input);
    /// "1,,x,4" gives 1, 0, 0, 4.
    static std::vector<int> ParsingToIntArr(std::string_view input);
};

/// The sum of two amounts, as far as a number reaches.
constexpr int AddUp(int a, int b) {
    constexpr int64_t least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
    return int(std::clamp(int64_t(a) + b, least, most));
}

struct CustomizeBase64 {
    /// A text of at most 12 symbols for an item that the client adds by its id: the id's bits, then chance.
    static std::string EncodeCBase64(std::string_view str);
};

}  // namespace client
