/*
 * Plays the trial's last film and afterwards brings back the scene's music and lets the queue of
 * screens go on. That ending is shared by a film that closes and one that never starts, and a flag
 * keeps it to one run per attempt.
 */
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "router/system_ui_manager.h"
#include "story/guide/screens/help_page.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/video_player_ui.h"
#include "world/maps/scene_root_ctrl.h"

namespace client {

namespace {
constexpr double PendingCRewardWaitSeconds = 8;

bool ShowsRewards() {
    return UI().CheckIsShowing(UIType::ComnUI_Reward);
}
}  // namespace

Task<> SystemUiManager::WaitComnRewardUiFinishedAsync(bool waitPendingReward) {
    // Rewards may come later than the call for the film, so they get up to 8 seconds to appear.
    // Once they show, the wait for them to close has no limit.
    if (waitPendingReward && !ShowsRewards()) co_await HoldsWithin(PendingCRewardWaitSeconds, &ShowsRewards);
    if (ShowsRewards()) co_await Until([] { return !ShowsRewards(); });
}

Task<bool> SystemUiManager::TryShowTrailSFinalAsync(bool waitPendingReward) {
    const Ref<SystemUiManager> self(this);
    trailSFinalCloseHandled = false;
    const auto closed = [self] {
        if (self) self->HandleTrailSFinalClosed();
    };
    bool isPlaying = false;
    if (!UI().CheckIsShowing(UIType::VideoPlayerUI)) {
        co_await WaitComnRewardUiFinishedAsync(waitPendingReward);
        if (!UI().IsSceneTransitionRunning()) co_await AllPagesRead({});  // which nobody could close in the dark
        co_await UI().Show(UIType::VideoPlayerUI,
                           VideoPlayerDefine{.VideoName = "Trail_s_Final", .ActionEvent = closed});
        if (const auto* screen = UI().GetComponent<VideoPlayerUI>(UIType::VideoPlayerUI))
            co_await screen->WaitUntilPreparedAsync();
        isPlaying = UI().CheckIsShowing(UIType::VideoPlayerUI);
    }
    // Without a film no close event will come, so the ending is run from here.
    if (!isPlaying) closed();
    co_return isPlaying;
}

void SystemUiManager::HandleTrailSFinalClosed() {
    // The first call gets false and goes on; later ones return until the next attempt resets the
    // flag.
    if (std::exchange(trailSFinalCloseHandled, true)) return;
    if (auto* scene = SceneRootCtrl::Instance()) scene->PlayBGM();
    Notify(NotifyKey::CheckUiQueueFlag);
}

}  // namespace client
