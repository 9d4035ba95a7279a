/*
 * Keeps a boss panel unseen while a camera moves, fades it in and out, and runs a registered way
 * out. Show resets all this for a new visit, and inputBlocker takes the touches until the panel is
 * ready. When the player leaves, TryBeginExit tells the screen whether the way out takes over.
 */
#include "game/stages/screens/boss_cinematic_panel.h"

#include "core/common_services.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_base.h"

namespace client {

void BossCinematicPanel::Show(bool waits) {
    ForgetExit();
    fade.Kill();
    isInScene = waits;
    panel->Object().GetOrAdd<CanvasGroup>().SetAlpha(waits ? 0 : 1);
    SetInteraction(!waits);
}

void BossCinematicPanel::SetInteraction(bool canBeUsed) {
    inputBlocker->SetActive(!canBeUsed);
}

Task<> BossCinematicPanel::FadeIn(float seconds) {
    return Fade(1, seconds);
}

Task<> BossCinematicPanel::FadeOut(float seconds) {
    return Fade(0, seconds);
}

Task<> BossCinematicPanel::Fade(float alpha, float seconds) {
    SetInteraction(false);
    fade.Kill();
    auto& group = panel->Object().GetOrAdd<CanvasGroup>();
    if (seconds > 0) {
        fade = TweenAlpha(group, alpha, seconds).SetEase(Ease::OutCubic);
        // Only a completed fade in opens the panel to touches; after a fade out the blocker stays.
        if (alpha > 0) fade.OnComplete([this] { SetInteraction(true); });
        return fade.Ended(screen);
    }
    group.SetAlpha(alpha);
    SetInteraction(alpha > 0);
    return {};
}

void BossCinematicPanel::ForgetExit() {
    exit = {};
    isExitRunning = false;
}

bool BossCinematicPanel::TryBeginExit() {
    if (!exit) return false;
    if (IFight::IsOn()) {
        Log::Error("[StageUI] 戰鬥場景不能播放 BOSS 退場運鏡 scene:{}", CommonServices::curSceneName());
        ForgetExit();
        return false;
    }
    // The flag's old value decides, so a second call starts nothing and still returns true.
    if (!std::exchange(isExitRunning, true)) RunExit(screen, exit).Forget();
    return true;
}

// Holds its own copy of the way, so ForgetExit can clear the member while this one waits.
Task<> BossCinematicPanel::RunExit(Ref<UIBase> screen, AsyncAction way) {
    try {
        co_await way();
    } catch (const OperationCancelled&) {
        if (screen && screen->IsDisplayed()) screen->Close();
    } catch (const std::exception& error) {
        Log::Error("[StageUI] BOSS 運鏡退場失敗：{}", error.what());
        if (screen && screen->IsDisplayed()) screen->Close();
    }
}

}  // namespace client
