/*
 * Settles things that fall. One component stops a body on contact and moves it onto the terrain;
 * the other fires a bound event on its first matching contact, and that event or other code may
 * call for the burst.
 */
#include "world/triggers/landing.h"

#include "core/ground.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/register.h"
#include "ui/framework/neighbours.h"
#include "world/actors/item_model.h"
#include "world/actors/npc_base.h"
#include "world/triggers/spawn.h"

namespace client {

REGISTER(ColliderRigibody)
REGISTER(EventColliderVFX)

void ColliderRigibody::Started() {
    if (!rigidbody) rigidbody = Get<Rigidbody>();
}

/// During a fight things go on falling.
void ColliderRigibody::OnCollisionEnter(Collider& other, glm::vec3) {
    if (!hitLayer.Has(other.Object().Layer()) || !rigidbody || IFight::IsOn()) return;
    rigidbody->useGravity = false;
    rigidbody->isKinematic = true;
    const auto place = VectorExtension::HitTerrainPos(GetTransform().Position(), terrainLayer);
    GetTransform().SetPosition(place);

    if (auto* npc = Get<NpcBase>()) {
        npc->SetPos(place, false);
        // An NPC's own body is frozen as well, and its colliders become triggers, so it no longer
        // pushes others away.
        if (auto* body = npc->Get<Rigidbody>()) body->isKinematic = true;
        for (auto* solid : Object().GetAllBelow<Collider>(Among::All)) solid->SetTrigger(true);
    }
    if (Get<ItemModel>() && collider) collider->Destroy();
}

void EventColliderVFX::OnCollisionEnter(Collider& other, glm::vec3) {
    const LayerMask itsLayer{1u << other.Object().Layer()};
    // Layer 3 gives the mask 8, which must equal hitLayer exactly. The flag is set after that
    // test, so touching a wrong layer does not use up the landing.
    if (hitLayer != itsLayer || std::exchange(isCollider, true)) return;
    OnEnableEvent();
    if (isDestroy) Object().Destroy();
}

void EventColliderVFX::DelayTimeVFX(float delay) {
    CallLater("burst", delay, [this] { BombVFX(); });
}

void EventColliderVFX::BombVFX() {
    constexpr double effectStays = 10;
    // Drops a delayed call still waiting, so that one burst is not followed by another.
    CancelCalls("burst");
    Spawn(*bombVFX, nullptr, GetTransform().Position(), effectStays)
        .GetTransform()
        .SetRotation(GetTransform().Rotation());
    Object().Destroy();
}

}  // namespace client
