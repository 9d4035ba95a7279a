/*
 * Shows rewards and lets the player choose an item, in two dialogs that fill rows of icons from
 * their argument in OnShow. Announcements lines such dialogs up: each caller waits for its turn,
 * opens its dialog and holds its place until that closes. WaitRewardUIShow watches for the reward
 * dialog from outside, by asking whether it shows. The choice dialog hands the chosen item to the
 * callback that came with its argument.
 */
#include "ui/system/item_dialogs.h"

#include <list>

#include "core/control_bindings.h"
#include "core/popup_text.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/item_info.h"
#include "ui/framework/show_at_last.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(ComnUIReward)
REGISTER(ComnUI_ItemChoose)

// ---- rewards

namespace {

class Announcements : public IAnnouncements, public ProcessWide {
    Task<> ShowInTurn(UIType type, Arg argument, CancelToken token) override {
        // The iterator is this caller's ticket: those of a list stay valid while others join or
        // leave. The guard below gives the place back on success and on an exception alike, or
        // those behind would wait forever.
        const auto turn = waiting.insert(waiting.end(), type);
        const ScopeExit end([&] { waiting.erase(turn); });
        // One that was opened in another way counts, too.
        const auto isFree = [&] {
            return turn == waiting.begin() && !UI().CheckIsShowing(UIType::ComnUI_Reward) &&
                   !UI().CheckIsShowing(UIType::MasterLevelUp);
        };
        if (!isFree()) co_await Until(isFree, token);
        if (!co_await ShowAtLast(
                type, std::move(argument), [] { return true; }, token))
            throw std::runtime_error(Format("{0} cannot be opened", NameOf(type)));
        co_await Until([type] { return !UI().CheckIsShowing(type); }, token);
    }

    std::list<UIType> waiting;
} announcements;

}  // namespace

void ComnUIReward::OnShow(const Arg& obj) {
    constexpr const char* received = "410015";
    items.Clear();
    infoPage->OnHide();
    auto args = obj.To<ComnUIRewardArgs>();
    if (const auto* bare = obj.As<std::vector<std::shared_ptr<ItemBase>>>())
        args.rewardData = *bare;
    else if (!obj.As<ComnUIRewardArgs>())
        Log::Error("[ComnUIReward] 參數型別錯誤，需為 ComnUIRewardArgs 或 List<ItemBase>：");
    // Null entries must go before the rows are filled, because the callback reads each item at
    // once. With nothing left, the title stays as it was and OnRewardUIShow is not sent.
    std::erase(args.rewardData, nullptr);
    if (args.rewardData.empty()) return;
    title->SetText(Text(IsValid(args.title) ? args.title : received));
    items.Fill(args.rewardData, [this](ItemIcon& icon, const std::shared_ptr<ItemBase>& item) {
        const bool isPet = item->gid.starts_with('P');  // whose own page tells of it
        icon.Object().SetName(item->gid);
        icon.SetItem(item->gid, item->amount, {.showInfoUI = isPet});
        if (isPet) return;
        icon.SetRarity(item->rank);
        Extensions::On(*icon.button, [this, item] {
            infoPage->OnShow(*item, false);  // which hides the count of what cannot be counted
            if (infoItemHaveGroup && item->category == ItemCategory::PetEgg) infoItemHaveGroup->SetActive(false);
        });
    });
    Notify(NotifyKey::OnRewardUIShow);
}

void ComnUIReward::OnClose() {
    items.Clear();
    Notify(NotifyKey::OnRewardUIClose);
}

Task<> WaitRewardUIShow() {
    constexpr double RewardUIShowTimeoutSeconds = 8;
    if (co_await HoldsWithin(RewardUIShowTimeoutSeconds, [] { return UI().CheckIsShowing(UIType::ComnUI_Reward); }))
        co_await NextFrame();  // until it has been drawn
    else
        Log::Warning("等待 ComnUI_Reward 顯示逾時，將解除轉場黑幕。");
}

// ---- a choice

void ComnUI_ItemChoose::OnShow(const Arg& obj) {
    itemChooseArgs = obj.To<ComnUI_ItemChooseArgs>();
    // Icons and items share one index, which OnItemSelected relies on, so nulls go before the
    // icons are made.
    std::erase(itemChooseArgs.items, nullptr);
    // A choice from the last showing must not be confirmed in this one.
    selectedItemBase = nullptr;
    Title->SetText(itemChooseArgs.title);
    Description->SetText(itemChooseArgs.description);
    itemIcons.Fill(itemChooseArgs.items, [](ItemIcon& icon, const std::shared_ptr<ItemBase>& item) {
        icon.SetItem(item->gid, item->amount);
        icon.valueText->SetText(item->name);
    });
    for (size_t i = 0; i < itemIcons.Size(); ++i)
        Extensions::On(*itemIcons[i].button, [this, i] { OnItemSelected(i); });
}

void ComnUI_ItemChoose::OnItemSelected(size_t place) {
    selectedItemBase = itemChooseArgs.items[place];
    for (size_t i = 0; i < itemIcons.Size(); ++i) itemIcons[i].Select(i == place);
}

void ComnUI_ItemChoose::OnClickConfirm() {
    if (!selectedItemBase) return ShowPopupText(Text("select_msg_01"));
    // Both are copied before the dialog closes: the callback may open it again, and OnShow would
    // then replace the arguments and clear the choice.
    const auto confirm = itemChooseArgs.onConfirm;
    const auto chosen = selectedItemBase;
    OnBack();
    if (confirm) confirm(chosen);
}

}  // namespace client
