/*
 * Runs the meeting with a boss from the hidden scene to the closed stage screen. TryCreate ends
 * the session before and makes a new one; one of the two play methods then clears the scene, and
 * PlayBeside runs camera and panel together. The exit it registers on the screen leads through
 * Leave. Failures, closing and the normal way out all end in RestoreImmediately, which works once.
 * Steps that have waited look at isLeaving and isOver to see whether they have been overtaken.
 */
#include "world/bosses/boss_stage_camera_cinematic.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/task/combine.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/meeting_places.h"
#include "world/actors/npc_ctrl.h"
#include "world/camera/camera_move.h"
#include "world/maps/neighbours.h"

namespace client {

namespace {

// Weak, so it keeps no finished session alive; TryCreate needs it to end one that still runs.
ProcessState<std::weak_ptr<BossStageCameraCinematic>> latest;

/// For those who know a boss by his id.
struct BossStageCamera : IBossStageCamera {
    static SceneActor* Find(const std::string& npcId) {
        const auto* all = NpcCtrl::Instance();
        return all ? all->FindActor(npcId) : nullptr;
    }
    std::optional<bool> IsPlayerOnRight(const std::string& npcId) const override {
        const auto* boss = Find(npcId);
        return boss ? SceneCharacterFacingTool::TryGetIsPlayerOnRightOfTarget(boss->Position()) : std::nullopt;
    }
    std::shared_ptr<Session> TryCreate(const std::string& npcId, const BossStageCameraConfig& config) override {
        auto* boss = Find(npcId);
        return boss ? BossStageCameraCinematic::TryCreate(*boss, config) : nullptr;
    }
} byId;

}  // namespace

std::shared_ptr<BossStageCameraCinematic> BossStageCameraCinematic::TryCreate(SceneActor& boss,
                                                                              const BossStageCameraConfig& config) {
    // Must come before the new shot is made: that notes the camera's present state as the one to
    // return to, and would otherwise note the temporary target of the session before.
    if (const auto before = latest->lock()) before->RestoreImmediately();
    const auto* camera = CameraMove::Instance();
    if (!camera || !camera->target || !camera->eyeFar) {
        Log::Error("{} 無法播放 BOSS 演出：找不到 CameraMove 或鏡頭目標，npcID:{}", config.LogPrefix, boss.npcID);
        return nullptr;
    }
    // The constructor is private, out of reach for make_shared. It uses the camera's instance
    // unchecked, hence the test above.
    const std::shared_ptr<BossStageCameraCinematic> made(new BossStageCameraCinematic(boss, config));
    *latest = made;
    return made;
}

BossStageCameraCinematic::BossStageCameraCinematic(SceneActor& who, const BossStageCameraConfig& how)
    : bossNpcId(who.npcID),
      boss(&who),
      config(how),
      shot(std::make_shared<BossShot>(*CameraMove::Instance(), who, how)) {}

// ---- the way in

Task<bool> BossStageCameraCinematic::PlayStageUIEnterAsync(std::function<void()> openStageUI) {
    TakeScene();
    // Set before the screen opens, so that it finds the entrance; its return to Plain is what
    // WaitForStageUI looks for.
    NextStageEntrance() = StageEntrance::BossCinematic;
    openStageUI();
    if (co_await WaitForStageUI()) co_return co_await PlayBeside();
    RestoreImmediately();
    co_return false;
}

Task<bool> BossStageCameraCinematic::PlayLoadedStageUIEnterAsync() {
    // This is no coroutine itself, so the scene is cleared at the call.
    TakeScene();
    return PlayBeside();
}

/// Nobody but the boss is to be seen, and the player goes nowhere.
void BossStageCameraCinematic::TakeScene() {
    Tell(&IMyCharacter::StopMePlayerMove, false);
    UI().Hide(UIType::MainUI3D);
    if (boss) others.Hide(*boss);
}

Task<bool> BossStageCameraCinematic::WaitForStageUI() {
    // A stage screen that was open before has not taken the entrance yet.
    const auto isThere = [] {
        return NextStageEntrance() == StageEntrance::Plain && UI().CheckIsShowing(UIType::StageUI);
    };
    const double latestTime = Clock::UnscaledTime() + config.WaitUiSeconds;
    if (!isThere()) co_await Until([&] { return isOver || isThere() || Clock::UnscaledTime() >= latestTime; });
    // Asked first, so a session that was ended during the wait doesn't go on even if the screen is
    // there.
    if (isOver) co_return false;
    if (isThere()) co_return true;
    // Withdrawn, so that a screen opened later doesn't take an entrance meant for this one.
    NextStageEntrance() = StageEntrance::Plain;
    Log::Error("{} 等待 StageUI 顯示超時，npcID:{}", config.LogPrefix, bossNpcId);
    co_return false;
}

Task<bool> BossStageCameraCinematic::PlayBeside() {
    stageUI = UI().GetComponent<StageUI>(UIType::StageUI);
    if (!stageUI || !boss) {
        Log::Error("{} 無法播放 StageUI 進場：找不到 StageUI 或 BOSS，npcID:{}", config.LogPrefix, bossNpcId);
        RestoreImmediately();
        co_return false;
    }
    // This frame and the two callbacks on the screen share ownership of the session.
    const auto self = shared_from_this();
    stageUI->cinematic.RegisterExit([self] { return self->Leave(); });
    // For a screen that closes without Leave. After Leave the scene is restored already, and this
    // call does nothing.
    stageUI->AddCloseAction([self] { self->RestoreImmediately(); });
    co_await All({shot->GoToBoss(), ShowPanel()});
    co_return !isLeaving && !isOver;
}

/// Halfway there, or once it has loaded.
Task<> BossStageCameraCinematic::ShowPanel() {
    co_await UnscaledDelay(config.MoveDuration / 2);
    co_await UI().WaitUITransitionReady(UIType::StageUI);
    // Both waits above can outlast the screen or the session, so everything is asked again.
    if (stageUI && stageUI->IsDisplayed() && !isLeaving && !isOver)
        co_await stageUI->cinematic.FadeIn(config.MoveDuration);
}

// ---- the way out

/// First the panel goes, then the camera, and at last the screen.
Task<> BossStageCameraCinematic::Leave() {
    // Set before anything else: it keeps a waiting ShowPanel from fading in, and
    // RestoreImmediately from showing the panel in full while it fades out.
    isLeaving = true;
    co_await All({stageUI->cinematic.FadeOut(config.ZoomOutDuration), GoBack()});
    if (!stageUI || !stageUI->IsDisplayed()) co_return;
    // Has to be asked before Close, after which the screen is no longer on top.
    const bool wasOnTop = UI().TopNormalUI() == stageUI.Get();
    stageUI->Close();
    if (auto* below = wasOnTop ? UI().TopNormalUI() : nullptr) below->Display();
    Tell(&ICharacterCtrl::FindNearNpcButton);
}

Task<> BossStageCameraCinematic::GoBack() {
    co_await UnscaledDelay(config.ZoomOutDuration / 2);
    // The session may have ended during the delay, and then the camera is already back.
    if (!isOver) co_await shot->GoBack();
    RestoreImmediately();
}

void BossStageCameraCinematic::RestoreImmediately() {
    if (std::exchange(isOver, true)) return;
    moveHold.End();
    others.ShowAgain();
    shot->End();
    // Without a way out, the screen must be one that can be used and left.
    if (stageUI && stageUI->IsDisplayed() && !isLeaving) stageUI->ShowWithoutCinematic();
    // The camera has gone with its scene, so the main screen of another one is left alone.
    if (!shot->IsInScene()) return;
    // With a screen still open it stops here, which is why Leave looks for the button again after
    // closing.
    if (UI().HasAnyUI()) return;
    if (UI().GetUI(UIType::MainUI3D)) UI().Display(UIType::MainUI3D);
    UI().TryUnlockDialogueTouchAfterNonDialogueResponse("BOSS");
    Tell(&ICharacterCtrl::FindNearNpcButton);
}

}  // namespace client
