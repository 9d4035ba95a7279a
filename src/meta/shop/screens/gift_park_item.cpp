/*
 * Shows one package of the mall and starts its purchase. SetItem turns the table row into goods
 * first, since the limit, the contents and the purchase all read from them. It then fills the
 * texts, limit, badge and end of sale at once and returns a task for the pictures. Buy picks
 * between taking a free package directly, asking for more currency and opening the purchase
 * dialog.
 */
#include "meta/shop/screens/gift_park_item.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/tables/numbered_fields.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "game/training/books/fable_book_tool.h"
#include "meta/shop/screens/price_label.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(GiftParkItem)

namespace {

BuyItemData GoodsOf(const mall_data& pack) {
    BuyItemData goods{.buyType = BuyType::Gift,
                      .moneyGid = PlayerData::mobiId,
                      .name = Text(pack.mall_name),
                      .price = pack.unit_price,
                      .stockAmount = Player().MallData->GetStock(pack.uid).value_or(-1),
                      .sid = pack.uid};
    goods.SetContents(NumberedFields<std::string>(pack, "item_id_"), NumberedFields<int>(pack, "item_count_"));
    // Just a package with a single thing in it can borrow that thing's description.
    if (goods.ItemIds.size() == 1)
        if (const auto item = ItemBase::Make(goods.ItemIds[0])) goods.description = item->desc;
    return goods;
}

}  // namespace

void GiftParkItem::Created() {
    // The purchase reports each change of its state, which locks or frees the button of a free
    // package.
    purchase.changed = [this] { RefreshButton(); };
    Extensions::On(*buyButton, [this] { Buy(); });
}

Task<> GiftParkItem::SetItem(MallData::Pack newPack) {
    pack = std::move(newPack);
    goods = GoodsOf(*pack);
    Object().SetName("Gift" + ToText(pack->uid));
    const bool isFree = pack->unit_price < 1;
    itemNameText->SetText(goods.name);
    PriceLabel::On(*priceText)
        .Show(isFree ? Text("mall_free_01") : ToText(pack->unit_price), PlayerData::mobiId, pack->unit_price);
    tokenIcon->Object().SetActive(!isFree);
    notice->SetActive(Player().MallData->CheckItemNotice(*pack));
    ShowLimit();
    ShowBadge();
    ShowEnd();
    return ShowContents();
}

/// Nobody needs a book twice, however many are left.
void GiftParkItem::ShowLimit() {
    const bool isOwned = FableBookTool::ShouldHideMallItemWithOwnedFableBook(goods.ItemIds);
    // A stock of 3 shows three left, and 0 stands for no limit. GoodsOf puts -1 where no stock is
    // known, which counts as limited with none left and so as sold out. An owned book is sold out
    // whatever its stock.
    const int left = isOwned ? 0 : std::max(goods.stockAmount, 0);
    const bool isLimited = isOwned || goods.stockAmount != 0;
    isSoldOut = isLimited && left == 0;
    constexpr int festival = 5;  // the first group whose limit is for no day, week or month
    conditionText->Object().SetActive(isLimited);
    // Groups below 5 have a text of their own, so type 2 takes limit_buy_02. From 5 on they share
    // limit_buy_01.
    conditionText->SetText(Text("limit_buy_0" + ToText(pack->type < festival ? pack->type : 1), left));
    soldOutGroup->SetActive(isSoldOut);
    RefreshButton();
}

void GiftParkItem::RefreshButton() {
    const bool isFree = pack->unit_price < 1;  // all else is bought in a dialog
    // A free package is bought by this very press, so the button is locked while that purchase is
    // pending to stop a second one.
    buyButton->SetInteractable(!isSoldOut && !(isFree && purchase.IsPending()));
}

void GiftParkItem::ShowBadge() {
    const bool isCheaper = pack->discount > 0;
    // A discount goes before the word: with 25 the badge reads "25% off" even if new_icon is set.
    // With neither, it is hidden.
    discountGroup->Object().SetActive(isCheaper || IsValid(pack->new_icon));
    discountGroup->SetSprite(discountSprites.at(isCheaper ? 0 : 1));
    discountText->SetText(isCheaper ? ToText(pack->discount) + "% off" : Text(pack->new_icon));
}

void GiftParkItem::ShowEnd() {
    const auto end = MallData::EndOfSale(*pack);
    timeLimitGroup->SetActive(end.has_value());
    auto& countdown = Countdown::On(*timeLimitText);
    // The item hides itself when the time runs out, without waiting for a new list from the panel.
    if (end) countdown.ShowUntil(*end, [this] { Object().SetActive(false); });
}

Task<> GiftParkItem::ShowContents() {
    std::vector<Item> things;
    // Ids and amounts are matched by index, so both lists need the same length.
    for (size_t i = 0; i < goods.ItemIds.size(); ++i) things.emplace_back(goods.ItemIds[i], goods.ItemAmounts[i]);
    // An empty package counts as single too, but then no picture is loaded.
    const bool isSingle = things.size() < 2;
    itemBigIcon->Object().SetActive(isSingle);
    contentItemIconRoot->SetActive(!isSingle);
    std::vector<Task<>> pictures;
    const auto show = [&](ItemIcon& icon, const Item& thing) {
        pictures.push_back(icon.SetItemAsync(thing.data.Id(), thing.amount, {.showInfoUI = true}));
    };
    if (things.size() == 1) show(*itemBigIcon, things[0]);
    // A single thing fills the rows with an empty list, which clears icons left from an earlier
    // package.
    contents.Fill(isSingle ? std::vector<Item>() : things, show);
    return All(std::move(pictures));
}

void GiftParkItem::Buy() {
    const int price = pack->unit_price;
    // The order matters: a free package must not reach the check of the balance or the dialog.
    // With 50 mobi, a price of 80 leads to SpendMobi and a price of 30 to the dialog.
    if (price < 1) return purchase.Buy(goods, 1);
    if (Player().mobi < price) return SpendMobi(price, Text("mobi_check_017", price), {});
    UI().Show(UIType::ComnUI_BuyItem, goods).Forget();
}

}  // namespace client
