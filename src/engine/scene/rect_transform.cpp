/*
 * Works out a rectangle from its parent's. Anchors are fractions of the parent's bounds, sizeDelta
 * adds to the span between them, and offset leads from the anchor point to the pivot. Size and
 * position are computed at each call, so they follow a parent that changes.
 */
#include "engine/scene/rect_transform.h"

#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"

namespace engine {

REGISTER(RectTransform)

void RectTransform::SetAnchors(glm::vec2 min, glm::vec2 max) {
    Change(anchorMin, min);
    Change(anchorMax, max);
}

Rectangle RectTransform::ParentBounds() const {
    const auto* parent = Object().Parent();
    const auto* above = parent ? parent->RectOrNull() : nullptr;
    return above ? above->Bounds() : Rectangle{};
}

glm::vec3 RectTransform::LocalPosition() const {
    const auto parent = ParentBounds();
    const glm::vec2 anchor = anchorMin + (anchorMax - anchorMin) * pivot;
    return {glm::vec2(parent.x, parent.y) + parent.Size() * anchor + offset, position.z};
}

void RectTransform::SetLocalPosition(glm::vec3 place) {
    // Shifts offset by the distance still to go: at x 30 with offset 10, a place of 50 makes the
    // offset 30.
    Change(offset, offset + glm::vec2(place) - glm::vec2(LocalPosition()));
    Change(position.z, place.z);
}

glm::vec2 RectTransform::Size() const {
    // Equal anchors span nothing of the parent, so it need not be asked.
    if (anchorMin == anchorMax) return sizeDelta;
    return ParentBounds().Size() * (anchorMax - anchorMin) + sizeDelta;
}

void RectTransform::SetSize(glm::vec2 size) {
    // Size turned round: in a parent 200 wide with anchors 0.25 and 0.75, a width of 150 needs a
    // sizeDelta of 50.
    SetSizeDelta(size - ParentBounds().Size() * (anchorMax - anchorMin));
}

void RectTransform::SetOffsets(glm::vec2 min, glm::vec2 max) {
    Change(sizeDelta, max - min);
    // Needs the new sizeDelta, so it comes second. Insets of 10 and 20 with pivot 0.5 give
    // sizeDelta -30 and offset 10 - 15 = -5.
    Change(offset, min + sizeDelta * pivot);
}

void RectTransform::Fill(glm::vec2 lowerLeft, glm::vec2 upperRight) {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets(lowerLeft, -upperRight);
}

Rectangle RectTransform::Bounds() const {
    const glm::vec2 size = Size();
    // The origin is the pivot: a width of 100 with pivot 0.25 reaches from -25 to 75.
    return {-size.x * pivot.x, -size.y * pivot.y, size.x, size.y};
}

std::array<glm::vec3, 4> RectTransform::WorldCorners() const {
    const auto own = Bounds();
    return {PointToWorld({own.x, own.y, 0}), PointToWorld({own.x, own.Top(), 0}),
            PointToWorld({own.Right(), own.Top(), 0}), PointToWorld({own.Right(), own.y, 0})};
}

Rectangle RectTransform::BoundsIn(const Transform& other) const {
    const auto corners = WorldCorners();
    // Once turned, any corner may be the outermost, so all four are measured.
    glm::vec2 low = other.PointToLocal(corners[0]), high = low;
    for (const auto& corner : corners) {
        const glm::vec2 point = other.PointToLocal(corner);
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace engine
