#pragma once

#include <memory>

#include "engine/base/ref.h"

namespace engine {

/// Tells a coroutine after every wait whether it is still the newest run of its kind, and its owner lives.
///
///     const auto run = generation.Begin();
///     const auto text = co_await Load();
///     if (!run) co_return;
class Generation {
 public:
    explicit Generation(const Kept* of) : owner(of) {}

    class Run {
     public:
        explicit operator bool() const { return *newest == number && !owner.WasDestroyed(); }

     private:
        friend class Generation;
        Run(std::shared_ptr<int> latest, Ref<const Kept> of) : newest(std::move(latest)), number(*newest), owner(of) {}
        std::shared_ptr<int> newest;
        int number;
        Ref<const Kept> owner;
    };

    Run Begin() {
        ++*newest;
        return Run(newest, owner);
    }
    /// The newest run, for what belongs to it.
    Run Current() const { return Run(newest, owner); }
    /// Ends all runs.
    void End() { ++*newest; }

 private:
    const Kept* owner;
    std::shared_ptr<int> newest = std::make_shared<int>(0);
};

}  // namespace engine
