#pragma once

#include <glm/vec2.hpp>

#include "engine/base/describe.h"

namespace engine {

/// An upright rectangle; x and y are its lower left corner, y counts upwards.
struct Rectangle {
    float x = 0, y = 0, width = 0, height = 0;
    RECORD(Rectangle, x, y, width, height)

    static Rectangle Between(glm::vec2 lowerLeft, glm::vec2 upperRight) {
        return {lowerLeft.x, lowerLeft.y, upperRight.x - lowerLeft.x, upperRight.y - lowerLeft.y};
    }

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    glm::vec2 LowerLeft() const { return {x, y}; }
    glm::vec2 UpperRight() const { return {Right(), Top()}; }
    glm::vec2 Center() const { return {x + width / 2, y + height / 2}; }
    glm::vec2 Size() const { return {width, height}; }

    /// The left and lower edge belong to it, the others don't, so that neighbours never share a point.
    bool Contains(glm::vec2 point) const {
        return point.x >= x && point.x < Right() && point.y >= y && point.y < Top();
    }
    bool Overlaps(const Rectangle& other) const {
        return x < other.Right() && other.x < Right() && y < other.Top() && other.y < Top();
    }

    friend bool operator==(const Rectangle&, const Rectangle&) = default;
};

}  // namespace engine
