/*
 * Counts down to a moment of the server's clock. The seconds left are worked out anew at each
 * update, not summed from frames, so time spent disabled is accounted for.
 */
#include "ui/widgets/countdown.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(Countdown)

Countdown& Countdown::On(Label& label, Wording wording) {
    auto& countdown = label.Object().GetOrAdd<Countdown>();
    countdown.wording = std::move(wording);
    countdown.Stop();
    return countdown;
}

std::string Countdown::InMinutes(int64_t seconds) {
    // Minutes are not turned into hours: 3661 seconds give "61:01".
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

void Countdown::ShowUntil(int64_t serverTime, std::function<void()> ended) {
    end = serverTime;
    earliestEnd = TimeHelper::GetCurrentServerTimestamp() + 1;
    atEnd = std::move(ended);
    // Matches no number of seconds left, so the label is written even if the new count begins
    // where the old one stood.
    shown = -1;
    isRunning = true;
    Update();
}

void Countdown::ShowFor(int64_t seconds, std::function<void()> ended) {
    ShowUntil(TimeHelper::GetCurrentServerTimestamp() + seconds, std::move(ended));
}

void Countdown::Update() {
    if (!isRunning) return;
    const int64_t now = TimeHelper::GetCurrentServerTimestamp(), left = std::max<int64_t>(end - now, 0);
    if (std::exchange(shown, left) != left) Get<Label>()->SetText(wording(left));
    if (left > 0 || now < earliestEnd) return;
    // Stopped and emptied before the call, so that `ended` may start a new countdown here without
    // losing it.
    Stop();
    if (const auto ended = std::exchange(atEnd, nullptr)) ended();
}

}  // namespace client
