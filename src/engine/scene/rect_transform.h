#pragma once

#include <array>
#include <glm/vec2.hpp>

#include "engine/base/rectangle.h"
#include "engine/scene/transform.h"

namespace engine {

/// A rectangle in a layout: its edges hang on anchors (fractions of the parent's rectangle) by fixed distances. All
/// values are computed from the parents when asked, so they are right before the first layout pass.
class RectTransform : public Transform {
    DESCRIBE(RectTransform, Transform, FIELDS(anchorMin, anchorMax, pivot, offset, sizeDelta))

 public:
    RectTransform() { isOnCanvas = true; }

    glm::vec2 AnchorMin() const { return anchorMin; }
    glm::vec2 AnchorMax() const { return anchorMax; }
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    glm::vec2 Pivot() const { return pivot; }
    void SetPivot(glm::vec2 fraction) { Change(pivot, fraction); }

    /// From the anchors to the pivot. Another view of the local position.
    glm::vec2 AnchoredPosition() const { return offset; }
    void SetAnchoredPosition(glm::vec2 distance) { Change(offset, distance); }
    glm::vec3 LocalPosition() const override;
    void SetLocalPosition(glm::vec3 place) override;

    /// How much larger than the anchors' rectangle this one is.
    glm::vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(glm::vec2 difference) { Change(sizeDelta, difference); }
    glm::vec2 Size() const;
    /// Keeps the anchors and the pivot's place.
    void SetSize(glm::vec2 size);
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// Distances of the lower left and upper right corner from their anchors.
    glm::vec2 OffsetMin() const { return offset - sizeDelta * pivot; }
    glm::vec2 OffsetMax() const { return offset + sizeDelta * (glm::vec2(1) - pivot); }
    void SetOffsets(glm::vec2 min, glm::vec2 max);
    /// Fills the parent up to these margins.
    void Fill(glm::vec2 lowerLeft = {0, 0}, glm::vec2 upperRight = {0, 0});

    /// In its own space, where the pivot is the origin.
    Rectangle Bounds() const;
    /// Lower left, upper left, upper right, lower right.
    std::array<glm::vec3, 4> WorldCorners() const;
    /// The smallest upright rectangle around this one, in the space of `other`.
    Rectangle BoundsIn(const Transform& other) const;

 private:
    Rectangle ParentBounds() const;

    glm::vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    glm::vec2 offset{0, 0}, sizeDelta{100, 100};
};

}  // namespace engine
