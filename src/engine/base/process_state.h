#pragma once

#include <memory>
#include <utility>

namespace engine {

/// One piece of state that lives as long as the program runs: made at its first use, and made anew by tests.
/// Declare it at namespace scope in a source file: `ProcessState<TweenList> tweens;`
class ProcessStateBase {
 public:
    /// Drops every piece of process-wide state, the one made last first; but before all others those that go first.
    static void DropAll();

    ProcessStateBase(const ProcessStateBase&) = delete;

 protected:
    constexpr explicit ProcessStateBase(bool goesFirst) : goesFirst(goesFirst) {}
    ~ProcessStateBase() = default;
    void Remember();
    virtual void Drop() = 0;

 private:
    const bool goesFirst;
};

template <class T>
class ProcessState final : ProcessStateBase {
 public:
    constexpr explicit ProcessState(bool goesFirst = false) : ProcessStateBase(goesFirst) {}

    T& operator*() {
        if (!state) {
            state = new T;
            Remember();
        }
        return *state;
    }
    T* operator->() { return &**this; }

 private:
    void Drop() override { delete std::exchange(state, nullptr); }

    // Never deleted at exit: what still runs then may use it, in whatever order the program comes down.
    T* state = nullptr;
};

}  // namespace engine
