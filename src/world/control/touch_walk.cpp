#include "app/const.h"
#include "engine/base/log.h"
#include "engine/scene/transform.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/follow_target.h"
#include "world/actors/ground_plane.h"
#include "world/control/touch_ctrl.h"
#include "world/control/walk_goal.h"

// Where the player walks, and what marks it on the ground.
namespace client {
namespace {

/// To somebody whom a map or the server has named.
bool WalksByHimself() {
    const auto& world = Const::Get();
    return world.autoWalk == AutoWalkMode::walking && (world.isAutoWalkByMiniMapMode || world.serverUseCNavigation);
}

}  // namespace

/// Asked in every frame while he walks, so it says only once that there is no way.
bool TouchCtrl::WalkTo(glm::vec3 goal) {
    const auto* me = CharacterCtrl::GetMePlayer();
    if (!me) return false;
    const auto place = WalkGoal::Reachable(me->GetTransform().Position(), goal, WalksByHimself());
    if (!place) {
        if (std::exchange(unreachable, goal) != goal)
            Log::Error("[點擊移動] 找不到可用的導航點，點擊座標:{},{},{}", goal.x, goal.y, goal.z);
        return false;
    }
    auto& world = Const::Get();
    me->followTarget->target->SetPosition(*place);
    world.aiTargetPos = *place;
    if (world.autoWalk == AutoWalkMode::none) world.autoWalk = AutoWalkMode::walking;

    auto& mark = me->followTarget->targetVfx;
    if (!mark) mark = &hitTerrainVFX->Copy(&Object());
    mark->SetActive(true);
    mark->GetTransform().SetPosition(MarkedPlace(*place));
    return true;
}

/// On a walk to somebody where he can be talked to, which is before its end.
glm::vec3 TouchCtrl::MarkedPlace(glm::vec3 goal) {
    constexpr float same = 0.01f;
    const auto& npcID = Const::Get().AutoWalkByNpcID;
    const auto* npcs = INpcCtrl::Current();
    if (!WalksByHimself() || npcID.empty() || !npcs) return goal;
    if (!approach || approach->npcID != npcID || GroundDistance(approach->goal, goal) > same)
        approach = {npcID, goal, npcs->GetApproachPos(npcID).value_or(goal)};
    return approach->place;
}

void TouchCtrl::RemoveMoveVFX() {
    const auto* me = CharacterCtrl::GetMePlayer();
    if (!me || !me->followTarget->targetVfx) return;
    Const::Get().StopAutoWalk();
    me->followTarget->RemoveWalkableVFX();
}

}  // namespace client
