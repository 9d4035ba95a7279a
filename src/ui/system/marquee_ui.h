#pragma once

#include <deque>

#include "core/subscriptions.h"
#include "core/timer.h"
#include "engine/task/task.h"
#include "ui/framework/ui_base.h"

namespace engine {
class CanvasGroup;
}

namespace client {

/// An announcement that is to come again and again for a time.
class SystemMarqueeData {
 public:
    /// In seconds: how long it counts, from when on it comes, and how much later it comes again.
    SystemMarqueeData(int index, const std::string& message, int duration, int delay, int interval);

    bool IsTimeout() const { return durationTimer.IsTimerTimeout(); }
    bool AbleToPlay() const { return initialTimer.IsTimerTimeout() && intervalTimer.IsTimerTimeout(); }
    const std::string& GetMsgAndResetInterval();

    const int index;

 private:
    std::string msg;
    int intervalTime;
    RealTimer initialTimer{true}, durationTimer{true}, intervalTimer{true};
};

/// One lane of the marquee: a panel on which messages pass from right to left, one after another.
class StandardMarquee : public Component {
    DESCRIBE(StandardMarquee, Component, FIELDS(loopTime, textMoveSpeed, marqueeContainer, marqueeText))

 public:
    void EnqueueMsg(std::string msg) { queue.push_back(std::move(msg)); }
    /// How many wait; the one that shows does not count.
    int MarqueeCacheNum() const { return int(queue.size()); }
    bool IsPlaying() const { return playing.has_value(); }
    void CheckAndPlay();
    void Stop();
    /// Forgets what waits, too.
    void Reset();
    void HideAllContent();

 private:
    void Created() override;
    Task<> Play(CancelToken token);
    Task<> Fade(float to, CancelToken token);

    int loopTime = 2;         // passes after the first one
    float textMoveSpeed = 6;  // units in a fiftieth of a second
    Ref<CanvasGroup> marqueeContainer;
    Ref<Label> marqueeText;
    std::deque<std::string> queue;
    std::optional<CancelSource> playing;
};

/// Announcements that run across the top of the screen, on whichever lane has the fewest waiting.
class MarqueeUI : public UIBase {
    DESCRIBE(MarqueeUI, UIBase, FIELDS(_marquees))

 public:
    void ResetAllMarquee();

 private:
    void InitOnceEvents() override;
    void Enabled() override;
    void Update() override;
    void Quit() override { ResetAllMarquee(); }
    void AddStandardMarquee(const std::string& msg);

    std::vector<Ref<StandardMarquee>> _marquees;
    Subscriptions subscriptions{this};
};

}  // namespace client
