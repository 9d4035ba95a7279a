#pragma once

#include <string>
#include <string_view>

#include "engine/base/color.h"
#include "engine/base/log.h"

namespace client {

using namespace engine;

/// A colour for texts with colour tags: `"[done]" % Colorize::Green`.
class Colorize {
 public:
    explicit Colorize(Color color);
    /// A name or "#FFA500", as colour tags know them.
    explicit Colorize(std::string_view color);

    static const Colorize Red, Yellow, Green, Blue, Cyan, Magenta;
    static const Colorize Orange, Olive, Purple, DarkRed, DarkGreen, DarkOrange, Gold;

    friend std::string operator%(std::string_view text, const Colorize& color);

 private:
    std::string prefix;
};

/// Writes a line of that colour to the log: `LogIn(Colorize::Green, "{} rows", count)`.
template <class... Values>
void LogIn(const Colorize& color, fmt::format_string<Values...> text, Values&&... values) {
    if (Log::Listened()) Log::Line(LogLevel::Info, fmt::format(text, std::forward<Values>(values)...) % color);
}

}  // namespace client
