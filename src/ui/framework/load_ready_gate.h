#pragma once

#include <map>
#include <string>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// A page of the list of activities whose content loads after it is shown; the list waits for that.
struct IActivityListLoadReady {
    virtual Task<> WaitActivityListReady(CancelToken token) = 0;

 protected:
    ~IActivityListLoadReady() = default;
};

/// Counts what loads, from one Reset to the next. It is ready until the first one. Each screen has one as `loading`,
/// which begins anew with its show.
///
///     gate.Reset("GiftUI");  gate.Track(LoadIcons(), "icons");  gate.CompleteWhenIdle();
class UITransitionLoadReadyGate {
 public:
    explicit UITransitionLoadReadyGate(std::string owner = "UITransitionLoadReadyGate");

    /// Begins anew; what still loads counts no more, and whoever waits goes on waiting.
    void Reset(std::string owner);
    void Track(Task<> loadTask, std::string label = {});
    /// Nothing more will come: it is ready when all has ended, also badly.
    void CompleteWhenIdle();
    void CompleteNow();
    bool IsReady() const;
    /// Another one after each Reset.
    int Version() const { return state->readyVersion; }
    Task<> WaitAsync(CancelToken token) const { return Wait(state, std::move(token)); }
    std::string GetDebugText() const;

 private:
    struct State {
        std::string ownerName;
        int readyVersion = 0, nextLoadId = 0;
        bool isReadyRegistrationClosed = true;
        std::map<int, std::string> pendingLoadLabels;
        bool IsReady() const { return isReadyRegistrationClosed && pendingLoadLabels.empty(); }
    };
    static Task<> Follow(std::shared_ptr<State> state, Task<> loadTask, int loadId);
    static Task<> Wait(std::shared_ptr<State> state, CancelToken token);

    std::shared_ptr<State> state = std::make_shared<State>();
};

/// The same for a page of the list of activities.
using ActivityListLoadReadyGate = UITransitionLoadReadyGate;

}  // namespace client
