#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/format.h"

namespace engine {

/// The parts of a text between separators, empty ones too. An empty text has one empty part.
std::vector<std::string> Split(std::string_view text, char separator);

/// A text of values between separators, read by position.
class SplitReader {
 public:
    SplitReader(std::string_view text, char separator) : parts(engine::Split(text, separator)) {}

    size_t Size() const { return parts.size(); }
    /// Empty past the end.
    const std::string& Text(size_t index) const;
    /// `otherwise` for a part that is missing or no such number.
    template <class T = int>
    T Number(size_t index, T otherwise = 0) const {
        return ToNumber<T>(Text(index)).value_or(otherwise);
    }
    const std::vector<std::string>& Parts() const { return parts; }

 private:
    std::vector<std::string> parts;
};

}  // namespace engine
