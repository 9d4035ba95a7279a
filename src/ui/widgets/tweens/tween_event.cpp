/*
 * Passes one show or hide order on to a list of animated elements and remembers which way it went
 * last, so that orders without a direction can alternate.
 */
#include "ui/widgets/tweens/tween_event.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(TweenEvent)

void TweenEvent::PlayAll(bool isShown, std::function<void()> callback) {
    std::vector<Ref<TweenAnimation>> members;
    // Leaves out empty places, so that the last member is one that can take the callback.
    std::ranges::copy_if(tweenAnims, std::back_inserter(members), [](const auto& one) { return bool(one); });
    // Checked again, as playing one member may destroy a later one. If the last is gone, the
    // callback is still here for the line below.
    for (const auto& member : members)
        if (member) member->PlayTween(isShown, member == members.back() ? std::exchange(callback, {}) : nullptr);
    if (callback) callback();  // nobody was there to call it
}

void TweenEvent::TAEventPlayTrigger(std::optional<bool> newTrigger, std::function<void()> callback) {
    if (tweenAnims.empty()) return;
    trigger = newTrigger.value_or(!trigger);
    PlayAll(trigger, std::move(callback));
}

void TweenEvent::TAEventPlayOnceTrigger(bool newTrigger, std::function<void()> callback) {
    if (tweenAnims.empty()) return;
    // Remembered even when nothing is played, so the next alternating order starts from it.
    trigger = newTrigger;
    if (std::exchange(playOnce, false)) PlayAll(trigger, std::move(callback));
}

void TweenEvent::Reset() {
    trigger = false;
    playOnce = true;
}

}  // namespace client
