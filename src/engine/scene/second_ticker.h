#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>

#include "engine/scene/component.h"

namespace engine {

/// Calls every second of play until it is stopped or its owner ends; for countdowns.
class SecondTicker {
 public:
    enum First { AtOnce, AfterASecond };

    explicit SecondTicker(Component* of) : owner(of) {}
    void Start(First first, std::function<void()> tick) {
        Stop();
        if (first == AtOnce) tick();
        owner->CallLater(name, 1, std::move(tick), 1);
    }
    void Stop() { owner->CancelCalls(name); }

 private:
    Component* owner;
    const std::string name = fmt::format("ticker {}", static_cast<const void*>(this));
};

}  // namespace engine
