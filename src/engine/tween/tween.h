#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/color.h"
#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "engine/tween/ease.h"

namespace engine {

enum class LoopKind { Restart, Yoyo, Incremental };
ENUM_NAMES(LoopKind, Restart, Yoyo, Incremental)

/// A value on its way over time, or a sequence of such. It begins by itself with the frame after its making, unless a
/// sequence takes it over, and dies with its target. Copies are handles of the same one.
///
///     TweenScale(icon->GetTransform(), vec3(1.2f), 0.2f).SetEase(Ease::OutBack).OnComplete([…] { … });
///     co_await TweenAlpha(*group, 0, 0.3f);
class Tween {
 public:
    Tween() = default;

    // ---- while making it

    Tween& SetEase(Ease ease, float overshoot = 1.70158f);
    Tween& SetDelay(float seconds);
    /// Below 0: without end.
    Tween& SetLoops(int count, LoopKind kind = LoopKind::Restart);
    /// Goes on at any time scale.
    Tween& SetUnscaled(bool unscaled = true);
    Tween& SetName(std::string name);
    Tween& OnStart(std::function<void()> action);
    Tween& OnUpdate(std::function<void()> action);
    /// Each time a loop but the last one is through.
    Tween& OnStep(std::function<void()> action);
    /// Not when it is killed.
    Tween& OnComplete(std::function<void()> action);
    /// Once, however it ends.
    Tween& OnEnded(std::function<void()> action);

    // ---- sequences

    static Tween Sequence(Component* target = nullptr);
    Tween& Append(Tween next);
    /// Begins with the one appended last.
    Tween& Join(Tween beside);
    Tween& Insert(float at, Tween inner);
    Tween& AppendInterval(float seconds);
    Tween& AppendCallback(std::function<void()> action);
    Tween& InsertCallback(float at, std::function<void()> action);
    /// Of one loop, as long as it is by now.
    float Length() const;

    // ---- while it runs

    bool IsRunning() const;
    void Pause();
    void Play();
    /// Ends it where it is; whoever awaits it goes on.
    void Kill();
    /// Jumps to the end and runs the callbacks on the way.
    void Complete();

    /// `co_await tween` goes on when it has ended, in whatever way; `co_await tween.Ended(this)` only if `this` still
    /// lives, and ends quietly else.
    Task<> Ended(CancelToken owner) const;
    class Awaiter;
    Awaiter operator co_await() const;

    /// Those inside sequences too; the sequences go on.
    static void KillTarget(const Component& target);
    static void KillNamed(std::string_view name);
    static int RunningCount();

    /// For the short forms below: `apply` gets the eased part of the way, which may leave 0 to 1.
    static Tween Make(Component* target, float seconds, std::function<void(float part)> apply);

 private:
    friend class TweenRunner;
    struct State;
    explicit Tween(std::shared_ptr<State> of) : state(std::move(of)) {}

    std::shared_ptr<State> state;
};

class Tween::Awaiter {
 public:
    explicit Awaiter(Tween tween) : awaited(std::move(tween)) {}
    bool await_ready() const { return !awaited.IsRunning(); }
    void await_suspend(std::coroutine_handle<> waiter) const;
    void await_resume() const {}

 private:
    Tween awaited;
};
inline Tween::Awaiter Tween::operator co_await() const {
    return Awaiter(*this);
}

/// From wherever the value is when it begins.
template <class T>
Tween TweenTo(Component* target, std::function<T()> get, std::function<void(T)> set, T to, float seconds) {
    return Tween::Make(target, seconds, [get, set, to, from = std::optional<T>()](float part) mutable {
        if (!from) from = get();
        set(*from + (to - *from) * part);
    });
}
/// Between two given values.
template <class T>
Tween TweenValue(Component* target, T from, T to, float seconds, std::function<void(T)> set) {
    return Tween::Make(target, seconds, [=](float part) { set(from + (to - from) * part); });
}

class CanvasGroup;
class Graphic;
class Image;
class RectTransform;
class Transform;

Tween TweenPosition(Transform& target, glm::vec3 to, float seconds);
Tween TweenLocalPosition(Transform& target, glm::vec3 to, float seconds);
Tween TweenAnchoredPosition(RectTransform& target, glm::vec2 to, float seconds);
Tween TweenSizeDelta(RectTransform& target, glm::vec2 to, float seconds);
Tween TweenScale(Transform& target, glm::vec3 to, float seconds);
/// The short way round, or through all the degrees given.
Tween TweenAngles(Transform& target, glm::vec3 to, float seconds, bool beyondFullTurn = false);
Tween TweenColor(Graphic& target, Color to, float seconds);
Tween TweenAlpha(Graphic& target, float to, float seconds);
Tween TweenAlpha(CanvasGroup& target, float to, float seconds);
Tween TweenFill(Image& target, float to, float seconds);
/// Along a smooth line through the points, from where it is.
Tween TweenPath(Transform& target, std::vector<glm::vec3> points, float seconds);
/// These end where they began, and where they should.
Tween TweenShake(Transform& target, glm::vec3 strength, float seconds, int shakes = 10);
Tween TweenHop(Transform& target, glm::vec3 to, float height, int hops, float seconds);

}  // namespace engine
