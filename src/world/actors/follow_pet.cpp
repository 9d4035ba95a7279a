/*
 * Moves a pet over the ground towards its target in each LateUpdate, until it is maxDistance away.
 * Init must come first, since without a target and a figure nothing happens.
 */
#include "world/actors/follow_pet.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/ground.h"
#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"
#include "world/actors/flat_figure.h"
#include "world/actors/ground_plane.h"

namespace client {

REGISTER(FollowPet)

void FollowPet::Init(Ref<Transform> newTarget, float speed, float distance) {
    target = newTarget;
    followSpeed = speed;
    maxDistance = distance;
    spineMD = Object().GetBelow<SpineMD>();
    if (spineMD) spineMD->SetSortingLayer("character", 0);
}

void FollowPet::LateUpdate() {
    if (!spineMD || !target) return;
    FlatFigure::FaceCamera(*spineMD);
    const auto place = GetTransform().Position(), way = target->Position() - place;
    const float left = glm::length(way) - maxDistance;
    spineMD->PlayWalk(left > 0);
    if (left <= 0) return;
    // From 3 units away with maxDistance 1, 2 are left. The limit makes it stop there and not come
    // nearer.
    const float step = std::min(followSpeed * Clock::Delta(), left);
    GetTransform().SetPosition(VectorExtension::HitTerrainPos(place + glm::normalize(way) * step, terrain));
    // A way straight along z has no side, so the pet keeps looking as before.
    if (const auto facing = FacingAlong(way.x)) FlatFigure::Look(*spineMD, *facing);
}

}  // namespace client
