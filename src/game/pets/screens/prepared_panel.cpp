/*
 * Reveals a panel once the wait for its pictures is over, and holds it deaf while a confirmed
 * action runs. Both coroutines keep a run of showings and test it after waiting, so one that has
 * been overtaken leaves the panel alone.
 */
#include "game/pets/screens/prepared_panel.h"

#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER(PreparedPanel)

void PreparedPanel::LetUse(bool canBeUsed, float alpha) {
    auto& group = Object().GetOrAdd<CanvasGroup>();
    group.SetAlpha(alpha);
    group.SetInteractable(canBeUsed);
    // Set even while the panel is transparent and deaf, since that is when touches must not fall
    // through.
    group.SetBlocksPointers(true);
}

bool PreparedPanel::GuideIsShowing() const {
    const auto* group = Get<CanvasGroup>();
    return Object().IsActive() && group && group->IsInteractable() && group->Alpha() >= 1;
}

Task<> PreparedPanel::Open(std::vector<Task<>> pictures) {
    const auto run = showings.Begin();
    LetUse(false, 0);
    Object().SetActive(true);
    for (const auto& picture : pictures) {
        try {
            co_await picture;
        } catch (const OperationCancelled&) {  // goes on all the same
        } catch (const std::exception& error) {
            Log::Error("{}: opens without a picture: {}", Place(), error.what());
        }
    }
    co_await NextFrame(this);
    if (run) LetUse(true);
}

Task<> PreparedPanel::CloseAfter(std::function<Task<>()> confirmed) {
    // Joins the present showing instead of beginning one, so a Close during the action makes this
    // run void.
    const auto run = showings.Current();
    LetUse(false);
    try {
        co_await confirmed();
    } catch (...) {
        if (run) LetUse(true);
        throw;
    }
    if (run) Close();
}

void PreparedPanel::Close() {
    showings.End();
    LetUse(true);
    Object().SetActive(false);
}

}  // namespace client
