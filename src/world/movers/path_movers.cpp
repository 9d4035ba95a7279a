/*
 * Moves objects along lists of points, after a target, or to and fro on an axis. The path walkers
 * keep a step counter, aim at the point it selects and raise it once they are near. PathTarget
 * records its own places instead, and another PathTarget can read them through GetPos to trail
 * behind. Some speeds count per second and others per frame, so a change of frame rate does not
 * affect all movers alike.
 */
#include "world/movers/path_movers.h"

#include <cmath>

#include "engine/anim/animator.h"
#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "world/camera/camera_ctrl.h"
#include "world/movers/play_ani.h"
#include "world/movers/toward.h"

namespace client {

REGISTER(MoveObj)
REGISTER(PathMove)
REGISTER(PathTarget)
REGISTER(MoveToward)

// ---- MoveObj

void MoveObj::Started() {
    // Swing adds its offset to this place and not to the current one, so errors don't add up.
    intPos = GetTransform().Position();
}

void MoveObj::Update() {
    using enum MoveType;
    switch (moveType) {
        case path:
            return GoAlongPath();
        case target:
            // The enumerator target hides the member of that name here, hence this->.
            if (this->target) GoTo(this->target->Position(), 0.05f);
            return;
        case moveX:
            return Swing({1, 0, 0});
        case moveY:
            return Swing({0, 1, 0});
        case moveZ:
            return Swing({0, 0, 1});
        case none:
            return;
    }
}

void MoveObj::GoAlongPath() {
    constexpr float near = 0.2f;
    if (pathNode.size() < 2) return;
    // With four nodes a loop aims at 1, 2, 0, 1 and so on; node 3 is left out, as it closes the
    // circle at node 0. Without a loop it heads straight for the last node.
    const size_t last = pathNode.size() - 1, next = useLoopMove ? (step + 1) % last : last;
    if (!pathNode[next]) return;
    auto& own = GetTransform();
    const auto goal = pathNode[next]->Position(), way = goal - own.Position();
    if (glm::length(way) < near) step = next;
    GoTo(goal, 0.2f);
    if (useRot) own.SetRotation(TurnedByDegrees(own.Rotation(), way, speed));
}

/// Its height keeps up a little better.
void MoveObj::GoTo(glm::vec3 goal, float rise) {
    auto place = Toward(GetTransform().Position(), goal, speed * Clock::Delta());
    place.y += (goal.y - place.y) * std::clamp(rise * Clock::Delta(), 0.0f, 1.0f);
    GetTransform().SetPosition(place);
}

void MoveObj::Swing(glm::vec3 axis) {
    const float length = range.y < range.x ? 1 : range.y - range.x;
    // A length of 0 would make fmod return NaN and spoil the position.
    if (length == 0) return;
    morph += Clock::Delta();
    // A triangle wave between 0 and length. With length 1 and speed 2 it is 0 at the start, 1
    // after half a second, 0.5 after 0.75 s and 0 again after a second.
    const float there = length - std::abs(std::fmod(morph * speed, 2 * length) - length);
    GetTransform().SetPosition(intPos + axis * animationCurve.At(there));
}

// ---- PathMove

void PathMove::Started() {
    if (paths.size() < 2 || !paths[0] || !paths[1]) return;
    auto& own = GetTransform();
    own.SetPosition(paths[0]->Position());
    own.SetRotation(TurnedToward(own.Rotation(), paths[1]->Position() - own.Position(), 1));
}

void PathMove::LateUpdate() {
    constexpr float near = 0.1f;
    if (paths.size() < 2) return;
    const size_t last = paths.size() - 1;
    // Four points give 1, 2, 3, 1 and so on; point 0 only serves as the start. The reference keeps
    // this frame's point even when step is raised below.
    const auto& next = paths[step % last + 1];
    if (!next) return;
    auto& own = GetTransform();
    auto way = next->Position() - own.Position();
    const float far = glm::length(way);
    if (far < near) ++step;
    if (!isLoop && step >= last) {
        if (playAni) playAni->Play(PlayAni::AnimatorState::Happy);
        if (cameraCtrl) cameraCtrl->SwithCamera(CameraCtrl::CameraMode::end);
        return SwitchOn(false);
    }
    own.SetPosition(Toward(own.Position(), next->Position(), moveSpeed));
    // Only the turn is kept level; the position above still follows the height of the points.
    way.y = 0;
    if (far > near) own.SetRotation(TurnedByDegrees(own.Rotation(), way, rotSpeed));
}

// ---- PathTarget

glm::vec3 PathTarget::GetPos(int index) const {
    return index >= 0 && size_t(index) < pos.size() ? pos[size_t(index)] : GetTransform().Position();
}

void PathTarget::Update() {
    constexpr float interval = 0.1f;
    auto& own = GetTransform();
    delayTime -= Clock::Delta();
    if (delayTime < 0) {
        delayTime = interval;
        // The check comes before the push, so the queue settles at maxCount + 1 places. With 50
        // that is 51, and index 20 then lies 30 records, about three seconds, behind the newest.
        if (int(pos.size()) > maxCount) pos.pop_front();
        pos.push_back(own.Position());
    }
    if (!usePrePos || !prePathTarget) return;
    const auto goal = prePathTarget->GetPos(prePosIndex);
    // A fifth of the remaining way in each frame, whatever its length in time.
    own.SetPosition(glm::mix(own.Position(), goal, 0.2f));
    own.SetRotation(TurnedToward(own.Rotation(), goal - own.Position(), Clock::Delta() * rotSpeed));
}

// ---- MoveToward

void MoveToward::Started() {
    if (!animator) return;
    animator->SetFloat("Speed", 0.5f);
    animator->SetSpeed(aniSpeed);
}

void MoveToward::Update() {
    constexpr float near = 1;
    if (path.empty() || !body) return;
    // Here the first point is part of the round: three points give 1, 2, 0, 1.
    const auto& next = path[(step + 1) % path.size()];
    if (!next) return;
    const auto way = next->Position() - body->Position();
    if (glm::length(way) < near) ++step;
    body->SetPosition(Toward(body->Position(), next->Position(), speed));
    body->SetRotation(TurnedToward(body->Rotation(), way, 2 * Clock::Delta()));
}

}  // namespace client
