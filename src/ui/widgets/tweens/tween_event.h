#pragma once

#include <optional>

#include "ui/widgets/tweens/tween_animation.h"

namespace client {

/// Shows or hides several animated elements together.
class TweenEvent : public Component {
    DESCRIBE(TweenEvent, Component, FIELDS(resetOnDisable, tweenAnims),
             OPERATIONS(OnTAEventPlayTween, OnTAEventPlayTrigger))

 public:
    void OnTAEventPlayTween() { PlayAll(true, {}); }
    /// Shows and hides by turns.
    void OnTAEventPlayTrigger() { TAEventPlayTrigger(); }
    /// The callback comes at the end of the last one: the longest should stand there.
    void TAEventPlayTrigger(std::optional<bool> newTrigger = {}, std::function<void()> callback = {});
    /// Plays only the first time after a reset.
    void TAEventPlayOnceTrigger(bool newTrigger, std::function<void()> callback = {});
    void Reset();

 private:
    void Disabled() override {
        if (resetOnDisable) Reset();
    }
    void PlayAll(bool isShown, std::function<void()> callback);

    bool resetOnDisable = false;
    std::vector<Ref<TweenAnimation>> tweenAnims;
    bool trigger = false, playOnce = true;
};

}  // namespace client
