#pragma once

#include <glm/mat4x4.hpp>

namespace engine {

class Component;
class DrawList;
struct Viewpoint;

/// What cameras see of a component: a flat picture that stands in the world, as sprites, skeletons and name plates are.
/// A component that has one derives from this too, and calls EnterView when enabled and LeaveView when disabled.
class Subject {
 public:
    /// Null when there is nothing to see from there.
    virtual const DrawList* PictureFrom(const Viewpoint& from) = 0;
    /// From the picture's own units into the world.
    virtual glm::mat4 PictureToWorld() const = 0;

    /// Higher ones lie in front: first by sorting layer, then by order, then whatever is nearer to the camera.
    int sortingLayer = 0, sortingOrder = 0;

 protected:
    ~Subject() = default;
    void EnterView(Component& component);
    void LeaveView(Component& component);
};

}  // namespace engine
