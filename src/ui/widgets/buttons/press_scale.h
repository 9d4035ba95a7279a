#pragma once

#include <array>
#include <glm/vec2.hpp>

#include "engine/scene/rect_transform.h"
#include "engine/tween/tween.h"

namespace client {

using namespace engine;

/// Where a rectangle lay on the screen at some moment: lower left, upper left, upper right, lower right.
struct ScreenQuad {
    std::array<glm::vec2, 4> corners{};

    /// Points on an edge are inside.
    bool Contains(glm::vec2 point) const;

    /// On which side of the line from b to a the point lies: 0 on it, else below or above 0.
    static float GetPointSide(glm::vec2 point, glm::vec2 a, glm::vec2 b);
    static bool IsPointInTriangle(glm::vec2 point, glm::vec2 a, glm::vec2 b, glm::vec2 c);
};

/// Shrinks a rectangle around the finger that presses it, and lets it grow back.
class PressScale {
 public:
    /// Takes its size and place of now for those at rest, unless it is shrunk or on its way back to them.
    void SetTarget(RectTransform& rect);
    bool Moves(const RectTransform& rect) const { return target.Get() == &rect; }
    /// What it covers on the screen while nobody presses it.
    ScreenQuad AreaAtRest() const;

    /// The point under the finger stays where it is.
    void Shrink(glm::vec2 pressedAt, float size);
    /// What has been moved by others meanwhile keeps its place.
    void Return(bool isImmediate, bool keepsPlace);
    /// Shrinks and returns, as after a short press.
    void Punch(float size);

 private:
    Ref<RectTransform> target;
    glm::vec3 restPosition{0, 0, 0}, restScale{1, 1, 1};
    bool isShrunk = false;
    Tween tween;
};

}  // namespace client
