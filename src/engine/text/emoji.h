#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

struct Sprite;

/// Characters that are small coloured pictures, drawn by the font "Noto Color Emoji". Where it is not installed they
/// show as empty boxes.
struct Emoji {
    /// Takes one off the text, with all that joins it to a single picture, such as the colour of a skin. Empty when the
    /// text does not begin with one.
    static std::string Take(std::string_view& text);
    /// Null for what is none.
    static std::shared_ptr<const Sprite> Picture(const std::string& emoji);
};

}  // namespace engine
