#pragma once

#include <memory>
#include <string_view>

#include "engine/base/color.h"

namespace engine {

struct Sprite;

/// The small pictures of generated panels, drawn by the program itself.
class PanelArt {
 public:
    using Picture = std::shared_ptr<const Sprite>;

    /// A filled rectangle with round corners, and the line around it. Radius 6, 12 or 16.
    static Picture Round(int radius);
    static Picture Ring(int radius);
    static Picture Disc();
    static Picture Shadow();
    static Picture BackArrow();
    static Picture Chevron();
    static Picture Plus();
    /// Stands for a picture that is not there yet, in one of six colourings.
    static Picture Landscape(int coloring);
    /// The colouring that belongs to a field's name.
    static int ColoringOf(std::string_view name);

    static constexpr Color ink = Color::Hex(0x1F2937), soft = Color::Hex(0x5B677A), accent = Color::Hex(0x2563EB);
    static constexpr Color accentLip = Color::Hex(0x1A46B0), edge = Color::Hex(0xC7D3E3), line = Color::Hex(0xE6ECF4);
    static constexpr Color well = Color::Hex(0xF3F6FB), good = Color::Hex(0x2E9E6B), hint = Color::Hex(0x8A96A8);
    static constexpr Color bar = Color::Hex(0xB4C0D1), chosen = Color::Hex(0xE3ECFD), disabled = Color::Hex(0xE4EBF4);
};

}  // namespace engine
