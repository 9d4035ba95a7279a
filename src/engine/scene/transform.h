#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace engine {

/// Where an object is: relative to its parent, or in the world. World values are computed from the parents when asked,
/// so they are right at once after any move. Every object has exactly one.
class Transform : public Component {
    DESCRIBE(Transform, Component, FIELDS(position, rotation, scale))

 public:
    virtual glm::vec3 LocalPosition() const { return position; }
    virtual void SetLocalPosition(glm::vec3 place) { Change(position, place); }
    glm::quat LocalRotation() const { return rotation; }
    void SetLocalRotation(glm::quat turn) { Change(rotation, turn); }
    glm::vec3 LocalScale() const { return scale; }
    void SetLocalScale(glm::vec3 factor) { Change(scale, factor); }

    glm::vec3 Position() const;
    void SetPosition(glm::vec3 place);
    glm::quat Rotation() const;
    void SetRotation(glm::quat turn);
    /// Degrees around x, y and z, applied z first, each read back as 0 to 360.
    glm::vec3 LocalAngles() const;
    void SetLocalAngles(glm::vec3 degrees);
    glm::vec3 Angles() const;
    void SetAngles(glm::vec3 degrees);
    /// Exact while no parent is both turned and unevenly scaled.
    glm::vec3 Scale() const;

    glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
    glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
    glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
    void LookAt(glm::vec3 point);

    glm::mat4 ToWorld() const;
    glm::vec3 PointToWorld(glm::vec3 local) const;
    glm::vec3 PointToLocal(glm::vec3 world) const;

 protected:
    /// The transform of the object above, null at the top.
    Transform* Above() const;
    template <class T>
    void Change(T& field, T value) {
        if (field == value) return;
        field = value;
        if (isOnCanvas) NoteVisualChange();
    }

    bool isOnCanvas = false;

    glm::vec3 position{0, 0, 0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1, 1, 1};
};

glm::vec3 AnglesOf(glm::quat rotation);
glm::quat RotationOf(glm::vec3 degrees);

}  // namespace engine
