/*
 * Opens a stage along one of two paths, depending on whether a trip the server was asked for is
 * still waiting for this screen. If one is, OpenBehindCurtain runs as that trip's last step;
 * otherwise StageInfoUI goes on by itself. Both ask in the same order: entry guard, event boss,
 * stage data, season boss, and only then the plain screen. Whoever takes the stage over ends the
 * search.
 */
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "router/neighbours.h"
#include "router/pending_sgoto.h"
#include "story/events/screens/stage_ui_entry_guard.h"
#include "ui/framework/ui_manager.h"

// The stage screen, as the server opens it. Before a boss the camera goes to him first.
namespace client {

namespace {

constexpr const char* blocked = "StageUI 進入攔截";

ProcessState<StageEntrance> entrance;

bool IsKnown(const std::string& stageId) {
    if (Player().GetStage(stageId)) return true;
    Log::Error("[StageInfoUI] DataCenter.GetStage 回傳 null，無法開啟 StageUI。stageId:{}", stageId);
    return false;
}

bool IsOpenedBySeasonBoss(const std::string& stageId) {
    auto* boss = ISeasonBossStageCinematic::Current();
    return boss && boss->TryPlayPendingStageUI(stageId);
}

/// Behind the curtain of the trip that led to the boss.
Task<> OpenBehindCurtain(std::string stageId, std::shared_ptr<PendingSgoto> pending) {
    auto* eventBoss = IEventBossStageCinematic::Current();
    if (StageUIEntryGuard::TryBlockStageUI(stageId, StageUIEntryGuardSource::SGotoTransition)) {
        if (eventBoss) eventBoss->ClearPendingLoadedStageUIContext(blocked);
        co_return;
    }
    // Without an action the ordinary checks below decide; an action without play ends here with
    // nothing shown.
    if (const auto way = eventBoss ? eventBoss->TryCreatePendingLoadedStageUIEnterAction(stageId) : std::nullopt) {
        if (!way->play) co_return;
        // Set before the screen is shown and put back when showing fails, so that a later plain
        // opening does not inherit the boss's entrance.
        NextStageEntrance() = StageEntrance::BossCinematic;
        if (!co_await UI().ShowNext(UIType::StageUI, way->args)) {
            NextStageEntrance() = StageEntrance::Plain;
            co_return;
        }
        pending->afterLoading = way->play;
    } else if (!IsKnown(stageId)) {
        co_return;
    } else if (!IsOpenedBySeasonBoss(stageId)) {
        co_await UI().ShowNext(UIType::StageUI, stageId);
    }
    // Also reached when the season boss took over, so the task lasts until the screen is there
    // whoever opened it.
    co_await WaitUntilUiShowing(UIType::StageUI);
}

}  // namespace

StageEntrance& NextStageEntrance() {
    return *entrance;
}

void SystemUiManager::StageInfoUI(const std::string& stageId) {
    // Stage id and trip are copied, because the callback may run after this call has returned.
    const auto open = [stageId, pending = pendingSgoto] { return OpenBehindCurtain(stageId, pending); };
    if (TryHandlePendingSgotoTransition(SgotoTransitionTarget::StageUI, open)) return;

    auto* eventBoss = IEventBossStageCinematic::Current();
    if (StageUIEntryGuard::TryBlockStageUI(stageId, StageUIEntryGuardSource::SLook)) {
        if (eventBoss) eventBoss->ClearPendingStageUIContext(blocked);
        return UI().TryUnlockDialogueTouchAfterNonDialogueResponse(blocked);
    }
    if (eventBoss && eventBoss->TryPlayPendingStageUI(stageId)) return;
    if (IsKnown(stageId) && !IsOpenedBySeasonBoss(stageId)) UI().ShowNext(UIType::StageUI, stageId).Forget();
}

}  // namespace client
