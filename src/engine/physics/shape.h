#pragma once

#include <vector>

#include "engine/base/rectangle.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace engine {

/// A flat shape in the x-y plane of its object, for questions about points.
class Shape : public Component {
    DESCRIBE(Shape, Component, FIELDS(offset))

 public:
    bool Contains(glm::vec2 worldPoint) const;
    /// The point itself when it lies inside.
    glm::vec2 ClosestPoint(glm::vec2 worldPoint) const;
    /// The upright rectangle around it in the world.
    Rectangle Bounds() const;

    glm::vec2 offset{0, 0};

    /// The shapes that a ray meets, the nearest first. Without a direction: those under its origin.
    static std::vector<Shape*> Hits(glm::vec2 origin, glm::vec2 direction, float distance,
                                    LayerMask layers = AllLayers);

 protected:
    /// Corners in the object's space, counter-clockwise; a circle has many.
    virtual std::vector<glm::vec2> Outline() const = 0;

 private:
    void Enabled() override;
    void Disabled() override;
    std::vector<glm::vec2> WorldOutline() const;
};

class BoxShape : public Shape {
    DESCRIBE(BoxShape, Shape, FIELDS(size))

 public:
    glm::vec2 size{1, 1};

 private:
    std::vector<glm::vec2> Outline() const override;
};

class CircleShape : public Shape {
    DESCRIBE(CircleShape, Shape, FIELDS(radius))

 public:
    float radius = 0.5f;

 private:
    std::vector<glm::vec2> Outline() const override;
};

class PolygonShape : public Shape {
    DESCRIBE(PolygonShape, Shape, FIELDS(points))

 public:
    std::vector<glm::vec2> points;

 private:
    std::vector<glm::vec2> Outline() const override { return points; }
};

}  // namespace engine
