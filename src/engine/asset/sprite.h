#pragma once

#include <memory>
#include <string>

#include "engine/asset/texture.h"
#include "engine/base/rectangle.h"

namespace engine {

/// Widths of the edges that keep their size when a sprite is stretched.
struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
    RECORD(Border, left, bottom, right, top)

    friend bool operator==(const Border&, const Border&) = default;
};

/// A part of a texture that images show.
struct Sprite {
    std::string name;
    std::shared_ptr<const Texture> texture;
    Rectangle rectangle;        ///< in pixels of the texture
    Border border;              ///< in pixels; without one the whole sprite stretches
    glm::vec2 pivot{0.5, 0.5};  ///< as a fraction of the rectangle

    /// The whole texture under its own name.
    static std::shared_ptr<const Sprite> Of(std::shared_ptr<const Texture> texture);

    bool HasBorder() const { return border != Border(); }
    /// Its corners in the texture, from (0, 0) to (1, 1).
    glm::vec2 LowerLeft() const;
    glm::vec2 UpperRight() const;
    /// The sprite's pixel at that place, counted from its own corner; transparent outside.
    Color32 Pixel(int x, int y) const;
};

template <>
inline constexpr std::string_view assetKind<Sprite> = "Sprite";

}  // namespace engine
