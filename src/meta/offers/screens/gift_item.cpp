/*
 * Shows one pack of a chain and starts its purchase. RefreshUIAsync turns the table row into
 * buyData and compares the pack's number with the place reached; the marks, the button and Buy
 * rest on the results. Created ties the button to Buy, and has the purchase refresh the button
 * through its changed callback.
 */
#include "meta/offers/screens/gift_item.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/tables/numbered_fields.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/token_info.h"
#include "meta/shop/screens/price_label.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(GiftItem)

namespace {

BuyItemData GoodsOf(const chain_pack& pack) {
    BuyItemData goods{.buyType = BuyType::ChainPack,
                      .moneyGid = PlayerData::mobiId,
                      .name = Text(pack.name),
                      .price = pack.price,
                      .stockAmount = 1,
                      .storeType = 8,
                      .sid = pack.num};
    // SetContents appends, and goods is new here, so a pack shown later does not inherit the
    // contents of an earlier one.
    goods.SetContents(NumberedFields<std::string>(pack, "IT_id_"), NumberedFields<int>(pack, "IT_num_"));
    return goods;
}

}  // namespace

void GiftItem::Created() {
    purchase.changed = [this] { RefreshButton(); };
    Extensions::On(*buyButton, [this] { Buy(); });
}

Task<> GiftItem::RefreshUIAsync(const chain_pack& pack, int place) {
    buyData = GoodsOf(pack);
    isNext = pack.num == place;
    // With place 3, pack 2 is sold out, pack 3 can be bought and pack 4 is locked; place 0 marks
    // every pack as sold out.
    const bool isSoldOut = place == 0 || pack.num < place, isFree = pack.price == 0;
    Object().SetName("Pack" + ToText(pack.num));
    soldOutObj->SetActive(isSoldOut);
    lockObj->SetActive(!isSoldOut && !isNext);
    arrow->SetActive(pack.last_pack != 1);
    constexpr Color cream(254 / 255.f, 246 / 255.f, 223 / 255.f);
    PriceLabel::On(*priceText)
        .Show(isFree ? Text("advertise00005") : ToText(pack.price), PlayerData::mobiId, pack.price, cream);
    RefreshButton();
    return All({WithoutResult(adIcon->ShowAsync(isFree ? "Image/comn_icon_ad.png" : "ItemIcon/IT00001s.png")),
                ShowContents(isSoldOut)});
}

Task<> GiftItem::ShowContents(bool isSoldOut) {
    std::vector<Item> things;
    // For a sold-out pack the loop never starts, and Fill gets an empty list.
    for (size_t i = 0; !isSoldOut && i < buyData.ItemIds.size(); ++i)
        things.emplace_back(buyData.ItemIds[i], buyData.ItemAmounts[i]);
    std::vector<Task<>> pictures;
    contents.Fill(things, [&](ItemIcon& icon, const Item& thing) {
        pictures.push_back(icon.SetItemAsync(thing.data.Id(), thing.amount, {.showInfoUI = true}));
    });
    return All(std::move(pictures));
}

void GiftItem::RefreshButton() {
    // The button stays off while a purchase is pending, so that a second tap can't start another.
    buyButton->SetInteractable(isNext && !purchase.IsPending());
}

void GiftItem::Buy() {
    // Must come before the balance is compared: a price of 0 would pass that test too and open the
    // buying screen.
    if (buyData.price == 0) return purchase.BuyForFilm(buyData);
    if (Player().mobi >= buyData.price) return UI().Show(UIType::ComnUI_BuyItem, buyData).Forget();
    ShowConfirm(ConfirmMessageArgs{.content = Text("410042", buyData.price), .confirm = &TokenInfo::GoToMobiMine});
}

}  // namespace client
