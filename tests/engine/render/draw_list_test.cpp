/*
 * Checks the geometry that a DrawList produces by reading back its vertices, indices and batches,
 * so no screen is needed. Begin starts the list afresh and sets the scale from units to pixels,
 * which lets a test run several cases on one list. Expected numbers are therefore in pixels, after
 * scaling and rounding.
 */
#include "engine/render/draw_list.h"

#include <gmock/gmock.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/asset/sprite.h"
#include "engine/render/texture_pages.h"

namespace engine {
namespace {

// Only the size matters to these tests, so the pixels are left at their default.
std::shared_ptr<Texture> Plain(int width, int height) {
    return std::make_shared<Texture>("plain", width, height, std::vector<Color32>(size_t(width) * size_t(height)));
}

/// The x (axis 0) or y (axis 1) of all corners, without repeats.
std::set<float> Edges(const DrawList& list, int axis) {
    // The set also sorts, so expectations can be written from the lowest edge to the highest.
    std::set<float> result;
    for (const auto& corner : list.Vertices()) result.insert(corner.position[axis]);
    return result;
}

using testing::ElementsAre;

TEST(DrawList, UprightRectanglesLandOnWholePixelsAndMeet) {
    DrawList list;
    list.Begin(1.5f);
    // Edges are rounded, not widths: 10.1 * 1.5 = 15.15 becomes 15, and the right edge at 30.4 *
    // 1.5 = 45.6 becomes 46. The next rectangle starts from the same 30.4, so the two meet without
    // a gap.
    list.Fill({10.1f, 0, 20.3f, 0.2f}, Color::white);
    list.Fill({30.4f, 0, 10, 0.2f}, Color::white);
    EXPECT_THAT(Edges(list, 0), ElementsAre(15, 46, 61));
    // The height of 0.2 * 1.5 = 0.3 would round to nothing and is kept at one pixel.
    EXPECT_THAT(Edges(list, 1), ElementsAre(0, 1)) << "a hairline stays visible";

    list.Begin(1.5f);
    list.SetSpace(glm::rotate(glm::mat4(1), glm::radians(30.f), {0, 0, 1}));
    list.Fill({0, 0, 10, 10}, Color::white);
    // A turned rectangle must not be rounded: the corner stays at about 12.99 and does not snap to
    // 13.
    EXPECT_FLOAT_EQ(list.Vertices()[1].position.x, 15 * std::cos(glm::radians(30.f)));
}

TEST(DrawList, NineSliceShrinksBordersThatDoNotFit) {
    Sprite sprite{"frame", Plain(30, 30), {0, 0, 30, 30}, {10, 10, 10, 10}};
    DrawList list;
    list.Begin();
    // Two borders of 10 do not fit into a height of 12, so they share it as 6 and 6, while the
    // width has room for both.
    list.NineSlice(sprite, {0, 0, 100, 12}, Color::white);
    EXPECT_THAT(Edges(list, 0), ElementsAre(0, 10, 90, 100));
    EXPECT_THAT(Edges(list, 1), ElementsAre(0, 6, 12));

    list.Begin();
    // Half of 5 is 2.5. Both borders must use the same rounded cut at 3, or they would overlap or
    // leave a gap.
    list.NineSlice(sprite, {0, 0, 5, 100}, Color::white);
    EXPECT_THAT(Edges(list, 0), ElementsAre(0, 3, 5)) << "an odd width leaves no overlap";
}

TEST(DrawList, APanelOfPicturesGlyphsAndColoursIsOneBatch) {
    const auto a = Sprite::Of(Plain(20, 20)), b = Sprite::Of(Plain(50, 20));
    DrawList list;
    list.Begin();
    list.Fill({0, 0, 100, 100}, Color::white);
    list.Picture(*a, {0, 0, 20, 20}, Color::white);
    list.Glyph({0, 0, 8, 8}, {0, 0, 0.1f, 0.1f}, Color::black);
    list.Picture(*b, {0, 0, 20, 20}, Color::white);
    EXPECT_EQ(list.Batches().size(), 1u);

    // One pixel more than the largest shared size, so this picture cannot join the others and
    // starts a batch.
    const auto own = Sprite::Of(Plain(TexturePages::largestShared + 1, 2));
    list.Picture(*own, {0, 0, 20, 20}, Color::white);
    list.Fill({0, 0, 100, 100}, Color::white);
    ASSERT_EQ(list.Batches().size(), 2u);
    // Four rectangles of six indices come before it. The fill that follows the picture joins its
    // batch, which makes 12.
    EXPECT_EQ(list.Batches()[1].firstIndex, 24u);
    EXPECT_EQ(list.Batches()[1].indexCount, 12u);
}

TEST(DrawList, NestedClipsIntersectAndDropWhatLiesOutside) {
    DrawList list;
    list.Begin();
    list.PushClip({10, 10, 50, 50});
    list.PushClip({0, 20, 30, 100});
    list.Fill({0, 0, 100, 100}, Color::white);
    // The clip is stored as its lowest and highest corner: x from 10 to 60 meets 0 to 30, and y
    // from 10 to 60 meets 20 to 120.
    EXPECT_THAT(list.Vertices()[0].clip, ElementsAre(10, 20, 30, 60));
    // Begins at 31, just past the clip's edge at 30, so it adds no vertices. Once the inner clip
    // is popped, the same rectangle lies within the outer one.
    list.Fill({31, 20, 10, 10}, Color::white);
    EXPECT_EQ(list.Vertices().size(), 4u);
    list.PopClip();
    list.Fill({31, 20, 10, 10}, Color::white);
    EXPECT_EQ(list.Vertices().size(), 8u);
}

TEST(DrawList, FillsShowTheirPartOfThePicture) {
    const auto sprite = Sprite::Of(Plain(100, 100));
    // Adds up the areas of the triangles and finds the box around them. Overlapping triangles
    // would count twice, so the sum also shows whether the pieces cover the part exactly once.
    const auto area = [&](ImageFill fill) {
        DrawList list;
        list.Begin();
        list.Filled(*sprite, {0, 0, 100, 100}, fill, Color::white);
        float area = 0;
        glm::vec2 lower{1000}, upper{0};
        for (size_t i = 0; i < list.Indices().size(); i += 3) {
            glm::vec2 corner[3];
            for (size_t k = 0; k < 3; ++k) {
                corner[k] = glm::round(list.Vertices()[list.Indices()[i + k]].position);
                lower = glm::min(lower, corner[k]);
                upper = glm::max(upper, corner[k]);
            }
            // Half the length of the cross product of two sides is the area of the triangle.
            const glm::vec2 b = corner[1] - corner[0], c = corner[2] - corner[0];
            area += std::abs(b.x * c.y - b.y * c.x) / 2;
        }
        return std::array{area, lower.x, lower.y, upper.x, upper.y};
    };
    EXPECT_THAT(area({FillMethod::Horizontal, Side::Left, 0.25f}), ElementsAre(2500, 0, 0, 25, 100));
    EXPECT_THAT(area({FillMethod::Horizontal, Side::Right, 0.25f}), ElementsAre(2500, 75, 0, 100, 100));
    EXPECT_THAT(area({FillMethod::Vertical, Side::Top, 0.25f}), ElementsAre(2500, 0, 75, 100, 100));
    // A quarter from the top goes clockwise and fills the upper right, as y grows upwards here.
    // The false in the next case turns the direction round.
    EXPECT_THAT(area({FillMethod::Radial, Side::Top, 0.25f}), ElementsAre(2500, 50, 50, 100, 100));
    EXPECT_THAT(area({FillMethod::Radial, Side::Top, 0.25f, false}), ElementsAre(2500, 0, 50, 50, 100));
    EXPECT_THAT(area({FillMethod::Radial, Side::Bottom, 0.75f}), ElementsAre(7500, 0, 0, 100, 100));
    EXPECT_THAT(area({FillMethod::Radial, Side::Left, 1}), ElementsAre(10000, 0, 0, 100, 100));
}

TEST(DrawList, TilesAreCutAtTheFarEdges) {
    const auto sprite = Sprite::Of(Plain(40, 40));
    DrawList list;
    list.Begin();
    list.Tiled(*sprite, {0, 0, 100, 40}, Color::white);
    EXPECT_THAT(Edges(list, 0), ElementsAre(0, 40, 80, 100));
    const auto corners = list.Vertices();
    // With four corners to a tile, corners 8 and 9 belong to the third. It is 20 of 40 wide, so
    // its texture must be cut to half, not squeezed.
    EXPECT_NEAR((corners[9].uv.x - corners[8].uv.x) / (corners[1].uv.x - corners[0].uv.x), 0.5, 1e-4);
}

}  // namespace
}  // namespace engine
