/*
 * Repeats the show of a screen until it succeeds, is unwanted or cancelled, or fails quickly.
 */
#include "ui/framework/show_at_last.h"

#include "engine/base/clock.h"
#include "ui/framework/ui_manager.h"

namespace client {

Task<bool> ShowAtLast(UIType type, Arg argument, std::function<bool()> isWanted, CancelToken token) {
    constexpr double mostSecondsToFail = 1;  // what fails sooner would fail again
    while (isWanted() && !token.IsCancelled()) {
        const double began = Clock::UnscaledTime();
        if (co_await UI().Show(type, argument, true, token)) co_return true;
        // A failure after 0.4 seconds ends the loop; one after 5 seconds leads to another attempt.
        if (Clock::UnscaledTime() - began < mostSecondsToFail) break;
    }
    co_return false;
}

}  // namespace client
