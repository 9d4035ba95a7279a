#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/describe.h"

namespace engine {

/// Raised when code uses a reference that was never set or whose object is destroyed.
struct DeadReference : std::logic_error {
    using logic_error::logic_error;
};

/// Base of everything that a Ref may point at. Being destroyed and being freed are two things: references die at the
/// first, the memory stays until the last keeper (a coroutine of the object, or the frame that destroyed it) lets go.
class Kept {
 public:
    Kept(const Kept&) = delete;
    Kept& operator=(const Kept&) = delete;

    bool IsDestroyed() const { return slot == 0; }

    void Keep() { ++keepers; }
    void LetGo() {
        if (--keepers == 0) delete this;
    }

    /// How many such objects take up memory; for finding leaks.
    static int Count();

 protected:
    Kept();
    virtual ~Kept();
    void MarkDestroyed();

 private:
    template <class T>
    friend class Ref;
    static bool Lives(uint32_t slot, uint32_t generation);

    uint32_t slot = 0, generation = 0;
    int keepers = 0;
};

/// A checked reference to a component or scene object: it tests false once the thing is destroyed, never matches a new
/// object at an old address, and raises DeadReference when a dead one is used.
template <class T>
class Ref {
 public:
    using Target = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(U* object) : pointer(object) {
        if (object) {
            slot = static_cast<const Kept*>(object)->slot;
            generation = static_cast<const Kept*>(object)->generation;
        }
    }
    template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other)
        : pointer(other.pointer), slot(other.slot), generation(other.generation) {}

    explicit operator bool() const { return Kept::Lives(slot, generation); }
    /// Null when unset or destroyed.
    T* Get() const { return *this ? pointer : nullptr; }
    /// Tells a destroyed object from a reference that was never set.
    bool WasDestroyed() const { return pointer && !*this; }

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) Raise();
        return *pointer;
    }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
    size_t Hash() const { return std::hash<uint64_t>()(uint64_t{slot} << 32 | generation); }

 private:
    template <class>
    friend class Ref;

    [[noreturn]] void Raise() const {
        std::string text = pointer ? "destroyed " : "unset ";
        if constexpr (requires { Access::Name<T>(); })
            text += Access::Name<T>();
        else
            text += "object";
        throw DeadReference(text + " used");
    }

    T* pointer = nullptr;
    uint32_t slot = 0, generation = 0;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const { return ref.Hash(); }
};
