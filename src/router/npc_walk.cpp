/*
 * Moves the player to someone in the scene, on foot or by a jump behind a transition. In the hub
 * MoveToNpc offers the trip to the router first, and it closes the screens only when the walk or
 * jump has been started.
 */
#include "app/const.h"
#include "app/current_scene.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "router/system_ui_manager.h"
#include "router/ui_arguments.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/scene_change_tag_manager.h"

namespace client {

namespace {

/// False when there is no way to him. The ground that ways lead over is hidden behind most screens, so it shows first.
bool Walk(const std::string& npcId) {
    const auto* tag = SceneChangeTagManager::GetSceneTagFraomNpcId(npcId);
    if (!tag) {
        Log::Error("[MoveToNpc] 找不到 SceneTag，npcID:{}", npcId);
        ShowPopupText(InLanguage("他現在不在這裡", "Nobody by that name is here now"));
        return false;
    }
    Tell(&ISceneObjects::SetSceneObjRootActiveForUITransition, true);
    if (SceneChangeTagManager::WalkTo(*tag)) return true;
    // No walk has begun and the screens are still open, so the scene goes back to the state the
    // current one wants.
    UI().RefreshSceneObjRootForCurrentNormalUI();
    return false;
}

}  // namespace

void SystemUiManager::MoveToNpc(const Arguments& args) {
    const auto npcId = ArgumentOf(args, "npc_name");
    auto* router = Instance();
    if (router && IsInHub() && router->TryStartPlayerNavigation(npcId)) return;
    // Any one of the three is enough for walking; the jump is left for when none holds.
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
    UI().PlayUIExitTransition([npcId] {
            // Forcing the walk keeps MoveToNpc from the jump, which would bring a second
            // transition inside this one.
            MoveToNpc({{"npc_name", npcId}, {"is_force_walk", true}});
            return Task<>();
        })
        .Forget();
}

}  // namespace client
