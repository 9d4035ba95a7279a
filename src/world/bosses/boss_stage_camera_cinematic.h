#pragma once

#include "app/move_hold.h"
#include "game/stages/screens/stage_ui.h"
#include "router/neighbours.h"
#include "world/bosses/boss_shot.h"
#include "world/bosses/others_hidden.h"

namespace client {

/// The way to a boss who stands in the scene: everybody else disappears, the camera goes to him, and the panel of his
/// stage appears beside him. Leaving the stage leads back. Whatever comes between, the scene is the player's again
/// afterwards.
class BossStageCameraCinematic : public IBossStageCamera::Session,
                                 public std::enable_shared_from_this<BossStageCameraCinematic> {
 public:
    /// Null, with a line in the log, without a camera that follows the player. One that still runs ends.
    static std::shared_ptr<BossStageCameraCinematic> TryCreate(SceneActor& boss, const BossStageCameraConfig& config);

    Task<bool> PlayStageUIEnterAsync(std::function<void()> openStageUI) override;
    /// Where the stage screen has opened already, and waits for this.
    Task<bool> PlayLoadedStageUIEnterAsync();
    void RestoreImmediately() override;

 private:
    BossStageCameraCinematic(SceneActor& boss, const BossStageCameraConfig& config);

    void TakeScene();
    Task<bool> WaitForStageUI();
    Task<bool> PlayBeside();
    Task<> ShowPanel();
    Task<> Leave();
    Task<> GoBack();

    std::string bossNpcId;
    Ref<SceneActor> boss;
    BossStageCameraConfig config;
    std::shared_ptr<BossShot> shot;
    OthersHidden others;
    Ref<StageUI> stageUI;
    MoveHold moveHold;
    bool isLeaving = false, isOver = false;
};

}  // namespace client
