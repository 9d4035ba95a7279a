/*
 * Three ways to keep an object near a target, each a step per frame. Two of them move straight
 * towards it and stop at a set distance; the third follows as a damped spring and carries its
 * velocity from frame to frame. Without a target nothing moves.
 */
#include "world/movers/followers.h"

#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "world/movers/toward.h"

namespace client {

REGISTER(FollowTargetDistance)
REGISTER(FollowTargetMoveTowards)
REGISTER(DampTarget)

void FollowTargetDistance::Created() {
    if (isParentNull) Object().SetParent(nullptr);
}

void FollowTargetDistance::LateUpdate() {
    if (!target) return;
    const auto place = GetTransform().Position(), way = target->Position() - place;
    const float far = glm::length(way);
    if (far <= distance || far == 0) return;
    // The pull fades with the square of the distance, and charge is the longest step in one frame.
    // With moveSpeed 5 and a frame of 0.02 s, it is 0.025 of charge at 2 units and 0.1 at 1 unit.
    const float pull = std::clamp(moveSpeed / (far * far) * Clock::Delta(), 0.0f, 1.0f);
    GetTransform().SetPosition(place + way / far * (charge * pull));
}

void FollowTargetMoveTowards::Created() {
    if (isParentNull) Object().SetParent(nullptr);
}

void FollowTargetMoveTowards::Update() {
    if (!target) return;
    const auto place = GetTransform().Position(), goal = target->Position();
    if (glm::distance(place, goal) >= maxDistance)
        GetTransform().SetPosition(Toward(place, goal, speed * Clock::Delta()));
}

/// As a spring that never swings beyond its rest.
void DampTarget::LateUpdate() {
    if (!target) return;
    auto& own = GetTransform();
    const float seconds = Clock::Delta(), stiffness = 2 / std::max(dampTime, 0.0001f);
    const auto goal = target->Position(), off = own.Position() - goal;
    const float rest = std::exp(-stiffness * seconds);
    // The exact course of a critically damped spring, so long frames stay stable. The push needs
    // the old velocity, so it comes before the next line overwrites that.
    const auto push = (velocity + off * stiffness) * seconds;
    velocity = (velocity - push * stiffness) * rest;
    own.SetPosition(goal + (off + push) * rest);
    own.SetRotation(TurnedToward(own.Rotation(), goal - own.Position(), seconds * rotSpeed));
}

}  // namespace client
