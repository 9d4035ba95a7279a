#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "world/actors/character_base.h"
#include "world/actors/scene_npc_button.h"

// Whom or what the player stands near.
namespace client {

void CharacterBase::FindNearNpcButton(glm::vec3, bool) {
    Player().sceneNpcButton.clear();
    Notify(NotifyKey::ShowSceneNPCButton);
}

bool CharacterBase::AIWalkInNpcRangeStopMoving(glm::vec3) const {
    return false;
}

}  // namespace client
