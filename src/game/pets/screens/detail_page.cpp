#include "game/pets/screens/detail_page.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "game/pets/widgets/tag_page.h"
#include "ui/framework/content_fade.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/item_dialogs.h"

namespace client {

REGISTER(DetailPage)

void DetailPage::Open(const std::string& first, std::vector<std::string> all) {
    if (!IsOwned(first)) {
        Log::Error("[{}] the player does not own what was to be shown", Type().name);
        return Close();
    }
    guids = std::move(all);
    loading.Track(TurnTo(first, true), "初始內容");
}

void DetailPage::InitOnceComponents() {
    tagPage->chosen = [this](int tag) {
        constexpr double patience = 1;
        tagging.Ask("tag", AskForTag(guid, tag), TagArrives(), patience).Forget();
    };
}

/// Once the server has answered the last choice: before, it would show the one that the player has just given up.
Task<> DetailPage::OpenTagPage() {
    const std::string wanted = guid;
    co_await Until([this] { return !tagging.IsPending(); }, DisplayToken());
    if (guid == wanted && IsOwned(guid)) tagPage->Show(TagOf(guid));
}

void DetailPage::OnRemoved() {
    if (IsDisplayed() && !guid.empty() && !IsOwned(guid)) Close();
}

/// Through those that the player still has, and round at both ends.
void DetailPage::Leaf(int step) {
    std::erase_if(guids, [this](const std::string& other) { return !IsOwned(other); });
    if (guids.empty()) return;
    const int count = int(guids.size());
    const auto shown = std::ranges::find(guids, guid);
    const int index = shown == guids.end() ? 0 : int(shown - guids.begin());
    TurnTo(guids[size_t((index + step + count) % count)], false).Forget();
}

/// What shows fades out while the next one loads. Nothing can be touched meanwhile.
Task<> DetailPage::TurnTo(std::string next, bool isFirst) {
    constexpr float fadeSeconds = 0.1f;
    const auto run = turns.Begin();
    CanvasGroupFadeTransition::Groups groups;
    for (const auto& part : turningParts) groups.push_back(CanvasGroupFadeTransition::GetOrAddCanvasGroup(part));
    touchBlocker->SetActive(true);
    const ScopeExit end([this, run, groups] {
        if (!run) return;
        CanvasGroupFadeTransition::SetAlpha(groups, 1);
        touchBlocker->SetActive(false);
    });
    if (isFirst) CanvasGroupFadeTransition::SetAlpha(groups, 0);
    co_await PreparedContentFadeTransition<AsyncAction>::Run(
        {.current = isFirst ? CanvasGroupFadeTransition::Groups() : groups,
         .target = groups,
         .prepare = [this, next] { return Prepare(next); },
         .apply = [this, next](AsyncAction prepared) { return Apply(next, std::move(prepared)); },
         .isActive = [run] { return bool(run); },
         .fadeOutSeconds = fadeSeconds,
         .fadeInSeconds = fadeSeconds});
}

Task<bool> DetailPage::Apply(std::string next, AsyncAction prepared) {
    guid = std::move(next);
    OnRemoved();  // the server may have taken it away while it loaded
    if (!IsDisplayed()) co_return false;
    if (prepared) co_await prepared();
    co_return true;
}

/// This goes on after the screen is gone.
Task<> DetailPage::LeaveForReward(std::string transition, std::function<void()> ask) {
    if (!TryBeginUITransition(transition, guid)) co_return;
    const ScopeExit end([self = Ref<DetailPage>(this)] {
        if (self) self->EndUITransition();
    });
    const auto reward = WaitRewardUIShow();
    co_await UI().BackWithUITransition(this, std::move(ask), [reward] { return reward; });
}

}  // namespace client
