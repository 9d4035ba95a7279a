#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/ref.h"

namespace engine {

template <class T>
constexpr bool IsRef = false;
template <class T>
constexpr bool IsRef<Ref<T>> = true;

/// Any object or nothing, as screens and the event bus pass it: a text, a number, a list, a callback, a record (copied,
/// or shared by a shared_ptr), a component or scene object by reference. As<T>() is null when it holds something else;
/// a derived record also counts as its base, numbers and enumerations match only their exact type.
class Arg {
    struct Tag {
        const Tag* base;
        void* (*toBase)(void*);
    };
    template <class T>
    struct TagOf {
        static const Tag tag;
    };

    // A callback without parameters is found as std::function<void()>, whatever it was given as.
    template <class T>
    struct HeldAs {
        using Type = T;
    };
    template <class T>
    requires std::is_void_v<std::invoke_result_t<T&>>
    struct HeldAs<T> {
        using Type = std::function<void()>;
    };

    template <class T>
    static constexpr bool IsShared = false;
    template <class T>
    static constexpr bool IsShared<std::shared_ptr<T>> = true;
    template <class T>
    static constexpr bool IsValue = !std::is_pointer_v<T> && !std::is_same_v<T, Arg> && !IsRef<T> && !IsShared<T>;

 public:
    Arg() = default;
    Arg(std::nullptr_t) {}
    Arg(const char* text) : Arg(std::string(text)) {}
    Arg(std::string_view text) : Arg(std::string(text)) {}
    Arg(Kept* object) : kept(object) {}
    template <class T>
    Arg(const Ref<T>& object) : kept(object) {}
    template <class T>
    Arg(const std::shared_ptr<T>& shared)
        : data(std::const_pointer_cast<std::remove_const_t<T>>(shared)), tag(&TagOf<std::remove_const_t<T>>::tag) {}
    template <class T>
    requires IsValue<std::decay_t<T>> Arg(T&& value)
        : data(std::make_shared<typename HeldAs<std::decay_t<T>>::Type>(std::forward<T>(value))),
          tag(&TagOf<typename HeldAs<std::decay_t<T>>::Type>::tag) {}

    /// Holds nothing, or a component that is destroyed by now.
    bool IsEmpty() const { return !data && !kept; }

    template <class T>
    T* As() const {
        if constexpr (std::is_base_of_v<Kept, T>) {
            return dynamic_cast<T*>(kept.Get());
        } else {
            void* value = data.get();
            for (const Tag* now = tag; now; now = now->base) {
                if (now == &TagOf<T>::tag) return static_cast<T*>(value);
                if (now->base) value = now->toBase(value);
            }
            return nullptr;
        }
    }

    /// The value as a parameter of that type takes it: a default one when it does not match.
    template <class T>
    T To() const {
        if constexpr (std::is_same_v<T, Arg>) {
            return *this;
        } else if constexpr (IsRef<T>) {
            return As<typename T::Target>();
        } else {
            const T* value = As<T>();
            return value ? *value : T{};
        }
    }

 private:
    template <class T>
    static constexpr Tag MakeTag() {
        if constexpr (Access::Described<T>) {
            using Base = Access::Base<T>;
            if constexpr (!std::is_same_v<Base, NoBase>)
                return {&TagOf<Base>::tag,
                        [](void* value) -> void* { return static_cast<Base*>(static_cast<T*>(value)); }};
        }
        return {nullptr, nullptr};
    }

    std::shared_ptr<void> data;
    const Tag* tag = nullptr;
    Ref<Kept> kept;
};

template <class T>
constexpr Arg::Tag Arg::TagOf<T>::tag = Arg::MakeTag<T>();

}  // namespace engine
