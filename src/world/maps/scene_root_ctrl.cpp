/*
 * Runs what belongs to a scene as a whole: its music, the visibility of its objects, its weather
 * and the hold on the player's movement. Started begins the music, listens for the music switch
 * and enters the game state; later ShowScene is called as screens cover or uncover the scene.
 * Transitions between screens use a narrower way that changes only the objects and the weather
 * effects.
 */
#include "world/maps/scene_root_ctrl.h"

#include <algorithm>

#include "app/const.h"
#include "app/in_game_states.h"
#include "core/audio_ctrl.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "data/tables/rows/area_base.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "net/mud_server_mgr.h"
#include "world/maps/neighbours.h"

namespace client {

REGISTER(SceneRootCtrl)

void SceneRootCtrl::Started() {
    PlayBGM();
    subscriptions.Listen<&SceneRootCtrl::OnMusicSwitched>(PlayerSetting::Volume::BgmVolume.changed);
    CommonServices::MainFlowManager().Set<EnterGameState>();
    // The exchange empties MoveToNpc as it is read, so the request goes out once and not again
    // with the next scene.
    if (const auto npc = std::exchange(Const::Get().MoveToNpc, ""); IsValid(npc))
        CommonServices::ServerManager().SClick.SendData("lobby_map", npc);
}

void SceneRootCtrl::OnMusicSwitched(bool isOn) {
    if (isOn) PlayBGM();
}

bool SceneRootCtrl::UseWeather() const {
    return std::ranges::find(sceneUseWeather, Scenes::CurrentName()) != sceneUseWeather.end();
}

// An invalid id or one without a row returns before StopAll, so the music that is playing goes on.
void SceneRootCtrl::PlayBGM(const std::string& id) {
    const auto* area = IsValid(id) ? Find<area_base>(id) : nullptr;
    if (!area) return;
    auto& audio = AudioCtrl::GetInstance();
    audio.StopAll();
    audio.Play(area->area_bgm, true, AudioType::BGM);
}

// Hiding begins the hold on movement and stops the player's character; showing ends the hold and
// also drops an automatic walk that was under way, so it does not resume. The button for a near
// NPC is looked for last, when the objects are active again.
void SceneRootCtrl::ShowScene(bool on) {
    auto& world = Const::Get();
    auto* characters = ICharacterCtrl::Current();
    const bool hasMe = characters && characters->GetMePlayerId() != 0;
    if (!on) {
        moveHold.Begin();
        Tell(&IMyCharacter::StopMePlayerMove, false);
    } else {
        moveHold.End();
        if (hasMe && world.autoWalk == AutoWalkMode::walking) {
            world.autoWalk = AutoWalkMode::none;
            world.isAutoWalkByMiniMapMode = false;
            world.AutoWalkByNpcID.clear();
        }
    }
    Tell(&IWeatherCtrl::Show, UseWeather());
    if (sceneObjRoot) sceneObjRoot->SetActive(on);
    if (on && hasMe) characters->FindNearNpcButton();
}

void SceneRootCtrl::SetSceneObjRootActiveForUITransition(bool isActive) {
    if (!sceneObjRoot) {
        Log::Error("[SceneRootCtrl] sceneObjRoot 未綁定，無法切換 UI 轉場用場景顯示");
        return;
    }
    Tell(&IWeatherCtrl::SetWeatherEffectsActiveForUITransition, isActive);
    sceneObjRoot->SetActive(isActive);
}

}  // namespace client
