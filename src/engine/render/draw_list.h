#pragma once

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/color.h"
#include "engine/base/describe.h"
#include "engine/base/rectangle.h"
#include "engine/render/card.h"

namespace engine {

class Material;
class Texture;
struct Sprite;
struct TexturePage;
struct TexturePlace;

/// The colours of a rectangle's corners; a single colour stands for all four.
struct CornerColors {
    Color lowerLeft, upperLeft, upperRight, lowerRight;

    CornerColors(Color all) : lowerLeft(all), upperLeft(all), upperRight(all), lowerRight(all) {}
    CornerColors(Color lowerLeft, Color upperLeft, Color upperRight, Color lowerRight)
        : lowerLeft(lowerLeft), upperLeft(upperLeft), upperRight(upperRight), lowerRight(lowerRight) {}
    static CornerColors Upright(Color top, Color bottom) { return {bottom, top, top, bottom}; }
    static CornerColors Sideways(Color left, Color right) { return {left, left, right, right}; }
};

enum class FillMethod { Horizontal, Vertical, Radial };
ENUM_NAMES(FillMethod, Horizontal, Vertical, Radial)
enum class Side { Bottom, Right, Top, Left };
ENUM_NAMES(Side, Bottom, Right, Top, Left)

/// How much of an image shows, as in gauges and countdown rings.
struct ImageFill {
    FillMethod method = FillMethod::Horizontal;
    Side origin = Side::Left;
    float amount = 1;
    bool clockwise = true;  ///< for Radial
};

/// One corner of a widget's own mesh, in the widget's space.
struct MeshVertex {
    glm::vec2 position;
    glm::vec2 uv;  ///< in the texture, (0, 0) being its lower left corner
    Color32 color;
};

/// What the graphics card gets of a corner.
struct DrawVertex {
    enum Source : int32_t { Solid, Picture, Glyph };

    glm::vec2 position;  // in pixels of the canvas
    glm::vec2 uv;
    Color32 color;
    int16_t clip[4];  // left, bottom, right, top, in whole pixels
    Source source;
};

/// Triangles that one draw call paints.
struct DrawBatch {
    std::shared_ptr<const TexturePage> page;  // none while there are only plain colours and glyphs
    std::shared_ptr<const Material> material;
    Rectangle area;     // of the shape that wears the material, in pixels
    Rectangle picture;  // of the texture on its page, for materials that look beyond the shape
    uint32_t firstIndex = 0, indexCount = 0;
};

/// What a canvas shows, as triangles from back to front. Pictures, glyphs and plain colours share one vertex format and
/// one shader, so that a panel is usually one draw call. A canvas fills its list when something changed, and keeps it
/// until then:
///
///     list.Begin(pixelsPerUnit);
///     list.SetSpace(localToCanvas);                      // for every widget, from back to front
///     list.Picture(*sprite, {0, 0, 64, 64}, Color::white);
class DrawList {
 public:
    /// Upright rectangles land on whole pixels, unless the canvas stands in the world.
    void Begin(float pixelsPerUnit = 1, bool wholePixels = true);

    /// The space of what follows, relative to the canvas, whose lower left corner is (0, 0). Clips stay as they are.
    void SetSpace(const glm::mat4& toCanvas);
    /// An empty list for things in the same space.
    DrawList Beside() const;
    /// Multiplied into the alpha of what follows.
    void SetAlpha(float alpha) { this->alpha = alpha; }
    float Alpha() const { return alpha; }
    /// How the following shapes are painted; null for the ordinary way. Shaders with a shape of their own, as a hole
    /// has, count from the corner of `area`.
    void SetMaterial(std::shared_ptr<const Material> material, const Rectangle& area = {});

    /// Only what lies in this and all clips around it shows, until PopClip.
    void PushClip(const Rectangle& area);
    void PopClip();

    void Fill(const Rectangle& area, const CornerColors& colors);
    void Picture(const Sprite& sprite, const Rectangle& area, const CornerColors& colors);
    /// Corners keep their size, edges stretch one way, the middle both. In an area smaller than its borders they
    /// shrink.
    void NineSlice(const Sprite& sprite, const Rectangle& area, const CornerColors& colors, float borderScale = 1,
                   bool withMiddle = true);
    /// Repeats the sprite from the lower left corner on; those at the far edges are cut.
    void Tiled(const Sprite& sprite, const Rectangle& area, const CornerColors& colors, float tileScale = 1);
    void Filled(const Sprite& sprite, const Rectangle& area, const ImageFill& fill, const CornerColors& colors);
    /// A glyph at the place of `source` in the sheet of glyphs, from (0, 0) to (1, 1). It is never stretched by
    /// rounding.
    void Glyph(const Rectangle& area, const Rectangle& source, const CornerColors& colors);
    /// A widget's own mesh; without a texture in its plain colours.
    void Triangles(const std::shared_ptr<const Texture>& texture, std::span<const MeshVertex> corners,
                   std::span<const uint16_t> indices);

    std::span<const DrawVertex> Vertices() const { return vertices; }
    std::span<const uint32_t> Indices() const { return indices; }
    std::span<const DrawBatch> Batches() const { return batches; }
    float PixelsPerUnit() const { return pixelsPerUnit; }
    /// The smallest rectangle around all that it shows, in the canvas's units.
    Rectangle Area() const;
    /// Another number each time the list was begun, in the whole program.
    uint64_t Revision() const { return revision; }
    /// Pictures or glyphs moved to other places on the graphics card since: the canvas must fill the list anew.
    bool IsStale() const;

    mutable Card card;

 private:
    struct Clip {
        int16_t left = INT16_MIN, bottom = INT16_MIN, right = INT16_MAX, top = INT16_MAX;
    };
    /// A rectangle in pixels: its lower left corner and its edges, which a rotation may have turned.
    struct Frame {
        glm::vec2 corner, right, up;
        glm::vec2 At(float s, float t) const { return corner + right * s + up * t; }
        Rectangle Box() const;
    };
    /// Where an edge of a frame is cut, from 0 to 1, and what place of the texture belongs there.
    struct Cut {
        float at, source;
    };

    Frame Place(const Rectangle& area) const;
    const TexturePlace& Use(const std::shared_ptr<const Texture>& texture);
    /// Gets ready for a shape; false when nothing of it shows.
    bool Start(const Rectangle& box, DrawVertex::Source source, const TexturePlace* place = nullptr);
    uint32_t Corner(glm::vec2 position, glm::vec2 uv, Color color);
    void Triangle(uint32_t a, uint32_t b, uint32_t c);
    void Grid(const Frame& frame, std::span<const Cut> columns, std::span<const Cut> rows, const CornerColors& colors,
              bool withMiddle = true);
    void Ring(const Frame& frame, const ImageFill& fill, glm::vec2 lower, glm::vec2 upper, const CornerColors& colors);
    std::array<Cut, 4> BorderCuts(glm::vec2 border, float spriteLength, glm::vec2 source, float length,
                                  float scale) const;
    /// The nearest fraction that ends on a whole pixel.
    float Snapped(float fraction, float length) const;

    std::vector<DrawVertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<DrawBatch> batches;
    std::vector<std::shared_ptr<const Texture>> textures;  // kept as long as the triangles show them
    std::vector<Clip> clips;
    glm::vec2 lowest{0, 0}, highest{0, 0};          // of all corners
    glm::vec2 origin{0, 0}, right{1, 0}, up{0, 1};  // of the space, in pixels
    float pixelsPerUnit = 1, alpha = 1;
    bool wholePixels = true;
    DrawVertex::Source source = DrawVertex::Solid;
    uint64_t revision = 0;
    int pagesRevision = 0;
};

}  // namespace engine
