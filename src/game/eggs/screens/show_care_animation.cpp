/*
 * Shows the outcome of a care as text, egg picture, growing bar and egg movement, and leaves the
 * screen untouched when the argument is of another type.
 */
#include "game/eggs/screens/show_care_animation.h"

#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

REGISTER(ShowCareAnimation)

void ShowCareAnimation::OnShow(const Arg& obj) {
    constexpr float seconds = 0.75f;
    const auto* data = obj.As<ShowCareAnimationData>();
    if (!data) return;
    content->SetText(InLanguage("培訓完成", "All done") + "\n" + data->content);
    // The data counts eggs from 0 and the addresses from 1: fire, 1, asks for 2.
    eggImg->Show(IconAddresses::Egg(data->eggImage + 1));
    TweenValue<float>(this, 0, float(data->happiness) / 100, seconds, [this](float part) { scrollbar->SetSize(part); });
    SetEggAnimState(data->animationCareId);
}

void ShowCareAnimation::SetEggAnimState(int movement) {
    // Clears waiting triggers, so that only the new one is set: 3 sets EggCare03, 9 sets
    // EggCare00.
    Extensions::ResetAllTrigger(*animator);
    animator->SetTrigger(fmt::format("EggCare0{}", movement >= 1 && movement <= 8 ? movement : 0));
}

}  // namespace client
