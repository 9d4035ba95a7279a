/*
 * Declares the window for choosing a quantity and buying it. The offer, the counter and the
 * running purchase are its shared state: the offer sets the counter's limits, and the count goes
 * into the cost and the order.
 */
#pragma once

#include "engine/ui/template_rows.h"
#include "meta/shop/screens/purchase.h"
#include "ui/framework/ui_base.h"

namespace client {

class BeastIcon;
class ButtonPlus;
class CountAdjust;
class ItemIcon;
class TokenInfo;

/// Asks how many of something the player wants, and buys it. Its argument is a BuyItemData.
class ComnUI_BuyItem : public UIBase {
    DESCRIBE(ComnUI_BuyItem, UIBase,
             FIELDS(TITLE(titleTxt), singleItemGroup, itemIcon, beastIcon, NAME(nameTxt), amountTxt, multiItemGroup,
                    multiItemContent, ROW(itemIconPrefab), detailTxt, ticketsPage, countAdjust, contentTxt, tokenInfo,
                    cancelBtn, confirmBtn, costBtn, costText))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;

    void OnNewOffers();
    void SetLimit();
    void ShowOneGood();
    void ShowContents();
    void RefreshUI();
    void RefreshButtons();
    void Buy();
    // Decides whether the shown contents grow with the count, and whether several things get a
    // list of icons.
    bool IsPackage() const { return goods.buyType == BuyType::Gift || goods.buyType == BuyType::ChainPack; }

    Ref<Label> titleTxt, nameTxt, amountTxt, detailTxt, contentTxt, costText;
    Ref<SceneObject> singleItemGroup, multiItemGroup, multiItemContent, ticketsPage;
    Ref<ItemIcon> itemIcon, itemIconPrefab;
    // Declared after itemIconPrefab, from which it is initialised, because members are set up in
    // the order of their declaration.
    TemplateRows<ItemIcon> contents{itemIconPrefab};
    Ref<BeastIcon> beastIcon;
    Ref<CountAdjust> countAdjust;
    Ref<TokenInfo> tokenInfo;
    Ref<ButtonPlus> cancelBtn, confirmBtn, costBtn;

    // The offer as it was when the window opened; OnShow replaces it.
    BuyItemData goods;
    Purchase purchase{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
