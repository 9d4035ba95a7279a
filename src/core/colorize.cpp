/*
 * Wraps text in colour tags for rich text. A Colorize builds its opening tag once, and operator%
 * sets it before the text and the closing tag after it.
 */
#include "core/colorize.h"

#include <fmt/format.h>

namespace client {

Colorize::Colorize(Color color) {
    const Color32 bytes(color);
    // Alpha is left out. Yellow, with 1, 0.92156863 and 0.015686275, becomes 255, 235 and 4, thus
    // <color=#FFEB04>.
    prefix = fmt::format("<color=#{:02X}{:02X}{:02X}>", bytes.r, bytes.g, bytes.b);
}

// The text goes into the tag unchecked, so a hex colour must bring its own "#".
Colorize::Colorize(std::string_view color) : prefix(fmt::format("<color={}>", color)) {}

std::string operator%(std::string_view text, const Colorize& color) {
    return fmt::format("{}{}</color>", color.prefix, text);
}

const Colorize Colorize::Red(Color{1, 0, 0});
const Colorize Colorize::Yellow(Color{1, 0.92156863f, 0.015686275f});
const Colorize Colorize::Green(Color{0, 1, 0});
const Colorize Colorize::Blue(Color{0, 0, 1});
const Colorize Colorize::Cyan(Color{0, 1, 1});
const Colorize Colorize::Magenta(Color{1, 0, 1});
const Colorize Colorize::Orange("#FFA500");
const Colorize Colorize::Olive("#808000");
const Colorize Colorize::Purple("#800080");
const Colorize Colorize::DarkRed("#8B0000");
const Colorize Colorize::DarkGreen("#006400");
const Colorize Colorize::DarkOrange("#FF8C00");
const Colorize Colorize::Gold("#FFD700");

}  // namespace client
