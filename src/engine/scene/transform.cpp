/*
 * Converts points, rotations and scales between an object's own frame and the world by walking up
 * the chain of parents. Readers compose the local values anew on every call. Setters for world
 * values first bring the value into the parent's frame and then go through the local setters, so
 * the check for a real change and the canvas note apply to them too.
 */
#include "engine/scene/transform.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"

namespace engine {

REGISTER(Transform)

Transform* Transform::Above() const {
    const auto* parent = Object().Parent();
    return parent ? &parent->GetTransform() : nullptr;
}

// Innermost first, each level scales, then turns, then moves. With scale 2, a quarter turn around
// y and position (5, 0, 0), the point (1, 0, 0) becomes (2, 0, 0), then (0, 0, -2), then (5, 0,
// -2).
glm::vec3 Transform::PointToWorld(glm::vec3 point) const {
    for (const auto* now = this; now; now = now->Above())
        point = now->LocalPosition() + now->rotation * (now->scale * point);
    return point;
}

// Undoes PointToWorld in reverse: the recursion takes off the topmost parent first, and each level
// moves back, turns back and then divides by the scale.
glm::vec3 Transform::PointToLocal(glm::vec3 world) const {
    const auto* above = Above();
    const glm::vec3 point = above ? above->PointToLocal(world) : world;
    const glm::vec3 turned = glm::inverse(rotation) * (point - LocalPosition());
    // A flattened axis holds no way back: everything on it lies at the origin.
    return {scale.x != 0 ? turned.x / scale.x : 0, scale.y != 0 ? turned.y / scale.y : 0,
            scale.z != 0 ? turned.z / scale.z : 0};
}

glm::vec3 Transform::Position() const {
    return PointToWorld({0, 0, 0});
}

void Transform::SetPosition(glm::vec3 place) {
    const auto* above = Above();
    SetLocalPosition(above ? above->PointToLocal(place) : place);
}

glm::quat Transform::Rotation() const {
    const auto* above = Above();
    return above ? above->Rotation() * rotation : rotation;
}

// Solves parent * local = turn for the local part; quaternion products do not commute, so the
// inverse must stand on the left.
void Transform::SetRotation(glm::quat turn) {
    const auto* above = Above();
    SetLocalRotation(above ? glm::inverse(above->Rotation()) * turn : turn);
}

glm::vec3 Transform::Scale() const {
    const auto* above = Above();
    return above ? above->Scale() * scale : scale;
}

glm::vec3 Transform::LocalAngles() const {
    return AnglesOf(rotation);
}

void Transform::SetLocalAngles(glm::vec3 degrees) {
    SetLocalRotation(RotationOf(degrees));
}

glm::vec3 Transform::Angles() const {
    return AnglesOf(Rotation());
}

void Transform::SetAngles(glm::vec3 degrees) {
    SetRotation(RotationOf(degrees));
}

void Transform::LookAt(glm::vec3 point) {
    const glm::vec3 way = point - Position();
    // Nearer than about 0.00001 there is no direction to normalize, so the rotation stays.
    if (glm::dot(way, way) < 1e-10f) return;
    const glm::vec3 forward = glm::normalize(way);
    const glm::vec3 side = glm::cross(glm::vec3(0, 1, 0), forward);
    // Looking straight up or down makes the cross product vanish, so x serves as the right side.
    const glm::vec3 right = glm::dot(side, side) > 1e-10f ? glm::normalize(side) : glm::vec3(1, 0, 0);
    SetRotation(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

glm::mat4 Transform::ToWorld() const {
    const glm::mat4 own = glm::scale(glm::translate(glm::mat4(1), LocalPosition()) * glm::mat4_cast(rotation), scale);
    const auto* above = Above();
    return above ? above->ToWorld() * own : own;
}

glm::vec3 AnglesOf(glm::quat turn) {
    const glm::mat3 axes = glm::mat3_cast(turn);
    // Rounding may push the sine slightly past 1, where asin would give NaN.
    const float down = glm::clamp(-axes[2].y, -1.0f, 1.0f);
    glm::vec3 radians{std::asin(down), 0, 0};
    // Near 90 degrees both arguments of each atan2 here shrink to zero, and y and z can no longer
    // be told apart.
    if (std::abs(down) < 0.99999f) {
        radians.y = std::atan2(axes[2].x, axes[2].z);
        radians.z = std::atan2(axes[0].y, axes[1].y);
    } else {
        radians.y = std::atan2(-axes[0].z, axes[0].x);  // looking straight up or down: all turning counts as y
    }
    glm::vec3 degrees = glm::degrees(radians);
    for (int i = 0; i < 3; ++i) {
        // Must come before the wrap, or a rounding error of -0.00001 would read as nearly 360. A
        // true -30 becomes 330.
        if (std::abs(degrees[i]) < 1e-4f) degrees[i] = 0;
        if (degrees[i] < 0) degrees[i] += 360;
    }
    return degrees;
}

// The order y * x * z is the one AnglesOf takes apart; change both together.
glm::quat RotationOf(glm::vec3 degrees) {
    const glm::vec3 angles = glm::radians(degrees);
    return glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) * glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
}

}  // namespace engine
