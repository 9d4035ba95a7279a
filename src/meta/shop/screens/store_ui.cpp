#include "meta/shop/screens/store_ui.h"

#include "core/control_bindings.h"
#include "core/popup_text.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/tables/rows/store_data.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/token_info.h"
#include "ui/framework/content_fade.h"
#include "ui/system/advertisement_ui.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(StoreUI)

namespace {

constexpr float fadeSeconds = 0.1f;
constexpr int festivalStore = 25;

// What the guide points at.
constexpr int crystalStore = 7;
constexpr const char* guidedItem = "IT171005";

enum RefreshType { Never, Daily, Monthly, Weekly };

/// Stores begin anew at midnight in Taipei: each day, on the first of a month, or on Sundays.
DateTime NextReset(int refreshType, DateTime now) {
    const auto [year, month, day, hour, minute, second, millisecond, weekday] = now.Split();
    if (refreshType == Monthly) return DateTime::Of(year + month / 12, month % 12 + 1, 1);
    constexpr int64_t aDay = 24 * 3600 * 1000;
    return {DateTime::Of(year, month, day).milliseconds + (refreshType == Weekly ? 7 - weekday : 1) * aDay};
}

std::string RuleOf(const store_data& store) {
    if (store.shop_group == festivalStore) return "shop_refresh4";
    constexpr const char* rules[] = {"", "shop_refresh", "shop_refresh3", "shop_refresh2"};
    return store.refresh_type >= 0 && store.refresh_type < int(std::size(rules)) ? rules[store.refresh_type] : "";
}

}  // namespace

void StoreUI::InitOnceEvents() {
    subscriptions.Listen<&StoreUI::OnGoodsArrived>(StoreData::goodsArrived);
    subscriptions.Listen<&StoreUI::OnGoodsChanged>(StoreData::goodsChanged);
    subscriptions.Listen<&StoreUI::OpenStore>(StoreData::refreshCountsArrived);
    subscriptions.Listen<&StoreUI::UpdateRefreshBtn>(StoreData::refreshCountChanged);
    Extensions::On(*refreshBtn, [this] { PayForNewGoods().Forget(); });
    Extensions::On(*freeRefreshBtn, [this] { WatchFilmForNewGoods(); });
}

void StoreUI::OnShow(const Arg& stores) {
    loading.Reset("StoreUI");
    openedStoreTypes = stores.To<std::vector<int>>();
    if (openedStoreTypes.empty()) return Close();
    curStoreType = turnsTo = openedStoreTypes.front();
    hasShownGoods = false;
    OpenStore();
    ShowTabs();
}

/// The server knows the tabs that belong together by the first of them.
void StoreUI::OpenStore() {
    StoreData::SOpenStore(*std::ranges::min_element(openedStoreTypes));
}

// ---- tabs

void StoreUI::ShowTabs() {
    std::vector<Ref<Toggle>> toggles;
    tabs.Fill(openedStoreTypes, [&](Toggle& toggle, int store) {
        const auto* row = Find<store_data>(ToText(store));
        for (auto* label : toggle.Object().GetAllBelow<Label>(Among::All))
            label->SetText(row ? Text(row->store_name) : "");
        Extensions::On(toggle, [this, store](bool isOn) {
            if (isOn) Turn(store);
        });
        toggles.push_back(&toggle);
    });
    Extensions::SetOnly(toggles, 0);
}

void StoreUI::Turn(int store) {
    Log::Info("切換商店類型為: {}", store);
    if (store == turnsTo) return;
    turnsTo = store;
    if (store != curStoreType && hasShownGoods) return FadeTo(store).Forget();
    fades.End();
    CanvasGroupFadeTransition::SetAlpha({storeItemViewport}, 1);
    if (store == curStoreType) return;
    curStoreType = store;
    loading.Track(RefreshStoreItems(), "StoreItems");
}

Task<> StoreUI::FadeTo(int store) {
    const auto run = fades.Begin();
    const auto isCurrent = [run] { return bool(run); };
    if (!co_await CanvasGroupFadeTransition::FadeCheckedAsync({storeItemViewport}, 0, fadeSeconds, isCurrent))
        co_return;
    curStoreType = store;
    co_await RefreshStoreItems();
    if (run) co_await CanvasGroupFadeTransition::FadeCheckedAsync({storeItemViewport}, 1, fadeSeconds, isCurrent);
}

// ---- goods

void StoreUI::OnGoodsArrived() {
    if (!IsDisplayed()) return;
    loading.Track(RefreshStoreItems(), "StoreItems");
    loading.CompleteWhenIdle();
    renewal.Answer();
}

/// One of another store shows once its tab is open.
void StoreUI::OnGoodsChanged(int store) {
    if (IsDisplayed() && store == curStoreType) RefreshStoreItems().Forget();
}

Task<> StoreUI::RefreshStoreItems() {
    const auto* store = Find<store_data>(ToText(curStoreType));
    if (store) RefreshRules(*store);
    UpdateRefreshBtn();
    CountDown().Forget();

    const auto* goods = Player().storeData->GetStoreItemList(curStoreType);
    if (!goods) Log::Info("RefreshStoreItems 沒有商品資料 商店類型: {}", curStoreType);
    std::vector<StoreItem::Entry> entries;
    for (const auto& entry : goods ? *goods : StoreData::Goods())
        if (StoreItem::IsForPlayer(*entry)) entries.push_back(entry);
    std::vector<Task<>> pictures;
    storeItems.Fill(entries, [&](StoreItem& cell, const auto& entry) { pictures.push_back(cell.InitAsync(entry)); });
    hasShownGoods = true;
    ++hubPageVersion;
    return All(std::move(pictures));
}

void StoreUI::RefreshRules(const store_data& store) {
    tokenInfo->SetData(store.store_token, true);
    const auto rule = RuleOf(store);
    refreshTimeGroup->SetActive(!rule.empty());
    if (!rule.empty()) refreshTimeTxt->SetText(Text(rule));
}

/// How long the goods stay, as long as they do so for a time.
Task<> StoreUI::CountDown() {
    const auto run = countdowns.Begin();
    const auto* store = Find<store_data>(ToText(curStoreType));
    const int refreshType = store ? store->refresh_type : Never;
    timeGroup->SetActive(refreshType != Never);
    while (run && refreshType != Never) {
        const auto now = DateTool::TimeStampToTaipeiDateTime(TimeHelper::GetCurrentServerTimestamp());
        timeTxt->SetText(TimeHelper::SessionFormatTime(DateTool::TimeDiff(NextReset(refreshType, now), now)));
        co_await Delay(1, this);
    }
}

// ---- new goods

void StoreUI::UpdateRefreshBtn() {
    const auto* store = Find<store_data>(ToText(curStoreType));
    const bool canPay = store && store->refresh_diamond > 0 && Player().storeData->IsStoreRefreshable(curStoreType);
    refreshGroup->SetActive(canPay);
    refreshBtn->SetInteractable(!renewal.IsPending());
    if (store) refreshCostTxt->SetText(ToText(store->refresh_diamond));
    freeRefreshBtn->Object().SetActive(false);  // films renew no store yet
}

Task<> StoreUI::PayForNewGoods() {
    const auto* store = Find<store_data>(ToText(curStoreType));
    if (!store || renewal.IsPending()) co_return;
    const int price = store->refresh_diamond, owned = Player().mobi;
    const auto ownedText = owned < price ? StringTool::Color(ToText(owned), "red") : ToText(owned);
    const auto display = DisplayToken();
    const bool isSure =
        co_await AskConfirm({.title = Text("410012"), .content = Text("refresh_mobi_01", price, ownedText)});
    if (!isSure || display.IsCancelled()) co_return;
    if (owned < price) co_return ShowPopupText(Text("mobi_refresh_warn_01"));
    co_await RenewGoods(StoreData::Refresh::Paid);
}

void StoreUI::WatchFilmForNewGoods() {
    const auto renew = [this, display = DisplayToken()] {
        if (!display.IsCancelled()) RenewGoods(StoreData::Refresh::Free).Forget();
    };
    WatchAdvertisement(AdvertisementRewardEnum::NONE, {.onRewarded = renew}).Forget();
}

/// Once, however often the player asks; the button is grey meanwhile.
Task<> StoreUI::RenewGoods(StoreData::Refresh how) {
    const auto display = DisplayToken();
    const auto ask = [store = curStoreType, how] { StoreData::SRefreshStoreGoods(store, how); };
    auto answer = renewal.Send({.name = "new goods", .ask = ask, .cover = CoveredRequest::Cover::AlreadyDown});
    UpdateRefreshBtn();
    co_await std::move(answer);
    if (!display.IsCancelled()) UpdateRefreshBtn();
}

// ---- the guide

Control* StoreUI::PlotGuideControl(PlotGuideTargetId target) const {
    if (target == PlotGuideTargetId::StoreExcellentCrystalTab) {
        const auto place = size_t(std::ranges::find(openedStoreTypes, crystalStore) - openedStoreTypes.begin());
        return place < tabs.Size() ? &tabs[place] : nullptr;
    }
    if (target != PlotGuideTargetId::StoreItemIT171005 || curStoreType != crystalStore) return nullptr;
    for (size_t i = 0; i < storeItems.Size(); ++i)
        if (storeItems[i].ItemGid() == guidedItem) return storeItems[i].BuyButton();
    return nullptr;
}

}  // namespace client
