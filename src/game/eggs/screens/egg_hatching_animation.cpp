/*
 * Shows an egg hatching in three steps, to be called in this order: Show dresses the egg and the
 * creature, Play runs the animation and then the two seconds of joy, FadeOut clears the view. Play
 * stops waiting when Hide sets the closed signal or when ten seconds have passed.
 */
#include "game/eggs/screens/egg_hatching_animation.h"

#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "render/spine_md.h"

namespace client {

REGISTER(EggHatchingAnimation)
REGISTER(EggTrainingCompleted)

namespace {

constexpr const char* happyAnimation = "MM_i_happy_001";

}  // namespace

void PlayHappy(SpineMD& creature) {
    creature.SkeletonGraphicPlayOnce(happyAnimation);
}

Task<> EggHatchingAnimation::Show(std::shared_ptr<const Pet> pet) {
    constexpr const char* skins[] = {"Blue_Egg", "Red_Egg", "Green_Egg"};
    Object().SetActive(true);
    // FadeOut leaves the alpha at 0, so a second showing would be invisible without this.
    whole->SetAlpha(1);
    nameTxt->SetText(Text(pet->data.Name()));
    const int element = int(pet->data.Element());
    if (element >= 1 && element <= 3)
        animationMD->SetAvatarRenderOrder(skins[element - 1]);
    else
        Log::Error("[EggHatchingAnimation] 找不到屬性 {} 的蛋造型", element);
    const auto kind = std::make_shared<const PetData>(pet->data);
    return WithoutResult(
        SpineGraphicTransition::ApplyPreparedBeastAsync(personSpine, kind, nullptr, "EggHatchingAnimation"));
}

Task<> EggHatchingAnimation::Play() {
    constexpr double longest = 10;
    // Renewed before the trigger, so that a Hide from an earlier run doesn't end this wait at
    // once.
    closed.Renew();
    spineAnimator->SetTrigger("Hatching");
    try {
        co_await Within(longest, closed.Wait(), this);
    } catch (const TimedOut&) {
        // Logged and then passed over: the creature still gets its moment, and the caller isn't
        // held up.
        Log::Error("[EggHatchingAnimation] 孵化動畫未結束");
    }
    co_await completed->Play();
}

Task<> EggHatchingAnimation::FadeOut() {
    constexpr float seconds = 0.35f;
    co_await TweenAlpha(*whole, 0, seconds).Ended(this);
    Object().SetActive(false);
}

void EggHatchingAnimation::Hide() {
    closed.Set();
}

Task<> EggTrainingCompleted::Play() {
    constexpr double seconds = 2;
    PlayHappy(*personSpine);
    co_await Delay(seconds, this);
}

}  // namespace client
