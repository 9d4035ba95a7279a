/*
 * Runs four separate effects for scenes: one tilts with the ground, one changes textures, one
 * turns with the camera and one plays random animations. The first three work frame by frame,
 * while SwitchAni goes on through delayed calls to itself.
 */
#include "world/actors/scene_effects.h"

#include <glm/geometric.hpp>

#include "engine/anim/animator.h"
#include "engine/asset/texture.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "world/actors/ground_plane.h"

namespace client {

REGISTER(WalkableVFX)
REGISTER(TextureAnimator)
REGISTER(LookAtCamera)
REGISTER(SwitchAni)

// ---- on the ground

void WalkableVFX::Update() {
    const auto place = GetTransform().Position();
    // The first frame always passes, since lastPos is still empty. It is set before the ray is
    // cast, so a miss is not tried again until the object moves.
    if (place == lastPos) return;
    lastPos = place;
    // Starts 10 above the place and is 50 long, so it finds ground down to 40 below.
    const auto ground = Physics::Raycast({place + glm::vec3(0, 10, 0), {0, -1, 0}}, 50, terrain);
    if (!ground) return;
    const auto ahead = GetTransform().Forward();
    // Takes out the part that points along the normal. On level ground (0, -0.6, 0.8) becomes (0,
    // 0, 0.8).
    auto along = ahead - ground->normal * glm::dot(ahead, ground->normal);
    // Looking straight along the normal leaves almost nothing to normalize, so a direction across
    // the slope is used instead.
    if (glm::dot(along, along) < 0.001f) along = glm::cross(ground->normal, {1, 0, 0});
    rotSphere->SetRotation(glm::quatLookAtLH(glm::normalize(along), ground->normal));
}

// ---- pictures

void TextureAnimator::Update() {
    auto* mesh = Get<MeshRenderer>();
    // The order counts: fps is checked before the division, and time only adds up when there is
    // something to show. At 10 fps a picture stays for at least 0.1 seconds.
    if (!mesh || mesh->materials.empty() || frames.empty() || fps <= 0 || (timer += Clock::Delta()) < 1 / fps) return;
    timer = 0;
    index = (index + 1) % frames.size();
    mesh->materials.front()->SetTexture("_BaseMap", frames[index]);
}

// ---- turning

void LookAtCamera::LateUpdate() {
    const auto* camera = Camera::Main();
    if (!camera) return;
    auto turn = camera->GetTransform().Rotation();
    const auto own = GetTransform().Rotation();
    // The axes are bits: 5, which is X with Z, keeps both of those.
    if (fixedAxis & X) turn.x = own.x;
    if (fixedAxis & Y) turn.y = own.y;
    if (fixedAxis & Z) turn.z = own.z;
    GetTransform().SetRotation(turn);
}

// ---- movements

void SwitchAni::PlayAni() {
    // Drops a call still waiting, so that playing by hand does not start a second chain beside the
    // first.
    CancelCalls("PlayAni");
    auto* animator = Get<Animator>();
    if (!animator || aniType.empty()) return;
    const auto& next = aniType[size_t(Random::Range(0, int(aniType.size())))];
    switch (next.aniState) {
        case AniState::AniStateTrigger:
            animator->SetTrigger(next.aniName);
            break;
        case AniState::AniStartBool:
            animator->SetBool(next.aniName, next.aniBool);
            break;
        case AniState::AniStateFloat:
            animator->SetFloat(next.aniName, next.aniFloat);
            break;
        case AniState::AniStateInt:
            animator->SetInt(next.aniName, next.aniInt);
            break;
    }
    if (!isOnePlay) CallLater("PlayAni", next.nextTime, [this] { PlayAni(); });
}

}  // namespace client
