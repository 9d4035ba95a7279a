/*
 * Shows a pet offer from a store and sells one piece of it. OnShow copies the offer into goods,
 * and the later checks and the purchase work on that copy. Changed amounts or a change of the
 * purchase run RefreshButton, newly arrived goods run OnNewOffers, and an answered purchase closes
 * the screen.
 */
#include "meta/shop/screens/store_ui_beast_detail.h"

#include "core/control_bindings.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/shop/store_data.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/pet_level_star.h"

namespace client {

REGISTER(StoreUI_BeastDetail)

void StoreUI_BeastDetail::InitOnceEvents() {
    BeastDetailUI::InitOnceEvents();
    subscriptions.Listen<&StoreUI_BeastDetail::OnNewOffers>(StoreData::goodsArrived);
    subscriptions.Listen<&StoreUI_BeastDetail::RefreshButton>(amountsChanged);
    purchase.answered = [this] { Close(); };
    purchase.changed = [this] { RefreshButton(); };
    Extensions::On(*confirmBtn, [this] {
        if (goods.CanBuy(1)) purchase.Buy(goods, 1);
    });
}

void StoreUI_BeastDetail::OnShow(const Arg& obj) {
    const auto* given = obj.As<BuyItemData>();
    // An argument without a pet closes the screen before goods is overwritten.
    if (!given || !given->petData) return Close();
    goods = *given;
    const Pet pet(goods.petData->Id(), goods.petData->AbilityLevel());  // as it will be
    ShowPet(pet);
    petGroupLevelStar->SetSpiritLevel(pet);
    amountTxt->Object().SetActive(goods.stockAmount > 0);
    amountTxt->SetText(Text("limit_buy_01", goods.stockAmount));
    // The price is for one piece, or for none when MostToBuy gives 0.
    contentTxt->SetText(goods.CostText(std::min(goods.MostToBuy(), 1)));
    RefreshButton();
}

void StoreUI_BeastDetail::OnNewOffers() {
    if (!goods.IsStillSold()) Close();
}

void StoreUI_BeastDetail::RefreshButton() {
    confirmBtn->SetInteractable(goods.CanBuy(1) && !purchase.IsPending());
}

}  // namespace client
