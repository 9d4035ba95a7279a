/*
 * Runs a merging game on a timer. The controller drops a ball whenever its countdown falls below
 * zero, and balls that touch report back to it through its singleton, which makes the next kind
 * where one of them lay.
 */
#include "world/triggers/merging_game.h"

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/physics/collider.h"
#include "engine/scene/register.h"
#include "world/triggers/spawn.h"

namespace client {

REGISTER(MiniGame01Ctrl)
REGISTER(ColliderSphdereEvent)

/// The last kind never falls by itself.
void MiniGame01Ctrl::Update() {
    time -= Clock::Delta();
    if (time >= 0) return;
    time = _time;
    const auto place = glm::mix(leftPos->Position(), rightPos->Position(), Random::Range(0.1f, 0.9f));
    AddDropSphere(place.x, place.y, place.z, Random::Range(0, int(dropObjPrefabs.size()) - 1));
}

void MiniGame01Ctrl::AddDropSphere(float x, float y, float z, int type) {
    constexpr double stays = 30;
    if (type >= 0 && size_t(type) < dropObjPrefabs.size())
        Spawn(*dropObjPrefabs[size_t(type)], &Object(), {x, y, z}, stays);
}

void ColliderSphdereEvent::TryMerge(Collider& with) {
    auto* other = with.Object().Tag() == colliderTagName ? with.Get<ColliderSphdereEvent>() : nullptr;
    if (!other || isCollider || other->isCollider) return;
    if (other->sphereType != sphereType || sphereType == SphereType::type4) return;
    // Both are marked before anything is made, so the partner's callback for the same contact
    // stops at the check above and one pair yields one ball.
    isCollider = other->isCollider = true;
    const auto place = other->GetTransform().Position();
    // A type1 ball has the value 0 and so asks for prefab 1.
    if (auto* game = MiniGame01Ctrl::Instance()) game->AddDropSphere(place.x, place.y, place.z, int(sphereType) + 1);
    Object().Destroy();
    other->Object().Destroy();
}

}  // namespace client
