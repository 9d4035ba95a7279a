/*
 * Fades canvas groups: single ones, the pages of a tab, or the visible cells of a list. FadeAsync
 * leaves the alpha to a tween, while FadeCheckedAsync steps it frame by frame and asks before each
 * step whether it is still wanted. Both first kill the tween of the group, so that two do not
 * write the same alpha. A checked fade is no tween, so only its own test can stop it early; TurnTo
 * passes a run of the caller's Generation for that.
 */
#include "ui/framework/content_fade.h"

#include "core/control_bindings.h"
#include "engine/base/clock.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"

namespace client {

Ref<CanvasGroup> CanvasGroupFadeTransition::GetOrAddCanvasGroup(const Ref<SceneObject>& target) {
    return target ? &target->GetOrAdd<CanvasGroup>() : nullptr;
}

void CanvasGroupFadeTransition::SetAlpha(const Groups& groups, float alpha) {
    for (const auto& group : groups) {
        if (!group) continue;
        Tween::KillTarget(*group);
        group->SetAlpha(alpha);
    }
}

Task<> CanvasGroupFadeTransition::FadeAsync(Ref<SceneObject> target, float targetAlpha, float seconds) {
    const auto group = GetOrAddCanvasGroup(target);
    if (!group) co_return;
    Tween::KillTarget(*group);
    co_await TweenAlpha(*group, targetAlpha, seconds);
}

Task<> CanvasGroupFadeTransition::FadeOutWhileAsync(Ref<SceneObject> target, float seconds,
                                                    std::function<void()> onFadeOutStarted) {
    // Started before the callback and awaited after it, so that what the callback begins goes on
    // beside the fade.
    const auto fade = FadeAsync(target, 0, seconds);
    if (onFadeOutStarted) onFadeOutStarted();
    co_await fade;
}

Task<bool> CanvasGroupFadeTransition::FadeCheckedAsync(Groups groups, float targetAlpha, float seconds,
                                                       IsActive isActive) {
    // Nulls go before the alphas are read, so that a group and its start value share an index.
    std::erase(groups, nullptr);
    std::vector<float> start;
    for (const auto& group : groups) {
        Tween::KillTarget(*group);
        start.push_back(group->Alpha());
    }
    // Keeps the division below from a zero; the alpha jumps to the target.
    if (seconds <= 0) {
        SetAlpha(groups, targetAlpha);
        co_return !isActive || isActive();
    }
    for (float elapsed = 0; !groups.empty() && elapsed < seconds; co_await NextFrame()) {
        if (isActive && !isActive()) co_return false;
        elapsed += Clock::Delta();
        // From 0.4 to 1 in 0.2 seconds, 0.05 seconds in: part is 0.25 and the alpha 0.55. The cap
        // keeps a long frame from overshooting.
        const float part = std::min(elapsed / seconds, 1.0f);
        // A group can go away while the loop waits for a frame. Its slot is skipped and not
        // erased, or the start values would no longer match.
        for (size_t i = 0; i < groups.size(); ++i)
            if (groups[i]) groups[i]->SetAlpha(start[i] + (targetAlpha - start[i]) * part);
    }
    // The loop waits one more frame after its last step, and the test may have changed in it.
    if (isActive && !isActive()) co_return false;
    SetAlpha(groups, targetAlpha);
    co_return true;
}

namespace {

Task<> Turn(CanvasGroupFadeTransition::Groups pages, size_t next, float seconds,
            CanvasGroupFadeTransition::IsActive isActive) {
    using Fade = CanvasGroupFadeTransition;
    // An index past the end throws here, before any page has been touched.
    const auto page = pages.at(next);
    const auto shown = std::ranges::find_if(pages, [](const auto& one) { return one->Object().IsActive(); });
    const bool isOther = shown != pages.end() && *shown != page;
    // When a newer turn has taken over, it decides which page is active, so this one leaves them
    // alone.
    if (isOther && !co_await Fade::FadeCheckedAsync({*shown}, 0, seconds, isActive)) co_return;
    // Only a hidden page starts from 0. One that still shows, half faded by a turn that was cut
    // short, goes on from the alpha it has.
    if (!page->Object().IsActive()) Fade::SetAlpha({page}, 0);
    for (const auto& one : pages) one->Object().SetActive(one == page);
    co_await Fade::FadeCheckedAsync({page}, 1, seconds, isActive);
}

}  // namespace

void CanvasGroupFadeTransition::TurnTo(Groups pages, size_t next, float seconds, Generation& turns) {
    Extensions::PlaySound(Extensions::SoundOf(ToggleClickSoundType::Common));
    Turn(std::move(pages), next, seconds, [run = turns.Begin()] { return bool(run); }).Forget();
}

CanvasGroupFadeTransition::Groups ScrollCellFadeTransition::CollectVisibleCellGroups(const Ref<SceneObject>& content) {
    CanvasGroupFadeTransition::Groups groups;
    if (!content) return groups;
    for (auto* cell : content->Children())
        if (cell->IsActive() && cell->RectOrNull()) groups.push_back(&cell->GetOrAdd<CanvasGroup>());
    return groups;
}

Task<> ScrollCellFadeTransition::FadeContentAsync(Ref<SceneObject> content, float targetAlpha, float seconds) {
    // All fades are started before the first is awaited, so the cells move together.
    std::vector<Task<>> fades;
    for (const auto& group : CollectVisibleCellGroups(content))
        fades.push_back(CanvasGroupFadeTransition::FadeAsync(&group->Object(), targetAlpha, seconds));
    co_await All(std::move(fades));
}

Task<> ScrollCellFadeTransition::FadeOutWhileAsync(Ref<SceneObject> content, float seconds,
                                                   std::function<void()> onFadeOutStarted) {
    const auto fade = FadeContentAsync(content, 0, seconds);
    if (onFadeOutStarted) onFadeOutStarted();
    co_await fade;
}

}  // namespace client
