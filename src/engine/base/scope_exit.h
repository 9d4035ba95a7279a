#pragma once

#include <utility>

namespace engine {

/// Undoes a flag, a permit or a lock on every way out: `const ScopeExit uncover([] { … });`
template <class Action>
class ScopeExit {
 public:
    explicit ScopeExit(Action whenLeft) : action(std::move(whenLeft)) {}
    ScopeExit(const ScopeExit&) = delete;
    ~ScopeExit() { action(); }

 private:
    Action action;
};

}  // namespace engine
