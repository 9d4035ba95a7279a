/*
 * Shares a flag and a list of numbered actions between sources and tokens, and runs the actions
 * when a source is cancelled. A linked source puts an action on each token it depends on, so
 * cancellation passes down from them. A token without state is never cancelled.
 */
#include "engine/task/cancellation.h"

#include <map>

#include "engine/base/unhandled_error.h"
#include "engine/scene/component.h"
#include "engine/task/waits.h"

namespace engine {

struct CancelToken::State {
    bool cancelled = false;
    int lastNumber = 0;
    std::map<int, std::function<void()>> actions;
    std::vector<std::pair<CancelToken, int>> links;  // to the tokens that cancel this one too

    // Without this, a long-lived token would gather actions of linked sources that are gone.
    ~State() {
        for (const auto& [token, number] : links) token.Forget(number);
    }
};

CancelToken::CancelToken(Component* owner) {
    if (owner) *this = owner->Token();
}

CancelToken CancelToken::OfNobody(bool cancelled) {
    if (!cancelled) return {};
    const CancelSource source;
    source.Cancel();
    return source.Token();
}

bool CancelToken::IsCancelled() const {
    return state && state->cancelled;
}

void CancelToken::ThrowIfCancelled() const {
    if (IsCancelled()) throw OperationCancelled();
}

// Numbers start at 1, so 0 means that nothing was stored, and Forget(0) does no harm.
int CancelToken::OnCancel(std::function<void()> action) const {
    if (!state) return 0;
    if (state->cancelled) {
        action();
        return 0;
    }
    state->actions[++state->lastNumber] = std::move(action);
    return state->lastNumber;
}

void CancelToken::Forget(int number) const {
    if (state) state->actions.erase(number);
}

CancelSource::CancelSource() : state(std::make_shared<CancelToken::State>()) {}

CancelSource::CancelSource(const std::vector<CancelToken>& linked) : CancelSource() {
    for (const auto& token : linked) {
        // A strong pointer would close a cycle, since this state's links hold the other token.
        const int number = token.OnCancel([weak = std::weak_ptr(state)] {
            if (auto alive = weak.lock()) CancelSource(alive).Cancel();
        });
        if (number) state->links.emplace_back(token, number);
    }
}

void CancelSource::Cancel() const {
    const auto alive = state;  // what runs below may drop this source
    // Set before the actions run, so a Cancel from inside one returns at once.
    if (std::exchange(alive->cancelled, true)) return;
    FrameWait::EndCancelled();
    while (!alive->actions.empty()) {
        // Taken out before it runs, so an action may forget itself or others while the loop goes
        // on.
        auto first = alive->actions.extract(alive->actions.begin());
        Guard([] { return "cancellation"; }, first.mapped());
    }
}

void CancelSource::CancelAfter(double seconds) const {
    // Source and time are parameters, not captures: the coroutine keeps its own copies after the
    // lambda is gone.
    const auto cancel = [](CancelSource source, double wait) -> Task<> {
        co_await UnscaledDelay(wait, source.Token());
        source.Cancel();
    };
    cancel(*this, seconds).Forget();
}

}  // namespace engine
