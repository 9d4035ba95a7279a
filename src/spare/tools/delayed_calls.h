#pragma once

#include <functional>
#include <list>

#include "engine/scene/binding.h"
#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// Runs actions some seconds of play later, in the order in which they came.
class UpdateInvoke : public Component {
    DESCRIBE(UpdateInvoke, Component)

 public:
    /// The first one that woke; null without one.
    static UpdateInvoke* Invoker() { return invoker.Get(); }

    /// Never in the next frame, however short the delay.
    void Invoke(std::function<void()> action, float delayedTime);

 private:
    struct TimedInvoke {
        double timestamp;
        std::function<void()> action;
    };
    void Created() override;
    void Update() override;

    std::list<TimedInvoke> queuedActions;
    bool interrupted = false;  // something was added: the next frame runs nothing
    static inline Ref<UpdateInvoke> invoker;
};

/// Calls what its asset bound to it after a delay, once or several times, and then switches itself off.
class DelayHelper : public Component {
    DESCRIBE(DelayHelper, Component, FIELDS(delaySecs, loops, loopIntervalSecs, eventList), OPERATIONS(Test01))

 public:
    BoundEvent<> eventList{this};

    void Test01();

 private:
    void Started() override { isSingle = loops == 1; }
    void Update() override;

    bool isSingle = false;
    float delaySecs = 0.5f, loopIntervalSecs = 2;
    int loops = 4;
};

}  // namespace client
