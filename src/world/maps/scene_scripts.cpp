/*
 * Small scripts that stand in scenes: one announces that the loading screen can close, one hides
 * props, and one probes the ground. The probe has two sources for its answer, a ray cast down in
 * each update and trigger contacts, and both end in SetWalkableColor.
 */
#include "world/maps/scene_scripts.h"

#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/physics/collider.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "game/stages/contests.h"

namespace client {

REGISTER(SceneBase)
REGISTER(SessionMain)
REGISTER(EventColliderColor)

void SceneBase::Enabled() {
    Notify(NotifyKey::CLOSE_LOADING_SENCE_UI);
}

void SessionMain::Started() {
    subscriptions.Listen<&SessionMain::OnRefreshRainbowRecord>(NotifyKey::RefreshRainbowRecord);
    OnRefreshRainbowRecord();
}

// The size of the record is only logged; the props are hidden whatever it is, and empty references
// in the group are skipped.
void SessionMain::OnRefreshRainbowRecord() {
    Log::Info("[刷新彩虹盃-四天王+冠軍天王通關記錄] count:{}", Player().seasonData->rainbowRecord.size());
    for (const auto& prop : bossTalkGroup)
        if (prop) prop->SetActive(false);
}

// ---- where one can walk

void EventColliderColor::Update() {
    // A contact outranks the ray: while it lasts the ray is not cast, so ground below cannot turn
    // the probe walkable again.
    if (!checkWalkable || isTriggerEnter) return;
    // The ray starts above the probe. With the default offset of 0.5 and length of 2 it finds
    // ground down to 1.5 below the probe's position.
    const Ray down{GetTransform().Position() + offHeight, {0, -1, 0}};
    SetWalkableColor(Physics::Raycast(down, rayLen, layerMask).has_value());
}

void EventColliderColor::OnTriggerEnter(Collider& other) {
    if (!hitLayer.Has(other.Object().Layer())) return;
    isTriggerEnter = true;
    SetWalkableColor(false);
}

void EventColliderColor::OnTriggerExit(Collider& other) {
    if (!hitLayer.Has(other.Object().Layer())) return;
    isTriggerEnter = false;
    SetWalkableColor(true);
}

void EventColliderColor::SetWalkableColor(bool on) {
    isWalkable = on;
    if (const auto* shown = Get<MeshRenderer>())
        for (const auto& material : shown->materials) material->SetColor("_Color", on ? normalColor : hitColor);
}

}  // namespace client
