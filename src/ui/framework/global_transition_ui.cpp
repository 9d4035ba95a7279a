/*
 * Covers the screen with a black image during a scene change. Enter brings it in and Exit takes it
 * away, by a fade, a slide or PaintWipe; an animation meant for the other direction is logged and
 * replaced by the fade. ExplainLongWait adds the loading picture if the wait goes on. Two
 * Generations stop what is no longer wanted: darkness the delay before the picture, waits the loop
 * that writes its text. Reset ends all of it and leaves nothing to see.
 */
#include "ui/framework/global_transition_ui.h"

#include "engine/base/log.h"
#include "engine/render/material.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(GlobalTransitionUI)

namespace {

/// Goes from 0 to 1 at any time scale, fast at first.
Tween Run(Component* target, float seconds, std::function<void(float part)> apply) {
    return Tween::Make(target, seconds, std::move(apply)).SetEase(Ease::OutCubic).SetUnscaled();
}

}  // namespace

void GlobalTransitionUI::InitOnceComponents() {
    Reset();
}

void GlobalTransitionUI::Update() {
    const auto* screens = UIManager::Instance();
    auto* canvas = Get<Canvas>();
    // The order can change while this object lives, so it is compared in each update but set only
    // when it differs.
    if (canvas && screens && canvas->Order() != screens->CurtainOrder()) canvas->SetOrder(screens->CurtainOrder());
}

Task<> GlobalTransitionUI::Enter(SceneTransitionStepArgs step) {
    using Id = SceneTransitionAnimationId;
    // Counted from the first wipe, even offsets enter and odd ones leave, and half the offset is
    // the scheme: 4 enters with index 2, and 5 leaves with it. The ids of the wipes have to stay
    // in such pairs; those before them give a negative offset.
    const int brush = int(step.animation) - int(Id::PaintWipeScheme1Enter);
    if (step.animation == Id::LeftToMid || step.animation == Id::RightToMid)
        co_return co_await Slide(step.animation == Id::LeftToMid ? -1 : 1, true, step.seconds);
    if (brush >= 0 && brush % 2 == 0) co_return co_await PaintWipe(brush / 2, true, step.seconds);
    if (step.animation != Id::Default)
        Log::Error("[UIManager] 進場不支援的轉場動畫代號：{}，改用預設淡入淡出", int(step.animation));
    co_await FadeBlack(0, 1, step.seconds);
}

Task<> GlobalTransitionUI::Exit(SceneTransitionStepArgs step) {
    using Id = SceneTransitionAnimationId;
    const int brush = int(step.animation) - int(Id::PaintWipeScheme1Enter);
    if (step.animation == Id::MidToLeft || step.animation == Id::MidToRight)
        co_return co_await Slide(step.animation == Id::MidToLeft ? -1 : 1, false, step.seconds);
    if (brush >= 0 && brush % 2 == 1) co_return co_await PaintWipe(brush / 2, false, step.seconds);
    if (step.animation != Id::Default)
        Log::Error("[UIManager] 出場不支援的轉場動畫代號：{}，改用預設淡入淡出", int(step.animation));
    // A slide moves the image, and a fade covers the screen only from the middle.
    blackImage->Rect().SetAnchoredPosition({0, 0});
    co_await FadeBlack(1, 0, step.seconds);
}

Task<> GlobalTransitionUI::FadeBlack(float fromAlpha, float toAlpha, float seconds) {
    SetBlackAlpha(fromAlpha);
    co_await Run(this, seconds,
                 [this, fromAlpha, toAlpha](float part) { SetBlackAlpha(fromAlpha + (toAlpha - fromAlpha) * part); });
}

Task<> GlobalTransitionUI::Slide(float side, bool isEnter, float seconds) {
    // With a width of 1000 and side -1, a quarter of the way is at -750 when entering and at -250
    // when leaving.
    const float aside = side * blackImage->Rect().Width();
    const auto place = [this, isEnter, aside](float part) {
        blackImage->Rect().SetAnchoredPosition({aside * (isEnter ? 1 - part : part), 0});
    };
    // Set before the tween takes its first step, so that the image is not seen opaque in its old
    // place.
    place(0);
    SetBlackAlpha(1);
    co_await Run(this, seconds, place);
}

void GlobalTransitionUI::Reset() {
    // Tweens end first, as their next step would undo the values set below. The picture is a
    // target of its own and needs its own kill.
    Tween::KillTarget(*this);
    waits.End();
    darkness.End();
    blackImage->Rect().SetAnchoredPosition({0, 0});
    blackImage->SetMaterial(nullptr);
    SetBlackAlpha(0);
    if (!loadingPicture) return;
    Tween::KillTarget(*loadingPicture);
    loadingPicture->SetAlpha(0);
    loadingPicture->Object().SetActive(false);
}

void GlobalTransitionUI::SetBlackAlpha(float alpha) {
    blackImage->SetAlpha(alpha);
}

void GlobalTransitionUI::SetBlackRaycastTarget(bool isEnable) {
    blackImage->SetTarget(isEnable);
}

Task<> GlobalTransitionUI::ExplainLongWait() {
    constexpr float secondsWithoutWord = 1;
    const auto run = darkness.Begin();
    co_await UnscaledDelay(secondsWithoutWord);
    // False when FadeLoadingPicture or Reset has ended darkness meanwhile, so a short wait does
    // not show the picture.
    if (run) FadeLoadingPicture(1, 0.2f);
}

void GlobalTransitionUI::FadeLoadingPicture(float toAlpha, float seconds) {
    // Also when fading out, or a delay that still runs would bring the picture back.
    darkness.End();
    if (!loadingPicture) return;
    Tween::KillTarget(*loadingPicture);
    if (toAlpha > 0) {
        loadingPicture->Object().SetActive(true);
        // A new run makes the loop of an earlier call stop, so that two do not write the same
        // label.
        PlayLoadingText(waits.Begin()).Forget();
    }
    TweenAlpha(*loadingPicture, toAlpha, seconds).SetEase(Ease::OutCubic).SetUnscaled();
}

Task<> GlobalTransitionUI::PlayLoadingText(Generation::Run run) {
    // Goes from one dot to three and starts over, a step each 0.1 seconds. Run and label are
    // checked after each delay, as either may have gone in it.
    for (size_t dots = 0; run && loadingText; dots = (dots + 1) % 3) {
        loadingText->SetText("Loading" + std::string(dots + 1, '.'));
        co_await UnscaledDelay(0.1);
    }
}

}  // namespace client
