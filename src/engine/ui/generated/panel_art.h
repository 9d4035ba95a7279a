#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/color.h"

namespace engine {

struct Sprite;

/// What generated panels are made of: the pictures in the catalog's folder Panel, and colours by their meaning.
class PanelArt {
 public:
    using Picture = std::shared_ptr<const Sprite>;

    /// Null where the catalog has no such picture: a plain rectangle then stands in its place.
    static Picture Of(const std::string& name);
    /// Stands for a picture that is not there yet, in one of six colourings.
    static Picture Egg(int coloring);
    /// The colouring that belongs to a field's name.
    static int ColoringOf(std::string_view name);

    static constexpr Color ink = Color::Hex(0x1F2937), soft = Color::Hex(0x5A5F6E), accent = Color::Hex(0x2563EB);
    static constexpr Color card = Color::Hex(0xFFFDF7), well = Color::Hex(0xFFF5E0), line = Color::Hex(0xF2E4C6);
    static constexpr Color edge = Color::Hex(0xE2CC9C), bar = Color::Hex(0xD3BB8A), hint = Color::Hex(0x8C8371);
    static constexpr Color chosen = Color::Hex(0xDDEBFF), good = Color::Hex(0x2E9E6B);
    static constexpr Color sky = Color::Hex(0x8CCBFB), horizon = Color::Hex(0xFFF6DF);
};

}  // namespace engine
