#include "ui/widgets/turning_content.h"

#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "ui/framework/content_fade.h"

namespace client {

REGISTER(TurningContent)

namespace {

constexpr float fadeSeconds = 0.1f;
constexpr double longestLoad = 3;  // after that it shows without the pictures that are missing

}  // namespace

Task<> TurningContent::Open(int content) {
    turns.End();
    shown = wanted = content;
    BePresent();
    return show(content);
}

void TurningContent::TurnTo(int content) {
    if (content == wanted) return;
    wanted = content;
    if (content != shown) return Fade(content).Forget();
    turns.End();
    BePresent();
}

Task<> TurningContent::Fade(int content) {
    const auto run = turns.Begin();
    const auto isCurrent = [run] { return bool(run); };
    const Ref<CanvasGroup> group(&Object().GetOrAdd<CanvasGroup>());
    group->SetBlocksPointers(false);
    if (!co_await CanvasGroupFadeTransition::FadeCheckedAsync({group}, 0, fadeSeconds, isCurrent)) co_return;
    shown = content;
    const auto loading = show(content);
    co_await HoldsWithin(longestLoad, [&] { return loading.IsDone() || !run; });
    if (co_await CanvasGroupFadeTransition::FadeCheckedAsync({group}, 1, fadeSeconds, isCurrent)) BePresent();
}

void TurningContent::BePresent() {
    auto& group = Object().GetOrAdd<CanvasGroup>();
    CanvasGroupFadeTransition::SetAlpha({&group}, 1);
    group.SetBlocksPointers(true);
}

}  // namespace client
