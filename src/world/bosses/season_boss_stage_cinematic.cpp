/*
 * Remembers the season boss whom the player has addressed until an answer, a dialogue or a
 * cancellation takes him. Each of these empties the note, so one address leads to one cinematic at
 * most. The stage id goes to the screen as it came, without a check against the boss.
 */
#include "world/bosses/season_boss_stage_cinematic.h"

#include "app/config.h"
#include "core/common_services.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/scene_actor.h"
#include "world/bosses/boss_stage_camera_cinematic.h"

namespace client {

namespace {

/// Whom the player has addressed; null for anybody else.
ProcessState<Ref<SceneActor>> addressed;

SeasonBossStageCinematic theOne;

/// The gatekeeper's number comes before theirs.
bool IsSeasonBoss(const std::string& npcId) {
    // NC10012 passes, while NC10000 and NC10100 do not.
    return npcId.starts_with("NC100") && npcId != "NC10000";
}

}  // namespace

void SeasonBossStageCinematic::RegisterPendingStageUIContext(SceneActor& who) {
    // Any address that fails one of the tests replaces an earlier boss with null.
    const bool isBoss = Config::SceneName::IsSeasonScene(CommonServices::curSceneName()) && IsSeasonBoss(who.npcID);
    *addressed = isBoss && !UI().CheckIsShowing(UIType::StageUI) ? &who : nullptr;
}

void SeasonBossStageCinematic::ClearPendingStageUIContext(const std::string& reason) {
    if (const auto boss = std::exchange(*addressed, nullptr))
        Log::Info("[季賽] 清除待播運鏡 npcID:{}, reason:{}", boss->npcID, reason);
}

std::string SeasonBossStageCinematic::TryConsumePendingNpcDialogueContext(const std::string& reason) {
    const auto boss = std::exchange(*addressed, nullptr);
    // An empty id means that nobody was noted. Once he is handed over, TryPlayPendingStageUI finds
    // nobody and returns false.
    if (!boss) return {};
    Log::Info("[季賽] 將待播運鏡改交給 NPC DialogueUI npcID:{}, reason:{}", boss->npcID, reason);
    return boss->npcID;
}

bool SeasonBossStageCinematic::TryPlayPendingStageUI(const std::string& stageId) {
    const auto boss = std::exchange(*addressed, nullptr);
    if (!boss) return false;
    const auto camera =
        BossStageCameraCinematic::TryCreate(*boss, {.LogPrefix = "[季賽]", .TempObjectPrefix = "SeasonBoss"});
    // False here, as without a boss, means that no screen was opened; the note is used up even so.
    if (!camera) return false;
    camera->PlayStageUIEnterAsync([stageId] { UI().ShowNext(UIType::StageUI, stageId).Forget(); }).Forget();
    return true;
}

}  // namespace client
