/*
 * Opens the stage screen for world bosses and nightmare stages. The boss table links an NPC with
 * an episode, the episode row gives the stage id, and a missing link ends the attempt before a
 * screen opens. The way there then depends on the place: directly in the hub, by navigation from
 * an away scene, or after a camera ride in WorldBoss. ShowBossStageAsync wraps the transition,
 * marking the boss entrance beforehand and resetting it afterwards.
 */
#include "app/config.h"
#include "app/current_scene.h"
#include "core/popup_text.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "game/stages/episode.h"
#include "router/neighbours.h"
#include "router/system_ui_manager.h"
#include "story/events/activity_data.h"
#include "story/events/event_definitions.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/world_bosses.h"
#include "world/maps/world_state.h"

// The stage screen of bosses that come for a time. In the plaza the camera goes to the boss first.
namespace client {

namespace {

// Both ids serve as search keys, npcId in WorldBossEpisodeOf and episodeId in BossOf. CameraConfig
// picks one of the two places by the side the player is on.
struct Boss {
    const char *npcId, *episodeId;
    glm::vec2 placeSeenFromRight, placeSeenFromLeft;  ///< in the picture
};
constexpr const char* firstOfPlaza = "NC00021";
constexpr const char* secondOfPlaza = "NC00022";
const Boss bosses[] = {{firstOfPlaza, "EP02001", {0.83f, 0}, {0.77f, 0}},
                       {secondOfPlaza, "EP02002", {0.80f, 0.15f}, {0.82f, 0.15f}},
                       {"NC00034", "EP02003", {0.83f, 0}, {0.77f, 0}}};

const Boss* BossOf(const std::string& episodeId) {
    // The ids in the table are compared with the std::string by content, not by pointer.
    const auto* found = std::ranges::find(bosses, episodeId, &Boss::episodeId);
    if (found != std::end(bosses)) return found;
    Log::Error("[世界Boss] 未支援的世界 BOSS 章節，episodeId:{}", episodeId);
    return nullptr;
}

/// Empty, with a line in the log, while he cannot be fought.
std::string StageOf(const std::string& episodeId) {
    // Three things are needed: a row, a valid stage_id_1 in it, and a stage of that id in the
    // player's data. The first one that is lacking decides the log line.
    const auto* row = Find<episode_data>(episodeId);
    if (!row || IsInvalid(row->stage_id_1))
        Log::Error("[世界Boss] 找不到世界 BOSS 關卡設定，episodeId:{}", episodeId);
    else if (!Player().GetStage(row->stage_id_1))
        Log::Error("[世界Boss] Server runtime 尚未建立世界 BOSS 關卡，episodeId:{}, stageId:{}", episodeId,
                   row->stage_id_1);
    else
        return row->stage_id_1;
    return {};
}

void ShowWorldBossRestMessage() {
    ShowPopupText(Text("activity_10028"));
}

/// With the screen's own entrance for bosses.
Task<bool> ShowBossStageAsync(Arg args, std::string stageId, AsyncAction beforeShow = {}) {
    constexpr float BossStageSlideSeconds = 0.2f;
    // Shared state outside this coroutine, so it must be set before the screen is opened.
    NextStageEntrance() = StageEntrance::Boss;
    // Runs when the coroutine ends, by result or by exception. Without it the boss entrance would
    // stay set for the next plain stage.
    const ScopeExit end([] {
        NextStageEntrance() = StageEntrance::Plain;
        Tell(&IBossStageEntrance::CompleteBossStageEnterTransitionImmediately);
    });
    // The stage is looked up when the hook runs, not here, because the screen has yet to be opened
    // at this point.
    const auto prepare = [stageId] {
        if (auto* stage = IBossStageEntrance::Current())
            stage->PrepareBossStageEnterTransitionBeforeFadeOut();
        else
            Log::Error("[世界Boss] StageUI 顯示完成後找不到元件，stageId:{}", stageId);
        // The work is already done; the empty task only satisfies the hook's type.
        return Task<>();
    };
    const auto during = [] {
        auto* stage = IBossStageEntrance::Current();
        // Without a stage component the transition simply goes on, with nothing to play beside it.
        return stage ? stage->PlayBossStageEnterTransitionDuringFadeOutAsync() : Task<>();
    };
    const auto after = [] {
        auto* stage = IBossStageEntrance::Current();
        return stage ? stage->PlayBossStageEnterTransitionAfterFadeOutAsync(BossStageSlideSeconds) : Task<>();
    };
    // ShowBossStage hands in no beforeShow, so isTrip is false there; the navigation callers pass
    // on the action they were given.
    const bool isTrip = beforeShow != nullptr;
    const NavigationHooks hooks{
        .beforeShow = beforeShow, .beforeExit = prepare, .exitParallel = during, .afterExit = after};
    co_return co_await UI().ShowNextWithUITransition(UIType::StageUI, args, isTrip, hooks);
}

void ShowBossStage(const std::string& stageId) {
    // The first stageId becomes the screen's argument, the second is for the log.
    ShowBossStageAsync(stageId, stageId).Forget();
}

// For the first boss, a player on the right gives a target place of 0.83 across, a player on the
// left 0.77.
BossStageCameraConfig CameraConfig(const Boss& boss, bool isPlayerOnRight) {
    return {.LogPrefix = "[世界Boss]",
            .TempObjectPrefix = "WorldBoss",
            .TargetFixedRatioViewport = isPlayerOnRight ? boss.placeSeenFromRight : boss.placeSeenFromLeft,
            .MaxStepWorldShift = 0.77f,
            .TargetZoom = 0.2f};
}

// The session is shared by value, so it lives as long as the ride does, even after WorldBoss has
// returned.
Task<> PlayCamera(std::shared_ptr<IBossStageCamera::Session> camera, std::string npcId,
                  std::function<void()> openStageUI) {
    try {
        co_await camera->PlayStageUIEnterAsync(openStageUI);
    } catch (const OperationCancelled&) {
        // Being cancelled is no error, so the camera is put back without a log line.
        camera->RestoreImmediately();
    } catch (const std::exception& error) {
        Log::Error("[世界Boss] BOSS 演出發生例外：npcID:{}, err:{}", npcId, error.what());
        camera->RestoreImmediately();
    }
}

}  // namespace

// Null for an id outside the table, which includes the empty one that
// OpenCurrentPlazaWorldBossStage may pass.
const char* SystemUiManager::WorldBossEpisodeOf(const std::string& npcId) {
    const auto* found = std::ranges::find(bosses, npcId, &Boss::npcId);
    return found == std::end(bosses) ? nullptr : found->episodeId;
}

void SystemUiManager::OpenWorldBossActivity(const std::string& episodeId, std::function<void()> beforeOpen) {
    const auto* boss = BossOf(episodeId);
    // The boss must be known before his npcId can be used for the unlock check.
    if (!boss || !CheckNavigationUnlocked(boss->npcId)) return;
    if (!IsWorldBossActivityOpen(episodeId)) return ShowWorldBossRestMessage();
    const auto stageId = StageOf(episodeId);
    if (stageId.empty()) return;
    // From an away scene the stage opens through navigation, which receives beforeOpen. The lambda
    // keeps its own copy of stageId, since it may run after this method has ended.
    if (Config::SceneName::IsAway(CommonServices::curSceneName()))
        return StartPlayerNavigation(true, std::move(beforeOpen), [stageId](AsyncAction prepare) {
            return ShowBossStageAsync(stageId, stageId, std::move(prepare));
        });
    // Neither away nor in the hub, the player is moved to the boss instead; beforeOpen is not run
    // on this way.
    if (!IsInHub()) return MoveToNpcWithUIExitTransition(boss->npcId);
    if (beforeOpen) beforeOpen();
    ShowBossStage(stageId);
}

void SystemUiManager::OpenCurrentPlazaWorldBossStage() {
    const auto& map = *Player().miniMap;
    // If both dots are lit, the first boss wins. With none, npcId is empty, no episode is found,
    // and the rest message follows.
    const char* npcId = map.HasRedDot(MiniMap::UnlimitedHealthBoss1)   ? firstOfPlaza
                        : map.HasRedDot(MiniMap::UnlimitedHealthBoss2) ? secondOfPlaza
                                                                       : "";
    const char* episodeId = WorldBossEpisodeOf(npcId);
    if (!episodeId || !IsWorldBossActivityOpen(episodeId)) return ShowWorldBossRestMessage();
    if (const auto stageId = StageOf(episodeId); !stageId.empty()) ShowBossStage(stageId);
}

void SystemUiManager::OpenNightmareWorldBossStage(const std::string& stageId) {
    // Checked first, so that no Stage is made for an activity that isn't open.
    if (!NightmareStageActivityDefinition::TryGetActiveByStage(stageId))
        return Log::Error("[噩夢關卡] 找不到 Server 目前開放的活動設定，stageId:{}", stageId);
    const auto stage = std::make_shared<Stage>(stageId);
    if (!stage->data.HasData()) return Log::Error("[噩夢關卡] 無法建立 StageUI 關卡資料，stageId:{}", stageId);

    // Carries the finished Stage instead of a bare id, together with the nightmare presentation.
    // The lambda below copies it, and both copies share the one Stage.
    const StageUIOpenArgs args{stage, TeamUse::Main, BossStagePresentationType::Nightmare};
    if (Config::SceneName::IsAway(CommonServices::curSceneName()))
        StartPlayerNavigation(true, {}, [args, stageId](AsyncAction prepare) {
            return ShowBossStageAsync(args, stageId, std::move(prepare));
        });
    else
        ShowBossStageAsync(args, stageId).Forget();
}

void SystemUiManager::WorldBoss(const std::string& episodeId) {
    const auto* boss = BossOf(episodeId);
    // An unknown episode also leaves this empty, so one test below covers both failures.
    const auto stageId = boss ? StageOf(episodeId) : std::string();
    if (stageId.empty()) return UI().TryUnlockDialogueTouchAfterNonDialogueResponse("世界Boss");
    // The camera ride is for places outside the hub.
    if (IsInHub()) return ShowBossStage(stageId);

    const auto openStageUI = [stageId] { UI().Show(UIType::StageUI, stageId).Forget(); };
    auto* cameras = IBossStageCamera::Current();
    const auto isPlayerOnRight = cameras ? cameras->IsPlayerOnRight(boss->npcId) : std::nullopt;
    // This asks whether there is an answer at all. A player on the left holds false, which is
    // still an answer and goes on to the ride.
    if (!isPlayerOnRight) {
        Log::Error("[世界Boss] 無法播放 BOSS 演出：找不到 BOSS 目標，epid:{}", episodeId);
        return openStageUI();
    }
    // cameras cannot be null here, because a null one gave no answer above.
    const auto camera = cameras->TryCreate(boss->npcId, CameraConfig(*boss, *isPlayerOnRight));
    // Without a session the screen still opens, just without the ride.
    if (!camera) return openStageUI();
    Tell(&INpcCtrl::FaceToFace, boss->npcId);
    PlayCamera(camera, boss->npcId, openStageUI).Forget();
}

}  // namespace client
