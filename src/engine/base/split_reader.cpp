/*
 * Cuts text at a separator and gives its parts by position.
 */
#include "engine/base/split_reader.h"

namespace engine {

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    while (true) {
        const auto end = text.find(separator);
        // Without a further separator `end` is npos and substr takes the whole rest; "a,,b" gives
        // "a", "" and "b".
        parts.emplace_back(text.substr(0, end));
        if (end == std::string_view::npos) return parts;
        text.remove_prefix(end + 1);
    }
}

const std::string& SplitReader::Text(size_t index) const {
    static const std::string none;
    return index < parts.size() ? parts[index] : none;
}

}  // namespace engine
