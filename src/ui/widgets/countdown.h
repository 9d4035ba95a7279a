#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "core/time_tools.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

/// Writes on its label how long it is until a moment of the server's clock. It goes on while the game is put away, and
/// is right whenever the label is in sight.
///
///     Countdown::On(*timeLeft).ShowUntil(activity->timeStampActivityEnd, [this] { Refresh(); });
///     Countdown::On(*opensIn, TimeHelper::FormatLockTimer).ShowUntil(opening);
class Countdown : public Component {
    DESCRIBE(Countdown, Component)

 public:
    using Wording = std::function<std::string(int64_t secondsLeft)>;

    /// The one of that label. It says "2 days" or "23:59:59" unless it gets another wording.
    static Countdown& On(Label& label, Wording wording = InDaysOrByTheSecond);
    /// "04:59"
    static std::string InMinutes(int64_t seconds);
    /// "2 days" or "23:59:59", and "--" once it is over.
    static std::string OrDashes(int64_t seconds) { return seconds > 0 ? InDaysOrByTheSecond(seconds) : "--"; }

    /// `ended` is called when the time runs out, or once the label is seen again; a second after this call at the
    /// earliest, so that a screen that then asks the server anew does not ask without a pause.
    void ShowUntil(int64_t serverTime, std::function<void()> ended = {});
    /// For what the server tells as a number of seconds.
    void ShowFor(int64_t seconds, std::function<void()> ended = {});
    /// Leaves on the label what stands there.
    void Stop() { isRunning = false; }

 private:
    static std::string InDaysOrByTheSecond(int64_t seconds) { return TimeHelper::FormatTime(double(seconds), true); }
    void Enabled() override { Update(); }
    void Update() override;

    Wording wording;
    int64_t end = 0, earliestEnd = 0, shown = -1;  // two moments, and the seconds that the label tells
    std::function<void()> atEnd;
    bool isRunning = false;
};

}  // namespace client
