/*
 * Draws filled shapes as fans of triangles: the centre is the first corner, the rim follows, and
 * its first corner comes again at the end to close it. CircleImage works out its rim at each
 * drawing. RaderBar draws a stored copy of its corners, so changed values show after
 * UpdateRectStateVisual has been called.
 */
#include "spare/widgets/shapes.h"

#include <cmath>
#include <numbers>

#include "engine/base/random.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(CircleImage)

namespace RaderChar {
REGISTER(RaderBar)
}

namespace {

/// Triangles around the first corner, closed again at the last one if that repeats the second.
std::vector<uint16_t> Fan(size_t corners) {
    // Four corners give the triangles 1, 0, 2 and 2, 0, 3. Indices have 16 bits, so there may be
    // no more than 65536 corners.
    std::vector<uint16_t> indices;
    for (size_t i = 1; i + 1 < corners; ++i)
        for (const size_t corner : {i, size_t(0), i + 1}) indices.push_back(uint16_t(corner));
    return indices;
}

}  // namespace

void CircleImage::Draw(DrawList& list) {
    const auto bounds = Rect().Bounds();
    // Three segments are the fewest that enclose an area; 10000 make 10002 corners, which still
    // fit the indices of Fan.
    const int count = std::clamp(segments, 3, 10000);
    if (bounds.width <= 0 || bounds.height <= 0 || IsBlank()) return;
    const float radius = bounds.width * Rect().Pivot().x;
    const auto& sprite = GetSprite();
    const glm::vec2 low = sprite ? sprite->LowerLeft() : glm::vec2(0), high = sprite ? sprite->UpperRight() : low;
    const auto corner = [&](glm::vec2 place) {
        // The centre gets the middle of the sprite. A place 25 to the right in a width of 100 lies
        // a quarter of the sprite further on. Without a sprite low equals high, so each coordinate
        // is zero.
        return MeshVertex{place, (low + high) / 2.0f + (high - low) * place / bounds.Size(), Shown()};
    };
    std::vector<MeshVertex> corners{corner({0, 0})};
    for (int i = 0; i <= count; ++i) {
        const float angle = float(i) * 2 * std::numbers::pi_v<float> / float(count);
        corners.push_back(corner(glm::vec2(std::cos(angle), std::sin(angle)) * radius));
    }
    list.Triangles(sprite ? sprite->texture : nullptr, corners, Fan(corners.size()));
}

void RaderChar::RaderState::SetStateValue(int type, int value) {
    // std::clamp requires that min_value is not above max_value.
    if (type >= 0 && type < int(values.size())) values[size_t(type)] = std::clamp(value, min_value, max_value);
}

float RaderChar::RaderState::GetStateNormalized(int type) const {
    if (type < 0 || type >= int(values.size())) return -1;
    // The lower limit plays no part: 50 between 50 and 100 gives 0.5, not 0. The test keeps a
    // highest value of 0 from dividing by zero.
    return max_value == 0 ? 0 : float(values[size_t(type)]) / float(max_value);
}

void RaderChar::RaderBar::SetValueAll_Random() {
    for (int type = value01; type <= value06; ++type) SetValue(type, Random::Range(50, 100));
}

std::array<glm::vec2, 4> RaderChar::RaderBar::Corners() const {
    // A value of 50 out of 100 reaches 260 * 0.5 = 130 from the centre.
    const auto reach = [this](StateType type) { return length * raderState.GetStateNormalized(type); };
    return {{{0, reach(value01)}, {reach(value02), 0}, {0, -reach(value03)}, {-reach(value04), 0}}};
}

void RaderChar::RaderBar::Draw(DrawList& list) {
    std::vector<MeshVertex> corners{{{0, 0}, {0, 0}, Shown()}};
    for (const auto& place : shown) corners.push_back({place, {0, 0}, Shown()});
    // Centre, four corners and this repeated one make six, from which Fan builds four triangles;
    // without it the side between left and up would be missing.
    corners.push_back(corners[1]);
    list.Triangles(nullptr, corners, Fan(corners.size()));
}

}  // namespace client
