/*
 * Turns texts and JSON values into whole numbers and flags, and cuts pieces out of texts and byte
 * lists. An empty text or null gives 0 or false, while input that cannot be read as the wanted
 * kind throws. Both slices have EndOf check their places first.
 */
#include "core/value_extensions.h"

#include "engine/base/utf16.h"

namespace client {
namespace {

/// The end as a place in something of that length.
size_t EndOf(int start, int end, size_t length) {
    // With a length of 10, start 2 and end -3 the place is 7, so units 2 to 6 are taken.
    const int64_t count = static_cast<int64_t>(length), place = end < 0 ? end + count : end;
    // A start equal to the end passes and gives an empty slice; a negative start ends here, before
    // its cast to size_t is used.
    if (start < 0 || place < start || place > count) throw std::out_of_range("Slice outside of what there is");
    return static_cast<size_t>(place);
}

}  // namespace

int64_t Extensions::WholeNumber(std::string_view text) {
    if (text.empty()) return 0;
    if (const auto number = ToWhole(text)) return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no whole number");
}

int64_t Extensions::WholeNumber(const boost::json::value& json) {
    int64_t number = 0;
    if (!json.is_null() && !ReadWhole(json, number)) throw std::invalid_argument("a JSON value is no whole number");
    return number;
}

bool Extensions::ToBool(const boost::json::value& json) {
    bool flag = false;
    if (!json.is_null() && !ReadFlag(json, flag)) throw std::invalid_argument("a JSON value is no flag");
    return flag;
}

std::string Extensions::Slice(std::string_view text, int start, int end) {
    return Utf16Slice(text, static_cast<size_t>(start), EndOf(start, end, Utf16Length(text)));
}

std::vector<uint8_t> Extensions::Slice(std::span<const uint8_t> bytes, int start, int end) {
    const auto stop = EndOf(start, end, bytes.size());
    return {bytes.begin() + start, bytes.begin() + static_cast<std::ptrdiff_t>(stop)};
}

}  // namespace client
