#pragma once

#include <string>
#include <string_view>

#include "engine/base/color.h"

namespace client {

using namespace engine;

/// Wraps log lines in a colour tag: `"[done]" % Colorize::Green`.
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

}  // namespace client
