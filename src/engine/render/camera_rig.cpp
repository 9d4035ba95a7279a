/*
 * Leads a real camera after an object or a group of them, on the x-y plane. Each LateUpdate of
 * VirtualCamera works out a size and place from CameraTargetGroup and CameraFraming, approaches
 * them with damping, lets CameraConfiner correct the place and writes it all to the real camera.
 * `result` carries over from frame to frame as the start of the next approach. The size of the
 * real camera is remembered on enabling and given back on disabling.
 */
#include "engine/render/camera_rig.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/physics/shape.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace engine {

REGISTER(VirtualCamera)
REGISTER(CameraFraming)
REGISTER(CameraConfiner)
REGISTER(CameraTargetGroup)

void VirtualCamera::Enabled() {
    camera = Object().GetAbove<Camera>();
    if (camera) sizeBefore = camera->size;
    isFresh = true;
}

void VirtualCamera::Disabled() {
    if (camera) camera->size = sizeBefore;
}

void VirtualCamera::ForcePosition(glm::vec3 position, glm::quat rotation) {
    result.position = position;
    result.rotation = rotation;
    // Keeps the next update from starting over at the real camera's place and from jumping to the
    // goal without damping.
    isFresh = false;
}

void VirtualCamera::LateUpdate() {
    if (!camera) return;
    if (isFresh) {
        // Following changes only x and y, so the depth and rotation taken here stay until
        // ForcePosition sets others.
        result.position = camera->GetTransform().Position();
        result.rotation = camera->GetTransform().Rotation();
    }
    const auto approach = [this](float from, float to, float seconds) {
        constexpr float nearly = 4.6f;  // leaves a hundredth of the way
        // The rest of the way shrinks exponentially, so for a fixed goal the frame rate makes no
        // difference. From 0 to 10 with `seconds` = 1, half a second leads to about 9 and a full
        // one to about 9.9.
        return isFresh || seconds <= 0 ? to : to + (from - to) * std::exp(-nearly * Clock::Delta() / seconds);
    };
    glm::vec2 screen(0.5f);
    glm::vec3 damping(0);
    if (const auto* framing = Get<CameraFraming>(); framing && framing->IsLive()) {
        screen = {framing->screenX, framing->screenY};
        damping = {framing->dampingX, framing->dampingY, framing->dampingZ};
    }
    result.aspect = camera->View().Aspect();
    const auto* group = follow ? follow->Get<CameraTargetGroup>() : nullptr;
    const auto around = group ? group->Around(result.aspect) : std::nullopt;
    result.size = around ? approach(result.size, std::min(around->size, size), damping.z) : size;
    // A group without members leaves the place as it is, instead of following the group's own
    // object.
    if (follow && (around || !group)) {
        // With screenX 0.25, size 5 and aspect 2 this is -5 in x: the camera stands 5 to the
        // right, and the target appears a quarter in from the left.
        const glm::vec2 aside = (screen - 0.5f) * 2.0f * result.size * glm::vec2(result.aspect, 1);
        const auto place = glm::vec2(around ? around->middle : follow->Position()) - aside;
        result.position.x = approach(result.position.x, place.x, damping.x);
        result.position.y = approach(result.position.y, place.y, damping.y);
    }
    if (const auto* confiner = Get<CameraConfiner>(); confiner && confiner->IsLive())
        result.position = confiner->Confined(result);
    isFresh = false;
    camera->size = result.size;
    camera->GetTransform().SetPosition(result.position);
    camera->GetTransform().SetRotation(result.rotation);
}

/// Pushes the corners of the picture inwards one by one, until all are within or two push against each other.
glm::vec3 CameraConfiner::Confined(const VirtualCamera::Result& from) const {
    if (!bounds || !bounds->IsLive()) return from.position;
    constexpr int mostPushes = 12;
    const auto isNothing = [](glm::vec2 push) { return glm::dot(push, push) < 1e-8f; };
    // With a size of 0 all four corners fall on the middle, and only that is confined.
    const float size = confinesEdges ? from.size : 0;
    const glm::vec2 right = from.rotation * glm::vec3(from.aspect * size, 0, 0),
                    up = from.rotation * glm::vec3(0, size, 0);
    const glm::vec2 middle = from.position;
    glm::vec2 pushed(0), last(0);
    for (int i = 0; i < mostPushes; ++i) {
        glm::vec2 push(0);
        for (const glm::vec2 corner : {-right - up, right + up, right - up, up - right}) {
            const glm::vec2 place = middle + pushed + corner;
            push = bounds->ClosestPoint(place) - place;
            if (!isNothing(push)) break;
        }
        if (isNothing(push)) break;
        // Two opposite pushes mean that the picture is too large, and half of the last one centres
        // it. Bounds from -4 to 4, half width 5, middle 1: pushes of -2 and +2, then half of +2,
        // lead to 0.
        if (isNothing(last + push)) {
            pushed += push / 2.0f;
            break;
        }
        pushed += push;
        last = push;
    }
    return from.position + glm::vec3(pushed, 0);
}

// ---- groups

void CameraTargetGroup::Add(Transform& target, float radius) {
    // Adding a target again replaces its radius instead of listing it twice.
    Remove(target);
    members.push_back({&target, radius});
}

void CameraTargetGroup::Remove(const Transform& target) {
    std::erase_if(members, [&](const Member& member) { return !member.target || member.target.Get() == &target; });
}

std::optional<CameraTargetGroup::Frame> CameraTargetGroup::Around(float aspect) const {
    constexpr float far = std::numeric_limits<float>::max();
    glm::vec3 low(far), high(-far);
    for (const auto& member : members) {
        if (!member.target) continue;
        low = glm::min(low, member.target->Position() - member.radius);
        high = glm::max(high, member.target->Position() + member.radius);
    }
    // Still crossed over only if no member had a living target.
    if (low.x > high.x) return {};
    const glm::vec3 half = (high - low) / 2.0f;
    // Half the width divided by the aspect is the size that shows it. Targets at x = 0 and 20 with
    // radius 1 and aspect 2 need 11 / 2 = 5.5.
    return Frame{low + half, std::max({half.y, half.x / aspect, leastSize})};
}

}  // namespace engine
