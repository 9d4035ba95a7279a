#pragma once

#include "game/pets/screens/beast_detail_ui.h"
#include "meta/shop/screens/purchase.h"

namespace client {

class ButtonPlus;
class PetLevelStar;

/// Shows a pet of a store in full, and sells it. Its argument is a BuyItemData.
class StoreUI_BeastDetail : public BeastDetailUI {
    DESCRIBE(StoreUI_BeastDetail, BeastDetailUI, FIELDS(contentTxt, amountTxt, confirmBtn, petGroupLevelStar))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnNewOffers();
    void RefreshButton();

    Ref<Label> contentTxt, amountTxt;
    Ref<ButtonPlus> confirmBtn;
    Ref<PetLevelStar> petGroupLevelStar;

    BuyItemData goods;
    Purchase purchase{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
