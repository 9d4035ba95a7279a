#pragma once

#include <functional>
#include <memory>

#include "engine/task/waits.h"

namespace client {

using namespace engine;

/// A moment of an animation that somebody waits for. After a few seconds it counts as come in any case: an animation
/// that another one replaces never tells of it.
///
///     Moment end;
///     creature->PlayBeastHappy(end.Come());
///     co_await end.Wait(this);
class Moment {
 public:
    std::function<void()> Come() const {
        return [state = hasCome] { *state = true; };
    }
    [[nodiscard]] auto Wait(CancelToken owner, double atMost = 5) const {
        return Until([state = hasCome, latest = Clock::Time() + atMost] { return *state || Clock::Time() >= latest; },
                     std::move(owner));
    }

 private:
    std::shared_ptr<bool> hasCome = std::make_shared<bool>(false);
};

}  // namespace client
