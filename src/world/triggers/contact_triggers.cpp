/*
 * Holds the longer reactions to something entering a trigger; the base class has already compared
 * its layer with hitLayer, so they don't look at who came.
 */
#include "world/triggers/contact_triggers.h"

#include "app/const.h"
#include "engine/scene/register.h"
#include "ui/widgets/tweens/tween_animation.h"
#include "world/maps/scene_data_manager.h"
#include "world/triggers/spawn.h"

namespace client {

REGISTER(ContactTrigger)
REGISTER(TriggerEvent)
REGISTER(EventColliderOn)
REGISTER(BreakableBox)
REGISTER(SwitchScene)
REGISTER(TriggerTween)
REGISTER(GameOverCollider)
REGISTER(StageEndCollider)

void BreakableBox::OnEntered(Collider&) {
    constexpr double piecesStay = 30;
    // The object outlives its breaking by 30 seconds, so later touches must not spawn pieces
    // again.
    if (std::exchange(isBroken, true)) return;
    colliderHide->SetActive(false);
    Spawn(*boxGroup, &Object(), GetTransform().Position());
    Object().DestroyAfter(piecesStay);
}

void SwitchScene::OnEntered(Collider&) {
    SceneDataManager::SceneEventLoadScene(sceneEventID);
}

void TriggerTween::OnEntered(Collider&) {
    // The tween may be absent; place and index are noted either way.
    if (auto* tween = Get<TweenAnimation>()) tween->PlayTween(true);
    Const::Get().touchTerrainPos = GetTransform().Position();
    Const::Get().touchTerrainIndex = index;
}

}  // namespace client
