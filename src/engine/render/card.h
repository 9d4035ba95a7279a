#pragma once

#include <memory>

namespace engine {

/// What the renderer keeps of a thing on the graphics card. A copy of the thing begins without.
struct Card {
    std::shared_ptr<void> held;

    Card() = default;
    Card(const Card&) {}
    Card& operator=(const Card&) { return *this; }

    template <class T>
    std::shared_ptr<T> Get() const {
        return std::static_pointer_cast<T>(held);
    }
};

}  // namespace engine
