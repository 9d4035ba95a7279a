/*
 * Shows what is to be bought, lets the player choose how many, and hands the order to Purchase.
 * OnShow copies the offer and sets up the counter, whose update handler redraws contents, cost and
 * buttons through RefreshUI. Later changes arrive as events: new offers may close the window, and
 * changed amounts set new limits. While a purchase is pending the counter keeps its limits and the
 * buttons are off.
 */
#include "meta/shop/screens/comn_ui_buy_item.h"

#include "core/control_bindings.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/screens/token_info.h"
#include "meta/shop/store_data.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(ComnUI_BuyItem)

void ComnUI_BuyItem::InitOnceEvents() {
    subscriptions.Listen<&ComnUI_BuyItem::OnNewOffers>(NotifyKey::UpdateMallData);
    subscriptions.Listen<&ComnUI_BuyItem::OnNewOffers>(StoreData::goodsArrived);
    subscriptions.Listen<&ComnUI_BuyItem::SetLimit>(amountsChanged);
    purchase.answered = [this] { Close(); };
    purchase.changed = [this] { SetLimit(); };
    countAdjust->updateHandler = [this] { RefreshUI(); };
    Extensions::On(
        *cancelBtn, [this] { Close(); }, ButtonClickSoundType::Close);
    // Both buttons buy; OnShow leaves just one of them visible, costBtn for a chain pack and
    // confirmBtn otherwise.
    for (const auto& button : {confirmBtn, costBtn}) Extensions::On(*button, [this] { Buy(); });
}

void ComnUI_BuyItem::OnShow(const Arg& obj) {
    const auto* given = obj.As<BuyItemData>();
    if (!given) return Close();
    // A copy, so the window does not depend on the argument after this call.
    goods = *given;
    const bool isChain = goods.buyType == BuyType::ChainPack;
    titleTxt->SetText(Text(goods.buyType == BuyType::Pet ? "購買幻獸" : "buy_item_01"));
    nameTxt->SetText(goods.name);
    amountTxt->Object().SetActive(goods.stockAmount > 0);
    amountTxt->SetText(Text("limit_buy_01", goods.stockAmount));
    ticketsPage->SetActive(goods.stockAmount != 1);
    tokenInfo->SetData(goods.moneyGid);
    contentTxt->Object().SetActive(!isChain);
    confirmBtn->Object().SetActive(!isChain);
    costBtn->Object().SetActive(isChain);

    const bool isSingle = goods.ItemIds.size() == 1;
    const bool hasDetail = isSingle && !goods.description.empty();
    detailTxt->SetText(hasDetail ? goods.description : "");
    detailTxt->Object().SetActive(hasDetail);
    // The description sits with the multi group, so one thing with a description shows both groups
    // but hides multiItemContent. A package of three shows only the multi group. Several ids
    // outside a package still use the single group.
    singleItemGroup->SetActive(isSingle || !IsPackage());
    multiItemGroup->SetActive(hasDetail || (IsPackage() && !isSingle));
    multiItemContent->SetActive(!isSingle);
    ShowOneGood();

    const int most = goods.MostToBuy();
    // Starts at 1 if anything can be bought: a most of 5 gives 1 to 5. With a most of 0 the range
    // and the count are all 0.
    countAdjust->SetCount(std::min(most, 1), most, std::min(most, 1));
}

/// Nobody buys what he was not shown.
void ComnUI_BuyItem::OnNewOffers() {
    if (!goods.IsStillSold()) Close();
}

/// What is being bought stays in sight until the server has handed it over.
void ComnUI_BuyItem::SetLimit() {
    // New limits could move the count of the order under way, so only the buttons are brought up
    // to date.
    if (purchase.IsPending()) return RefreshButtons();
    const int most = goods.MostToBuy();
    countAdjust->SetLimits(std::min(most, 1), most);
}

void ComnUI_BuyItem::ShowOneGood() {
    const bool isPet = goods.petData.has_value();
    beastIcon->Object().SetActive(isPet);
    itemIcon->Object().SetActive(!isPet);
    // An ordinary item gets its icon in ShowContents, since its amount may depend on the count.
    if (!isPet) return;
    beastIcon->SetPetDisplay(goods.petData->Id());
    // The pet is made once for this offer, and the handler keeps it alive for later clicks.
    Extensions::On(*beastIcon->button,
                   [pet = std::make_shared<Pet>(goods.petData->Id(), goods.petData->AbilityLevel())] {
                       UI().ShowNext(UIType::BeastDetailUI, pet).Forget();
                   });
}

/// What so many of it bring.
void ComnUI_BuyItem::ShowContents() {
    std::vector<Item> things;
    // An id without a matching amount is listed with 0 rather than read past the end of the
    // amounts.
    for (size_t i = 0; i < goods.ItemIds.size(); ++i)
        things.emplace_back(goods.ItemIds[i], i < goods.ItemAmounts.size() ? goods.ItemAmounts[i] : 0);
    // Only packages are multiplied: 3 of a thing in a pack, bought twice, shows 6. Other goods
    // keep the amount of one purchase whatever the count.
    const int times = IsPackage() ? countAdjust->Count() : 1;
    const auto show = [&](ItemIcon& icon, const Item& thing) {
        icon.SetItem(thing.data.Id(), thing.amount * times, {.showInfoUI = true});
    };
    if (things.size() == 1) show(*itemIcon, things[0]);
    // Filled with an empty list for a single thing, so that no rows remain from goods shown
    // before.
    contents.Fill(things.size() > 1 ? things : std::vector<Item>(), show);
}

void ComnUI_BuyItem::RefreshUI() {
    ShowContents();
    contentTxt->SetText(goods.CostText(countAdjust->Count()));
    costText->SetText(ToText(goods.price * countAdjust->Count()));
    RefreshButtons();
}

void ComnUI_BuyItem::RefreshButtons() {
    // A pending purchase switches both buttons off, so a second click cannot order again.
    const bool canBuy = goods.CanBuy(countAdjust->Count()) && !purchase.IsPending();
    for (const auto& button : {confirmBtn, costBtn}) button->SetInteractable(canBuy);
}

void ComnUI_BuyItem::Buy() {
    const int quantity = countAdjust->Count();
    // Checked again at the click, so the order does not rest on the state the buttons were last
    // given.
    if (goods.CanBuy(quantity)) return purchase.Buy(goods, quantity);
    Log::Warning("[ComnUI_BuyItem] 無效購買量，無法購買。quantity={}, stockAmount={}, price={}", quantity,
                 goods.stockAmount, goods.price);
}

}  // namespace client
