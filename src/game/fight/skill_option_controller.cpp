/*
 * Fans the buttons out and draws them back by building a fresh tween sequence for each change and
 * keeping it in movement. isMenuOpen flips first, so opening an open menu or closing a closed one
 * does nothing.
 */
#include "game/fight/skill_option_controller.h"

#include <cmath>

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(SkillOptionController)

void SkillOptionController::OpenSkillMenu(float startAngle) {
    if (std::exchange(isMenuOpen, true)) return;
    // A closing that still runs must end before the buttons are placed below, or its tweens would
    // go on working on the same buttons.
    movement.Complete();
    movement = Tween::Sequence(this);
    for (size_t i = 0; i < skillButtons.size(); ++i) {
        auto& button = *skillButtons[i];
        // With startAngle 90 and the default intervals, the third button stands at 90 - 2 × 45 = 0
        // degrees and starts after 0.1 seconds.
        const float angle = glm::radians(startAngle - float(i) * intervalAngle), start = float(i) * intervalTime;
        const glm::vec2 from(startPositionOffset);
        button.Object().SetActive(true);
        button.SetAnchoredPosition(from);
        button.SetLocalScale({0, 0, 0});
        const auto place = from + popOutRadius * glm::vec2(std::cos(angle), std::sin(angle));
        movement.Insert(start, TweenAnchoredPosition(button, place, popOutDuration).SetEase(Ease::OutBack));
        movement.Insert(start, TweenScale(button, {1, 1, 1}, popOutDuration * 0.8f).SetEase(Ease::OutCubic));
    }
}

void SkillOptionController::CloseSkillMenu() {
    if (!std::exchange(isMenuOpen, false)) return;
    movement.Complete();
    movement = Tween::Sequence(this);
    float start = 0;
    for (size_t i = skillButtons.size(); i-- > 0; start += intervalTime) {
        auto& button = *skillButtons[i];
        movement.Insert(
            start,
            TweenAnchoredPosition(button, glm::vec2(startPositionOffset), popOutDuration * 0.8f).SetEase(Ease::InQuad));
        // By default this takes 0.25 seconds against 0.4 for the move, so the button has shrunk to
        // nothing and is switched off while still on its way.
        movement.Insert(
            start, TweenScale(button, {0, 0, 0}, popOutDuration * 0.5f).SetEase(Ease::InQuad).OnComplete([&button] {
                button.Object().SetActive(false);
            }));
    }
}

}  // namespace client
