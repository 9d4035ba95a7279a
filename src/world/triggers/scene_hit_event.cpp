/*
 * Carries out what a hit means for the object that was hit. A weapon's contact or a bound
 * operation calls TriggerEvent, which acts by hitType and then switches the object on or off.
 */
#include "world/triggers/scene_hit_event.h"

#include "app/move_hold.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "world/maps/scene_data_manager.h"
#include "world/triggers/spawn.h"

namespace client {

REGISTER(SceneHitEvent)
REGISTER(WeaponEvent)

void SceneHitEvent::TriggerEvent() {
    switch (hitType) {
        case HitType::tree:
            Log::Info("[觸發樹事件->掉落道具]");
            if (dropPrefabs && dropPos) Spawn(*dropPrefabs, nullptr, dropPos->Position());
            break;
        case HitType::monster:
            Log::Info("[觸發怪物事件-> 進入戰鬥場景: {}, 戰鬥隊伍: {} ]", battleScene.sceneIndex,
                      battleScene.battleTeam);
            if (CanMove()) SceneDataManager::LoadScene(battleScene.sceneIndex);
            break;
        case HitType::button:
            Log::Info("[觸發按鈕事件->呼叫按鈕事件]");
            buttonEvent();
            break;
        case HitType::none:
            break;
    }
    // Reached for every kind, even none: with isRemove set, a hit switches the object off although
    // nothing else happens.
    SwitchOn(!isRemove);
}

void WeaponEvent::OnEntered(Collider& other) {
    if (auto* hit = other.Get<SceneHitEvent>()) hit->TriggerEvent();
}

}  // namespace client
