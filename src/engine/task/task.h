#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/ref.h"

namespace engine {

/// Marks classes whose single instance lives as long as the process, so that their members may be coroutines.
struct ProcessWide {};

/// What all our coroutines have in common: they start at once, keep their object's memory, and report an error that
/// nobody awaits.
class PromiseBase {
 public:
    PromiseBase();
    template <class First, class... Rest>
    explicit PromiseBase(First& first, Rest&...) : PromiseBase() {
        KeepOwner(first);
    }
    PromiseBase(const PromiseBase&) = delete;

    std::suspend_never initial_suspend() noexcept { return {}; }
    void unhandled_exception() noexcept { error = std::current_exception(); }

    struct Finish {
        bool await_ready() noexcept { return false; }
        // Inlined, the compiler would go on reading the frame that this may free.
        template <class Promise>
        [[gnu::noinline]] std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> coroutine) noexcept {
            return coroutine.promise().Finished(coroutine);
        }
        void await_resume() noexcept {}
    };
    Finish final_suspend() noexcept { return {}; }

    void Hold() { ++holders; }
    void Drop(std::coroutine_handle<> coroutine) {
        if (--holders == 0) coroutine.destroy();
    }
    bool IsDone() const { return done; }
    /// Raises the coroutine's own error, if it ended with one.
    void Observe();
    void AddWaiter(std::coroutine_handle<> waiter) { waiters.push_back(waiter); }

    /// How many coroutines have not been freed; for finding leaks.
    static int Count();

 protected:
    ~PromiseBase();

 private:
    template <class Owner>
    void KeepOwner(Owner& owner) {
        if constexpr (Access::Described<Owner>) place = Access::Name<Owner>();
        if constexpr (std::is_base_of_v<Kept, Owner>) {
            object = const_cast<std::remove_const_t<Owner>*>(&owner);
            object->Keep();
        } else if constexpr (requires { owner.weak_from_this(); }) {
            shared = std::const_pointer_cast<void>(std::shared_ptr<const void>(owner.shared_from_this()));
        }
    }
    std::coroutine_handle<> Finished(std::coroutine_handle<> coroutine);

    int holders = 1;  // the running coroutine itself
    bool done = false, observed = false;
    std::exception_ptr error;
    std::vector<std::coroutine_handle<>> waiters;
    std::string_view place = "task";
    Kept* object = nullptr;
    std::shared_ptr<void> shared;
};

template <class T>
class Task;

template <class T>
class Promise : public PromiseBase {
 public:
    using PromiseBase::PromiseBase;
    Task<T> get_return_object();
    void return_value(T result) { value.emplace(std::move(result)); }
    std::optional<T> value;
};

template <>
class Promise<void> : public PromiseBase {
 public:
    using PromiseBase::PromiseBase;
    Task<void> get_return_object();
    void return_void() {}
};

/// Work that goes on over several frames. The coroutine runs to its first real wait inside the call; its Task may then
/// be awaited by several others, late, or never (`Forget()` says so). Awaiting something finished continues at once.
template <class T = void>
class [[nodiscard]] Task {
 public:
    using Handle = std::coroutine_handle<Promise<T>>;

    Task() = default;
    explicit Task(Handle coroutine) : handle(coroutine) { handle.promise().Hold(); }
    Task(const Task& other) : handle(other.handle) {
        if (handle) handle.promise().Hold();
    }
    Task(Task&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Task& operator=(Task other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Task() {
        if (handle) handle.promise().Drop(handle);
    }

    bool IsDone() const { return !handle || handle.promise().IsDone(); }
    /// Nobody waits for this one.
    void Forget() const {}
    /// What a finished task ended with; raises its error.
    T Result() const {
        if (!IsDone()) throw std::logic_error("the task is not finished");
        return Awaiter(*this).await_resume();
    }

    class Awaiter {
     public:
        explicit Awaiter(Task awaited) : task(std::move(awaited)) {}
        bool await_ready() const { return task.IsDone(); }
        void await_suspend(std::coroutine_handle<> waiter) { task.handle.promise().AddWaiter(waiter); }
        T await_resume() {
            if constexpr (std::is_void_v<T>) {
                if (task.handle) task.handle.promise().Observe();
            } else {
                if (!task.handle) throw std::logic_error("an empty task has no result");
                task.handle.promise().Observe();
                if constexpr (std::is_copy_constructible_v<T>)
                    return *task.handle.promise().value;
                else
                    return std::move(*task.handle.promise().value);
            }
        }

     private:
        Task task;
    };
    Awaiter operator co_await() const& { return Awaiter(*this); }
    Awaiter operator co_await() && { return Awaiter(std::move(*this)); }

 private:
    Handle handle;
};

template <class T>
Task<T> Promise<T>::get_return_object() {
    return Task<T>(std::coroutine_handle<Promise<T>>::from_promise(*this));
}
inline Task<void> Promise<void>::get_return_object() {
    return Task<void>(std::coroutine_handle<Promise<void>>::from_promise(*this));
}

/// Which arguments may live in a coroutine, whose caller is gone after the first wait: values only.
template <class P>
constexpr bool SafeInCoroutine =
    !std::is_reference_v<P> && !(std::is_pointer_v<P> && !std::is_function_v<std::remove_pointer_t<P>>);
template <>
inline constexpr bool SafeInCoroutine<std::string_view> = false;
template <class T, size_t N>
constexpr bool SafeInCoroutine<std::span<T, N>> = false;

template <class T>
constexpr bool IsComplete = requires {
    sizeof(T);
};

/// The first argument may also be the object whose member the coroutine is, if its memory can be kept. A closure is
/// incomplete inside its own body; ClosurePromise checks it later.
template <class P>
constexpr bool SafeFirstInCoroutine() {
    if constexpr (std::is_lvalue_reference_v<P> && std::is_class_v<std::remove_reference_t<P>>) {
        using Owner = std::remove_cvref_t<P>;
        if constexpr (!IsComplete<Owner>)
            return true;
        else
            return std::is_base_of_v<Kept, Owner> || std::is_base_of_v<ProcessWide, Owner> || std::is_empty_v<Owner> ||
                   requires(Owner & owner) {
                owner.weak_from_this();
            };
    } else {
        return SafeInCoroutine<P>;
    }
}

template <class... P>
struct CoroutineArguments {};
template <class First, class... Rest>
struct CoroutineArguments<First, Rest...> {
    static_assert(SafeFirstInCoroutine<First>(),
                  "a member coroutine needs a class whose memory it can keep: a component, one held by shared_ptr, or "
                  "one marked ProcessWide");
    static_assert((SafeInCoroutine<Rest> && ...),
                  "coroutines take their arguments by value: objects as Ref<T>, texts as std::string");
};

template <class P, class Closure>
class ClosurePromise : public P {
 public:
    std::suspend_never initial_suspend() noexcept {
        static_assert(std::is_empty_v<Closure>, "a capturing lambda cannot be a coroutine: pass values as arguments");
        return {};
    }
};

template <class P, class... A>
struct PromiseFor {
    using type = P;
};
template <class P, class First, class... Rest>
requires(std::is_lvalue_reference_v<First> &&
         !IsComplete<std::remove_cvref_t<First>>) struct PromiseFor<P, First, Rest...> {
    using type = ClosurePromise<P, std::remove_cvref_t<First>>;
};

}  // namespace engine

template <class T, class... A>
struct std::coroutine_traits<engine::Task<T>, A...> : private engine::CoroutineArguments<A...> {
    using promise_type = typename engine::PromiseFor<engine::Promise<T>, A...>::type;
};
