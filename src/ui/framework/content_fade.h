#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/base/scope_exit.h"
#include "engine/scene/scene_object.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/ui/canvas.h"

namespace client {

using namespace engine;

/// Fades parts of a screen. The group that carries the alpha is added to an object that has none.
struct CanvasGroupFadeTransition {
    using Groups = std::vector<Ref<CanvasGroup>>;
    using IsActive = std::function<bool()>;

    static Ref<CanvasGroup> GetOrAddCanvasGroup(const Ref<SceneObject>& target);
    /// At once; ends a fade that runs.
    static void SetAlpha(const Groups& groups, float alpha);
    static Task<> FadeAsync(Ref<SceneObject> target, float targetAlpha, float seconds);
    /// Calls back as soon as the fade has begun.
    static Task<> FadeOutWhileAsync(Ref<SceneObject> target, float seconds, std::function<void()> onFadeOutStarted);
    /// Stops where it is as soon as the test says that this transition is no longer the current one; false then.
    static Task<bool> FadeCheckedAsync(Groups groups, float targetAlpha, float seconds, IsActive isActive = {});
    /// For tabs: of several pages in one place, that one shows from now on; the one that showed fades out first.
    static void TurnTo(Groups pages, size_t next, float seconds, Generation& turns);
};

/// Swaps a content for another: the old one fades out while the new one is prepared, which is then applied unseen and
/// fades in.
template <class T>
struct PreparedContentFadeTransition {
    using Groups = CanvasGroupFadeTransition::Groups;

    Groups current = {}, target = {};
    std::function<Task<T>()> prepare = {};
    /// True when the screen has taken the content over.
    std::function<Task<bool>(T)> apply = {};
    /// For a content that nobody took.
    std::function<void(T)> dispose = {};
    CanvasGroupFadeTransition::IsActive isActive = {};
    std::function<void()> beforeFadeOut = {};  ///< only with something to fade out
    std::function<void()> afterFadeIn = {};
    float fadeOutSeconds = 0, fadeInSeconds = 0;

    /// True when the new content is there and this swap was the current one all the time.
    static Task<bool> Run(PreparedContentFadeTransition swap);
};

template <class T>
Task<bool> PreparedContentFadeTransition<T>::Run(PreparedContentFadeTransition swap) {
    const auto isActive = [&swap] { return !swap.isActive || swap.isActive(); };
    const Task<T> preparing = swap.prepare ? swap.prepare() : []() -> Task<T> { co_return T(); }();
    const bool hasCurrent = std::ranges::any_of(swap.current, [](const auto& group) { return bool(group); });
    if (hasCurrent && swap.beforeFadeOut) swap.beforeFadeOut();
    const bool isFadedOut =
        co_await CanvasGroupFadeTransition::FadeCheckedAsync(swap.current, 0, swap.fadeOutSeconds, swap.isActive);
    const T prepared = co_await preparing;
    bool isTaken = false;
    const ScopeExit giveBack([&] {
        if (!isTaken && swap.dispose) swap.dispose(prepared);
    });
    if (!isFadedOut || !isActive()) co_return false;
    CanvasGroupFadeTransition::SetAlpha(swap.target, 0);
    if (swap.apply) isTaken = co_await swap.apply(prepared);
    if (!isActive() ||
        !co_await CanvasGroupFadeTransition::FadeCheckedAsync(swap.target, 1, swap.fadeInSeconds, swap.isActive))
        co_return false;
    if (swap.afterFadeIn) swap.afterFadeIn();
    co_return true;
}

/// The visible cells of a list, faded together.
struct ScrollCellFadeTransition {
    static CanvasGroupFadeTransition::Groups CollectVisibleCellGroups(const Ref<SceneObject>& content);
    static Task<> FadeContentAsync(Ref<SceneObject> content, float targetAlpha, float seconds);
    static Task<> FadeOutWhileAsync(Ref<SceneObject> content, float seconds, std::function<void()> onFadeOutStarted);
};

}  // namespace client
