/*
 * Brings the player to an NPC, by teleport or on foot. MoveToNpc chooses the way; Walk works out
 * the goal with StandingPoint, writes it into the shared Const state and starts the navigation.
 * Screens are closed once the teleport was requested or the walk has begun, so a failed walk
 * leaves them open.
 */
#include <cmath>

#include "app/const.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/transform.h"
#include "ui/framework/ui_manager.h"
#include "ui/router/neighbours.h"
#include "ui/router/system_ui_manager.h"
#include "ui/router/ui_arguments.h"
#include "world/maps/neighbours.h"
#include "world/maps/scene_change_tag_manager.h"

namespace client {

namespace {

/// Where to walk to: near enough to talk, if that place can be told, and on the ground.
glm::vec3 StandingPoint(const std::string& npcId, const SceneEventTag& tag) {
    const auto* npcs = INpcCtrl::Current();
    const auto near = npcs ? npcs->GetApproachPos(npcId) : std::nullopt;
    if (!near)
        Log::Error("[MoveToNpc] 找不到 NPC 站位點，改用 SceneTag 座標，npcID:{}, tagName:{}", npcId, tag.tagName);
    // Without an approach point the tag's own position serves.
    glm::vec3 point = near.value_or(tag.GetTransform().Position());
    const auto* characters = ICharacterCtrl::Current();
    // The height is looked up at whole coordinates, cut towards zero: 12.7 becomes 12 and -3.5
    // becomes -3. The point itself keeps its fractions, and its old height when none is found.
    const auto ground = characters ? characters->GetMapHeight(std::trunc(point.x), std::trunc(point.z)) : std::nullopt;
    point.y = ground.value_or(point.y);
    return point;
}

/// False when there is no way to him.
bool Walk(const std::string& npcId) {
    const auto* tag = SceneChangeTagManager::GetSceneTagFraomNpcId(npcId);
    auto* feet = ITouchCtrl::Current();
    // Checked before anything is written, so a false return leaves the shared state as it was.
    if (!tag || !feet) {
        Log::Error("[MoveToNpc] 找不到 SceneTag，npcID:{}", npcId);
        return false;
    }
    auto& world = Const::Get();
    // The old start position stays when the player's own cannot be told.
    if (const auto* characters = ICharacterCtrl::Current())
        world.aiStartPos = characters->GetMePlayerPos().value_or(world.aiStartPos);
    world.aiTargetPos = world.playerPos = world.playerPosByBattleScene = StandingPoint(npcId, *tag);
    world.canMove = true;
    world.autoWalk = AutoWalkMode::walking;
    world.isAutoWalkByMiniMapMode = true;
    world.AutoWalkByNpcID = npcId;
    feet->NavigationMove(world.aiTargetPos);
    return true;
}

}  // namespace

void SystemUiManager::MoveToNpc(const Arguments& args) {
    const auto npcId = ArgumentOf(args, "npc_name");
    // Teleporting needs all three: no forced walk, isActiveTeleport set and serverUseCNavigation
    // off.
    const bool walks =
        ArgumentOf<bool>(args, "is_force_walk") || !Player().isActiveTeleport || Const::Get().serverUseCNavigation;
    Log::Info("MoveToNpc > 順移或移動到某個廣場Npc : {}", npcId);
    if (!walks)
        SceneChangeTagManager::ChangeSceneTagePosWithTransition(npcId);
    else if (!Walk(npcId))
        return;
    UI().CloseNormalAll();
    UI().RestoreSceneObjRootIfNormalUIStackEmpty();
}

void SystemUiManager::MoveToNpcWithUIExitTransition(const std::string& npcId) {
    // The id is captured by value, as the callback may outlive the caller's string. The walk is
    // forced, so this way never teleports.
    UI().PlayUIExitTransition([npcId] {
            MoveToNpc({{"npc_name", npcId}, {"is_force_walk", true}});
            return Task<>();
        })
        .Forget();
}

}  // namespace client
