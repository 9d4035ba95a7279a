/*
 * Runs a store screen with one tab for each store type it is opened with. OnShow fills the tabs,
 * shows what is known of the first store and asks the server for the current goods; when they
 * arrive, the shown tab is filled again. RefreshStoreItems is the path for tab changes, arrivals
 * and single changes alike. Goods can be renewed for payment or for a film, and both go through
 * renewal, whose state disables the two buttons.
 */
#include "meta/shop/screens/store_ui.h"

#include "core/control_bindings.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/rows/store_data.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/screens/token_info.h"
#include "meta/shop/next_reset.h"
#include "net/mud_client_mgr.h"
#include "ui/system/advertisement_ui.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/countdown.h"

namespace client {

REGISTER(StoreUI)

namespace {

constexpr int festivalStore = 25;

// What the guide points at.
constexpr int crystalStore = 7;
constexpr const char* guidedItem = "IT171005";

// The festival store has its own text whatever its refresh_type. For the others, 2 gives
// shop_refresh3 and 3 gives shop_refresh2; 0 and numbers outside the table, such as -1 or 4, give
// no text, which hides the group.
std::string RuleOf(const store_data& store) {
    if (store.shop_group == festivalStore) return "shop_refresh4";
    constexpr const char* rules[] = {"", "shop_refresh", "shop_refresh3", "shop_refresh2"};
    return store.refresh_type >= 0 && store.refresh_type < int(std::size(rules)) ? rules[store.refresh_type] : "";
}

}  // namespace

void StoreUI::InitOnceEvents() {
    subscriptions.Listen<&StoreUI::OnGoodsArrived>(StoreData::goodsArrived);
    subscriptions.Listen<&StoreUI::OnGoodsChanged>(StoreData::goodsChanged);
    // Owned clothes and prophecies are off sale, so a change in what the player owns can change
    // the cells.
    subscriptions.Listen<&StoreUI::OnOwnedChanged>(CommonServices::ClientManager().CFashion);
    subscriptions.Listen<&StoreUI::OnOwnedChanged>(amountsChanged);
    subscriptions.Listen<&StoreUI::OpenStore>(StoreData::refreshCountsArrived);
    subscriptions.Listen<&StoreUI::UpdateRefreshBtn>(StoreData::refreshCountChanged);
    goods->show = [this](int store) { return RefreshStoreItems(store); };
    renewal.changed = [this] { UpdateRefreshBtn(); };
    Extensions::On(*refreshBtn, [this] { PayForNewGoods().Forget(); });
    Extensions::On(*freeRefreshBtn, [this] { WatchFilmForNewGoods(); });
}

void StoreUI::OnShow(const Arg& stores) {
    loading.Reset("StoreUI");
    openedStoreTypes = stores.To<std::vector<int>>();
    // Must come before the lines below: front() of an empty list is undefined.
    if (openedStoreTypes.empty()) return Close();
    ShowTabs();
    // Shows the goods already known without waiting for the answer to OpenStore.
    loading.Track(goods->Open(openedStoreTypes.front()), "StoreItems");
    OpenStore();
}

/// The server knows the tabs that belong together by their lowest number.
void StoreUI::OpenStore() {
    if (openedStoreTypes.empty()) return;  // it is not shown yet
    // Tabs 9, 7 and 8 are asked for as store 7, whichever of them is open.
    StoreData::SOpenStore(*std::ranges::min_element(openedStoreTypes));
}

// ---- tabs

void StoreUI::ShowTabs() {
    std::vector<Ref<Toggle>> toggles;
    tabs.Fill(openedStoreTypes, [&](Toggle& toggle, int store) {
        const auto* row = Find<store_data>(ToText(store));
        for (auto* label : toggle.Object().GetAllBelow<Label>(Among::All))
            label->SetText(row ? Text(row->store_name) : "");
        // The store is captured by value because the handler outlives this loop.
        Extensions::On(toggle, [this, store](bool isOn) {
            if (isOn) goods->TurnTo(store);
        });
        toggles.push_back(&toggle);
    });
    // The first toggle matches the store that OnShow opens.
    Extensions::SetOnly(toggles, 0);
}

// ---- goods

void StoreUI::OnGoodsArrived() {
    if (!IsDisplayed()) return;
    // The pictures join the loading before CompleteWhenIdle; the other way round it could end
    // without them.
    loading.Track(RefreshStoreItems(goods->Shown()), "StoreItems");
    loading.CompleteWhenIdle();
}

/// One of another store shows once its tab is open.
void StoreUI::OnGoodsChanged(int store) {
    // Goods of a hidden tab need no work here, as turning to that tab fills the cells from the
    // stored list.
    if (IsDisplayed() && store == goods->Shown()) RefreshStoreItems(store).Forget();
}

Task<> StoreUI::RefreshStoreItems(int store) {
    if (const auto* row = Find<store_data>(ToText(store))) RefreshRules(*row);
    UpdateRefreshBtn();
    const auto* known = Player().storeData->GetStoreItemList(store);
    if (!known) Log::Info("RefreshStoreItems 沒有商品資料 商店類型: {}", store);
    std::vector<StoreItem::Entry> entries;
    // A store without a list is filled from an empty one, so the cells of the previous tab do not
    // stay.
    for (const auto& entry : known ? *known : StoreData::Goods())
        if (StoreItem::IsForPlayer(*entry)) entries.push_back(entry);
    std::vector<Task<>> pictures;
    // Each cell is filled at once and adds the task for its pictures; the returned task ends when
    // all of them have.
    storeItems.Fill(entries, [&](StoreItem& cell, const auto& entry) { pictures.push_back(cell.InitAsync(entry)); });
    return All(std::move(pictures));
}

void StoreUI::RefreshRules(const store_data& store) {
    tokenInfo->SetData(store.store_token, true);
    const auto rule = RuleOf(store);
    refreshTimeGroup->SetActive(!rule.empty());
    if (!rule.empty()) refreshTimeTxt->SetText(Text(rule));
    const auto refreshType = RefreshType(store.refresh_type);
    timeGroup->SetActive(refreshType != RefreshType::Never);
    auto& countdown = Countdown::On(*timeTxt, [](int64_t left) { return TimeHelper::SessionFormatTime(double(left)); });
    // When the time is up the server is asked again. The goods that arrive lead back here through
    // RefreshStoreItems, which starts the next countdown.
    if (refreshType != RefreshType::Never) countdown.ShowUntil(NextReset(refreshType), [this] { OpenStore(); });
}

// ---- new goods

void StoreUI::UpdateRefreshBtn() {
    // Works from the shown tab and not from a parameter, so that signals and renewal can call it
    // as it is.
    const auto* store = Find<store_data>(ToText(goods->Shown()));
    auto& known = *Player().storeData;
    const bool hasOthers = store && known.IsStoreRefreshable(goods->Shown());
    // The two ways are independent: a refreshable store with a cost of 0 and 2 refreshes left
    // shows only the free button. Testing hasOthers first also keeps a missing row from being
    // read.
    refreshGroup->SetActive(hasOthers && store->refresh_diamond > 0);
    freeRefreshBtn->Object().SetActive(hasOthers && known.GetStoreRefreshCount(goods->Shown()) > 0);
    for (auto* button : {refreshBtn.Get(), freeRefreshBtn.Get()}) button->SetInteractable(!renewal.IsPending());
    if (store) refreshCostTxt->SetText(ToText(store->refresh_diamond));
}

Task<> StoreUI::PayForNewGoods() {
    const int store = goods->Shown();  // another tab may be on its way
    const auto* row = Find<store_data>(ToText(store));
    if (!row || renewal.IsPending()) co_return;
    // Returns a copy, so unwanted keeps the goods as they were when the player was asked.
    const auto goodsNow = [store] {
        const auto* known = Player().storeData->GetStoreItemList(store);
        return known ? *known : StoreData::Goods();
    };
    const auto unwanted = goodsNow();
    const int price = row->refresh_diamond, owned = Player().mobi;
    // The dialog and the check after it use the same reading. With 40 owned and a price of 50, the
    // 40 is red, and confirming brings a popup instead of a request.
    const auto ownedText = owned < price ? StringTool::Color(ToText(owned), "red") : ToText(owned);
    const auto display = DisplayToken();
    const bool isSure = co_await AskConfirm({.content = Text("refresh_mobi_01", price, ownedText)});
    // Checked after the wait, before any member is used: the screen may have been left, or a reset
    // may have replaced the goods, and then nobody should pay to be rid of them.
    if (!isSure || display.IsCancelled() || goodsNow() != unwanted) co_return;  // new ones have just come
    if (owned < price) co_return ShowPopupText(Text("mobi_refresh_warn_01"));
    // The store is the one noted at the start, even if another tab was opened during the dialog.
    // The arrival of goods counts as the answer.
    renewal
        .Pay("new goods in store " + std::to_string(store),
             {&StoreData::SRefreshStoreGoods, store, StoreData::Refresh::Paid}, StoreData::goodsArrived)
        .Forget();
}

/// Each film counts, whatever else the server still has to answer.
void StoreUI::WatchFilmForNewGoods() {
    // Store and display are noted at the tap, not when the film ends, so the new goods go to the
    // tab it was started from. Once that display is over, nothing is requested and this is not
    // used.
    const auto renew = [this, display = DisplayToken(), store = goods->Shown()] {
        if (display.IsCancelled()) return;
        renewal
            .Ask("free goods in store " + std::to_string(store),
                 {&StoreData::SRefreshStoreGoods, store, StoreData::Refresh::Free}, StoreData::goodsArrived)
            .Forget();
    };
    WatchAdvertisement(AdvertisementRewardEnum::NONE, {.onRewarded = renew}).Forget();
}

// ---- the guide

Control* StoreUI::PlotGuideControl(PlotGuideTargetId target) const {
    if (target == PlotGuideTargetId::StoreExcellentCrystalTab) {
        // Tabs are filled in the order of openedStoreTypes, so a place in one is a place in the
        // other. If the crystal store is not among two tabs, place is 2 and the check below gives
        // null.
        const auto place = size_t(std::ranges::find(openedStoreTypes, crystalStore) - openedStoreTypes.begin());
        return place < tabs.Size() ? &tabs[place] : nullptr;
    }
    // The cells belong to the shown store, so the item can be pointed at only while the crystal
    // store is open.
    if (target != PlotGuideTargetId::StoreItemIT171005 || goods->Shown() != crystalStore) return nullptr;
    for (size_t i = 0; i < storeItems.Size(); ++i)
        if (storeItems[i].ItemGid() == guidedItem) return storeItems[i].BuyButton();
    // The item is not on sale now, or its cells are not filled yet.
    return nullptr;
}

}  // namespace client
