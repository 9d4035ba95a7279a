#pragma once

#include <functional>
#include <memory>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// One stretch of the way from the start to the game. Its work begins when it is set, and is used for one visit.
class MainFlowState : public std::enable_shared_from_this<MainFlowState> {
 public:
    virtual ~MainFlowState() = default;
    virtual std::string_view Name() const = 0;
    virtual Task<> Enter() = 0;
    virtual void OnExit() {}

    void Exit() {
        source.Cancel();
        OnExit();
    }
    std::function<void()> callback;  ///< run at the end of the work, where the state says so

 protected:
    CancelToken Token() const { return source.Token(); }

 private:
    CancelSource source;
};

/// Where the program stands between its start and the game.
class MainFlowManager : public ProcessWide {
 public:
    /// Ends the state that there was and begins the new one, without waiting for its work.
    void SetState(std::shared_ptr<MainFlowState> newState);
    template <class State>
    void Set() {
        SetState(std::make_shared<State>());
    }
    const std::shared_ptr<MainFlowState>& CurrentState() const { return currentState; }
    /// Null while another state is current.
    template <class State>
    State* GetFlow() const {
        return dynamic_cast<State*>(currentState.get());
    }

    /// Back to the first scene, as if the program had just been started.
    void RestartGame();
    bool IsRestarting() const { return isRestarting; }
    void SetRestarting(bool restarts) { isRestarting = restarts; }

 private:
    std::shared_ptr<MainFlowState> currentState;
    bool isRestarting = false;
};

}  // namespace client
