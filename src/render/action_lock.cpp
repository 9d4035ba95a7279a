/*
 * Keeps the player from clicking another action while his own character's animator is in one of
 * the listed states. Entering such a state takes the lock; leaving it, reaching the end of its
 * clip or being disabled gives it back through Unlock.
 */
#include "render/action_lock.h"

#include <algorithm>

#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "render/spine_md.h"

namespace client {

REGISTER(LockAnimationStateBehaviour)

void LockAnimationStateBehaviour::Created() {
    auto* animator = Get<Animator>();
    if (!animator) return;
    animator->entered.Add([this](const std::string& state) { Enter(state); });
    animator->left.Add([this](const std::string&) { Unlock(); });
    animator->stayed.Add([this, animator] {
        if (animator->Progress() >= 1) Unlock();
    });
}

void LockAnimationStateBehaviour::Enter(const std::string& state) {
    const auto* model = Object().GetAbove<SpineMD>();
    const auto& me = CommonServices::myGuid();
    const bool isMe = model && model->mainChar && !me.empty() && model->mainChar->guid == me;
    isLocking = isMe && std::ranges::find(states, state) != states.end();
    if (isLocking) Player().canClickAction = false;
}

void LockAnimationStateBehaviour::Unlock() {
    // Unlock runs on several occasions for one lock; clearing the flag here lets just the first of
    // them touch the player's right to click.
    if (std::exchange(isLocking, false)) Player().canClickAction = true;
}

}  // namespace client
