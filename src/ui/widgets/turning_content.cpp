/*
 * Turns between contents by fading the old one out and the new one in. `wanted` is the latest
 * request and `shown` what Begin last put there; they differ while the old content fades out. A
 * fade lasts as long as its run in `turns`, which a later turn or Open ends.
 */
#include "ui/widgets/turning_content.h"

#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/scroll_area.h"
#include "ui/framework/content_fade.h"

namespace client {

REGISTER(TurningContent)

namespace {

constexpr float fadeSeconds = 0.1f;
constexpr double longestLoad = 3;  // after that it shows without the pictures that are missing

}  // namespace

Task<> TurningContent::Open(int content) {
    // A fade cut short leaves the group half transparent and blocked, which BePresent undoes.
    turns.End();
    wanted = content;
    BePresent();
    return Begin(content);
}

Task<> TurningContent::Begin(int content) {
    shown = content;
    if (auto* area = Get<ScrollArea>()) area->SetPosition({0, 1});
    return show(content);
}

void TurningContent::TurnTo(int content) {
    if (content == wanted) return;
    wanted = content;
    if (content != shown) return Fade(content).Forget();
    // The wanted content has not been replaced yet, as when the player taps 2 and at once 1 again,
    // so stopping the fade is enough.
    turns.End();
    BePresent();
}

Task<> TurningContent::Fade(int content) {
    const auto run = turns.Begin();
    const auto isCurrent = [run] { return bool(run); };
    const Ref<CanvasGroup> group(&Object().GetOrAdd<CanvasGroup>());
    group->SetBlocksPointers(false);
    if (!co_await CanvasGroupFadeTransition::FadeCheckedAsync({group}, 0, fadeSeconds, isCurrent)) co_return;
    const auto loading = Begin(content);
    co_await HoldsWithin(longestLoad, [&] { return loading.IsDone() || !run; });
    if (co_await CanvasGroupFadeTransition::FadeCheckedAsync({group}, 1, fadeSeconds, isCurrent)) BePresent();
}

void TurningContent::BePresent() {
    auto& group = Object().GetOrAdd<CanvasGroup>();
    CanvasGroupFadeTransition::SetAlpha({&group}, 1);
    group.SetBlocksPointers(true);
}

}  // namespace client
