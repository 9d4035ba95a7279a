/*
 * Connects a stage named by the server with the boss whom the player has met, in two separate
 * ways. One keeps the actor he addressed and opens the stage screen with the camera's way to him;
 * the other keeps the id of a boss he is taken to, and plays over a screen that is already open.
 * Both use up their note with the first answer, whatever comes of it. Both also check the stage
 * against the boss's active activity before anything is shown.
 */
#include "world/bosses/event_boss_stage_cinematic.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/scene/transform.h"
#include "engine/task/combine.h"
#include "game/stages/episode.h"
#include "story/events/event_definitions.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/meeting_places.h"
#include "world/actors/npc_ctrl.h"
#include "world/bosses/boss_stage_camera_cinematic.h"

namespace client {

namespace {

using Activity = NightmareStageActivityDefinition;

ProcessState<Ref<SceneActor>> addressed;  // null for anybody else
ProcessState<std::string> travelledTo;    // his npcID; he stands in another scene so far

EventBossStageCinematic theOne;

/// What the stage screen shows of that boss; nothing, with a line in the log, when the stage is not his.
std::optional<StageUIOpenArgs> TryCreateStageUIOpenArgs(const std::string& npcId, const std::string& stageId) {
    // Asked again here, since the activity may have ended after the boss was noted.
    const auto activity = Activity::TryGetActiveByNpc(npcId);
    if (!activity) {
        Log::Error("[活動BOSS] 無法開啟 StageUI：找不到 NPC 對應的 Server 開放噩夢活動，npcID:{}, stageId:{}", npcId,
                   stageId);
        return {};
    }
    // If the activity names one stage and the server another, nothing is opened for either.
    if (activity->StageId != stageId) {
        Log::Error(
            "[活動BOSS] Server 回傳關卡與 pending 活動不一致，停止開啟 StageUI。eventId:{}, npcID:{}, "
            "expectedStageId:{}, actualStageId:{}",
            activity->EventId, npcId, activity->StageId, stageId);
        return {};
    }
    // A stage object can be made for an unknown id too; only its data tells whether it exists.
    const auto stage = std::make_shared<Stage>(stageId);
    if (!stage->data.HasData()) {
        Log::Error("[活動BOSS] 無法開啟 StageUI：找不到 stage_data，stageId:{}", stageId);
        return {};
    }
    return StageUIOpenArgs{stage, TeamUse::Main, BossStagePresentationType::Nightmare};
}

BossStageCameraConfig ConfigFor(const SceneActor& boss) {
    BossStageCameraConfig config{.LogPrefix = "[活動BOSS]", .TempObjectPrefix = "EventBoss"};
    constexpr const char* tallBoss = "NC50007";
    if (boss.npcID != tallBoss) return config;
    // If the side can't be told, the player counts as on the right, which gives 0.8.
    const bool isPlayerOnRight =
        SceneCharacterFacingTool::TryGetIsPlayerOnRightOfTarget(boss.Position()).value_or(true);
    config.TargetFixedRatioViewport = {isPlayerOnRight ? 0.8f : 0.82f, 0};
    return config;
}

std::shared_ptr<BossStageCameraCinematic> TryFace(SceneActor& boss) {
    // The camera comes first, so nobody turns if there is to be no cinematic.
    const auto camera = BossStageCameraCinematic::TryCreate(boss, ConfigFor(boss));
    if (camera) SceneCharacterFacingTool::TryFaceToFace(boss);
    return camera;
}

/// Near enough to the player to talk to him.
SceneActor* FindNear(const std::string& npcId) {
    const auto* me = CharacterCtrl::GetMePlayer();
    const auto* all = NpcCtrl::Instance();
    auto* boss = me && all ? all->FindActor(npcId) : nullptr;
    // The edge counts as near: with a radius of 3, a boss at exactly 3 is found and one at 3.1 is
    // not. Without a player or a list of actors the answer is null.
    const bool isNear = boss && glm::distance(boss->Position(), me->GetTransform().Position()) <= me->npcTalkRadius;
    return isNear ? boss : nullptr;
}

/// Over the open stage screen. Both the player and his boss may still be on their way into the scene.
Task<> PlayAfterTravel(std::string npcId) {
    // The default configuration gives the limit, because the boss's own can't be made before he is
    // found.
    const double wait = BossStageCameraConfig().WaitUiSeconds;
    const bool isThere = co_await HoldsWithin(
        wait, [npcId] { return FindNear(npcId) != nullptr; }, &Clock::UnscaledTime);
    if (!isThere) Log::Error("[活動BOSS] 等待場景目標逾時：npcID:{}, seconds:{}", npcId, wait);
    // The screen is open and waits for its entrance, so a timeout or a missing camera must still
    // end in showing it plainly.
    if (const auto camera = isThere ? TryFace(*FindNear(npcId)) : nullptr)
        co_await camera->PlayLoadedStageUIEnterAsync();
    else if (auto* screen = UI().GetComponent<StageUI>(UIType::StageUI))
        screen->ShowWithoutCinematic();
}

}  // namespace

// ---- whom the player addresses

bool EventBossStageCinematic::TryRegisterPendingStageUIContext(SceneActor& who) {
    *addressed = Activity::TryGetActiveByNpc(who.npcID) ? &who : nullptr;
    // Addressing anybody else has put null here, so an earlier boss can't be matched with a later
    // answer.
    return *addressed != nullptr;
}

void EventBossStageCinematic::ClearPendingStageUIContext(const std::string& reason) {
    if (const auto boss = std::exchange(*addressed, nullptr))
        Log::Info("[活動BOSS] 清除待播運鏡 npcID:{}, reason:{}", boss->npcID, reason);
}

bool EventBossStageCinematic::TryPlayPendingStageUI(const std::string& stageId) {
    const auto boss = std::exchange(*addressed, nullptr);
    // False only if no boss was noted. A refused stage gives true, with no screen opened and the
    // dialogue's touch lock handed back.
    if (!boss) return false;
    const auto args = TryCreateStageUIOpenArgs(boss->npcID, stageId);
    if (!args) {
        UI().TryUnlockDialogueTouchAfterNonDialogueResponse("活動BOSS");
        return true;
    }
    const auto open = [args] { UI().ShowNext(UIType::StageUI, *args).Forget(); };
    // Without a camera the screen opens all the same, only without the cinematic.
    if (const auto camera = TryFace(*boss))
        camera->PlayStageUIEnterAsync(open).Forget();
    else
        open();
    return true;
}

// ---- to whom the player is taken

void EventBossStageCinematic::RegisterPendingLoadedStageUIContext(const std::string& bossNpcId) {
    // An id without an active activity leaves the note as it was.
    if (Activity::TryGetActiveByNpc(bossNpcId)) *travelledTo = bossNpcId;
}

void EventBossStageCinematic::ClearPendingLoadedStageUIContext(const std::string& reason) {
    if (const auto npcId = std::exchange(*travelledTo, {}); !npcId.empty())
        Log::Info("[活動BOSS] 清除 SGoto 待播運鏡 npcID:{}, reason:{}", npcId, reason);
}

std::optional<IEventBossStageCinematic::Entrance> EventBossStageCinematic::TryCreatePendingLoadedStageUIEnterAction(
    const std::string& stageId) {
    const auto npcId = std::exchange(*travelledTo, {});
    // The three results differ: no value if nobody was noted, an empty entrance if the stage was
    // refused, a filled one if it can be played.
    if (npcId.empty()) return {};
    const auto args = TryCreateStageUIOpenArgs(npcId, stageId);
    if (!args) return Entrance{};
    // Only the id is captured; the actor is looked up when the entrance plays, as he may not be in
    // the scene yet.
    return Entrance{.args = *args, .play = [npcId] { return PlayAfterTravel(npcId); }};
}

}  // namespace client
