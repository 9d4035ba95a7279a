#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/rectangle.h"
#include "engine/render/card.h"

namespace engine {

class Texture;
struct TexturePlace;

/// One picture on the graphics card. Small textures share one, so that a panel needs a single draw call.
struct TexturePage {
    int width = 0, height = 0;
    bool isShared = false;
    std::vector<std::weak_ptr<TexturePlace>> changes;  ///< what the renderer has yet to copy to the card
    Card card;
};

/// Where a texture lies.
struct TexturePlace {
    std::shared_ptr<TexturePage> page;
    int x = 0, y = 0, width = 0, height = 0;
    const Texture* texture = nullptr;

    /// Point of the page, from (0, 0) to (1, 1), that belongs to such a point of the texture.
    glm::vec2 Uv(glm::vec2 point) const {
        return {(x + point.x * width) / page->width, (y + point.y * height) / page->height};
    }
    Rectangle Area() const { return Rectangle::Between(Uv({0, 0}), Uv({1, 1})); }
};

/// Packs textures onto pages as they are first drawn.
class TexturePages {
 public:
    static constexpr int pageSize = 2048;
    static constexpr int largestShared = 1022;  ///< a texture wider or higher gets a page to itself
    static constexpr int edge = 1;              ///< room around each for its outermost pixels once more

    static const TexturePlace& PlaceOf(const Texture& texture);
    static void Changed(const Texture& texture);
    /// Whether it has a place, or its pixels are there; begins to decode them.
    static bool IsReady(const Texture& texture);

    /// Gives up pages that nobody uses. Of many it also empties one that is mostly unused: what is left on it is packed
    /// anew, and decoded once more. Every draw list is stale then, so call it between two frames.
    static void Tidy();
    /// Grows when places have changed.
    static int Revision();
    /// Grows with every texture that is placed or gets new pixels.
    static int Changes();
    static int SharedPages();
};

}  // namespace engine
