/*
 * Fills one cell of a store from a StoreItemData and reacts to its button. InitAsync keeps the
 * entry, works out whether it can still be bought, sets texts and groups and returns the loading
 * of the pictures. The handlers read the stored entry at the tap. A tap opens the buying dialog
 * for a pet or an item if the player can pay; a long press opens the details.
 */
#include "meta/shop/screens/store_item.h"

#include "collection/fashion_base.h"
#include "core/game_values.h"
#include "core/number_tools.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "game/pets/pet.h"
#include "game/training/books/fable_book_tool.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/shop/buy_item_data.h"
#include "meta/shop/screens/price_label.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

REGISTER(StoreItem)

namespace {

// Both tests are needed: an id may start with AT without the category being a suit type.
bool IsFashion(const ItemBase& item) {
    return item.cid.starts_with("AT") && AvatarTool::IsSuitType(item.category);
}

// A pet's picture comes first. An item with the cid AT12 gives SuitIcon/AT12.png, and one without
// AT takes its usual icon.
std::string PictureOf(const StoreItemData& entry) {
    if (entry.petData) return entry.petData->IconKey();
    if (!entry.itemBase) return {};
    return entry.itemBase->cid.starts_with("AT") ? "SuitIcon/" + entry.itemBase->cid + ".png"
                                                 : ItemData(entry.itemGid).IconKey();
}

bool CanPay(const StoreItemData& entry) {
    return StoreTool::GetCurrencyCount(entry.moneyGid) >= entry.price;
}

/// In per cent, with as many digits as a float holds: 80 of 100 is 20 off, not 19.999998.
std::string DiscountText(const StoreItemData& entry) {
    return fmt::format("{:.7g}% off", (1 - float(entry.price) / float(entry.originPrice)) * 100);
}

}  // namespace

// Pets and ordinary items pass at once. Clothes are withheld if item_data has no row for them,
// since nothing then tells who can wear them.
bool StoreItem::IsForPlayer(const StoreItemData& entry) {
    if (!entry.itemBase || !IsFashion(*entry.itemBase)) return true;
    const auto* item = Find<item_data>(entry.itemGid);
    return item && FashionBase::IsForPlayer(*item);
}

Task<> StoreItem::InitAsync(Entry newEntry) {
    entry = std::move(newEntry);
    Object().SetName(entry->itemGid);
    const auto& item = entry->itemBase;
    const bool isOwnedFashion = item && IsFashion(*item) && Player().fashionBase->IsOwned(item->gid);
    // Three things take the entry off sale: no stock, clothes already owned, or a fable book
    // prophecy already owned.
    const bool isGone =
        entry->IsSoldOut() || isOwnedFashion || (item && FableBookTool::HasOwnedFableBookProphecy(item->gid));

    Extensions::On(*buyBtn, [this] { BuyItem(); }, ButtonClickSoundType::Common,
                   {.longPress = [this] { ShowDetail(); }});
    buyBtn->SetInteractable(!isGone);
    SoldOutGroup->SetActive(isGone);
    // Owned clothes get this picture and everything else that is gone gets soldOutVisual, never
    // both.
    getItemVisual->SetActive(isOwnedFashion);
    soldOutVisual->SetActive(isGone && !isOwnedFashion);
    // An entry with amount 0 that is not sold out hides the count instead of showing a zero.
    QuantityGroup->SetActive(!isGone && entry->amount != 0);
    countTxt->SetText(ToText(entry->amount));
    discountGroup->SetActive(!isGone && entry->price < entry->originPrice);
    // Worked out only below the original price, so with a price of 0 or more the division never
    // meets an originPrice of 0.
    if (entry->price < entry->originPrice) discountTxt->SetText(DiscountText(*entry));
    PriceLabel::On(*costTxt).Show(UnitConverter::NumUnitToString(entry->price), entry->moneyGid, entry->price);

    if (entry->petData)
        nameTxt->SetText(Text(entry->petData->Name()));
    else if (item)
        nameTxt->SetText(item->name);
    else
        Log::Error("StoreItem Init Error! StoreItemData: storeType={}, sid={}, itemGid={}", entry->storeType,
                   entry->sid, entry->itemGid);
    // InitAsync is no coroutine: names, price and buttons are set by the time the caller gets this
    // task, which covers the pictures alone.
    return Image::ShowAll({{icon, PictureOf(*entry)},
                           {tokenIcon, ItemData(entry->moneyGid).SmallIconKey()},
                           {rareImg, entry->petData ? IconAddresses::RarityFrame(entry->petData->Rarity()) : ""}});
}

void StoreItem::BuyItem() {
    // Checked at the tap, as the balance may have changed since the cell was filled. The popup
    // names the currency that is lacking.
    if (!CanPay(*entry)) return ShowPopupText(Text("no_item001", Text(ItemData(entry->moneyGid).Name())));
    BuyItemData goods{.moneyGid = entry->moneyGid,
                      .price = entry->price,
                      .stockAmount = entry->amount,
                      .storeType = entry->storeType,
                      .sid = entry->sid};
    // The delivery of a purchase is recognised by petData or else by ItemIds, so each branch fills
    // its own. Only a pet sets buyType; an item keeps the default.
    if (entry->petData) {
        goods.buyType = BuyType::Pet;
        goods.name = Text(entry->petData->Name());
        goods.petData = entry->petData;
        UI().Show(UIType::StoreUI_BeastDetail, goods).Forget();
    } else if (entry->itemBase) {
        goods.name = entry->itemBase->name;
        goods.description = entry->itemBase->desc;
        goods.ItemIds = {entry->itemGid};
        UI().Show(UIType::ComnUI_BuyItem, goods).Forget();
    }
}

// A pet is built anew from its id and ability level for the page. An entry with neither pet nor
// item opens nothing.
void StoreItem::ShowDetail() {
    if (entry->petData)
        UI().Show(UIType::BeastDetailUI, std::make_shared<Pet>(entry->petData->Id(), entry->petData->AbilityLevel()))
            .Forget();
    else if (entry->itemBase)
        UI().ShowNext(UIType::LinkInfoPage, entry->itemBase).Forget();
}

}  // namespace client
