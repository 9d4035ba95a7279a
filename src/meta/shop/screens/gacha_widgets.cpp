/*
 * Holds the small parts that the gacha screens share: the draw button with its price, the bonus
 * progress, the icon of a pet or item, and the way to its details. The button and the progress are
 * filled by Show and then keep themselves up to date, one when owned amounts change and the other
 * when a gacha packet arrives. Both remember what they last showed for that purpose.
 */
#include "meta/shop/screens/gacha_widgets.h"

#include "collection/book_ui_open_args.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/shop/gacha_data.h"
#include "net/mud_client_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(GachaDrawButton)
REGISTER(GachaProgress)
REGISTER(GachaIcon)

void GachaDrawButton::Show(const wishing_pool_data& pool, GachaponType type) {
    subscriptions.Listen<&GachaDrawButton::RefreshTokenColor>(amountsChanged);
    const bool isFree = OffersFirst(pool);
    costGroup->SetActive(!isFree);
    freeText->SetActive(isFree);
    // Token and cost keep their earlier values for a free draw, as the group that shows them is
    // hidden.
    if (isFree) return;
    token = pool.wishing_token;
    cost = GachaPrice(pool, type).tickets;
    tokenImage->Show(ItemData(token).SmallIconKey());
    tokenText->SetText(ToText(cost));
    RefreshTokenColor();
}

void GachaDrawButton::RefreshTokenColor() {
    constexpr Color tooFew(1, 0, 0);
    // The label's own color is saved once, before it is ever painted red. Read later, it could be
    // the red itself, and the text would never turn back.
    if (!myColor) myColor = tokenText->GetColor();
    tokenText->SetColor(Player().GetMaterialAmount(token) >= cost ? *myColor : tooFew);
}

void GachaProgress::Show(const wishing_pool_data& pool) {
    subscriptions.Listen<&GachaProgress::OnGacha>(CommonServices::ClientManager().CGacha);
    shown = &pool;
    // A cycle of 0 hides the whole progress.
    const int cycle = BonusTotalNunber(pool.pool_bonus_quest);
    Object().SetActive(cycle > 0);
    const auto [total, count] = Player().gachaServerData->GachaBonusLogs(pool.EVENT_id);
    const int progress = GachaServerData::GetBonusDisplayProgress(total, count, cycle);
    bonusNow->SetText(ToText(progress));
    bonusMax->SetText(ToText(cycle));
    // The bar is optional, and the test of the cycle avoids a division by zero. A progress of 30
    // in a cycle of 40 fills 0.75; more than a full cycle stays at 1.
    if (bar && cycle > 0) bar->SetSize(std::min(1.0f, float(progress) / float(cycle)));
}

void GachaProgress::OnGacha() {
    // The subscription is made in Show, so shown is set before a packet can come here.
    Show(*shown);
}

void GachaIcon::Show(const std::string& id, int amount) {
    const bool isPet = id.starts_with("PT");
    beastIcon->Object().SetActive(isPet);
    itemIcon->Object().SetActive(!isPet);
    if (isPet) return beastIcon->SetPetDisplay(id);
    itemIcon->SetItem(id, amount);
    itemIcon->SetRarity(ItemData(id).Rarity());
}

ButtonPlus& GachaIcon::Button() const {
    // The choice rests on which icon Show switched on, so Show has to come first.
    return beastIcon->Object().IsSwitchedOn() ? *beastIcon->button : *itemIcon->button;
}

void ShowGachaDetail(const std::string& id) {
    BookUIOpenArgs page{.IsFromGachaDetail = true};
    // The prefix decides first and the bag type after it. Whatever is no pet, clothing or treasure
    // leaves early for the info page.
    if (id.starts_with("PT")) {
        page.Type = BestiaryType::Beast;
        page.TargetPet = std::make_shared<Pet>(id, PetData::maxAbilityLevel);
    } else if (id.starts_with("AT")) {
        page.Type = BestiaryType::Cloth;
        page.TargetFashionItemId = id;
    } else if (ItemData(id).BagType() == int(BagType::Treasure)) {
        page.Type = BestiaryType::Treasure;
        page.TargetTreasure = std::make_shared<Treasure>(TreasureData(id));
    } else {
        return UI().Show(UIType::LinkInfoPage, ItemBase::Make(id)).Forget();
    }
    // Run before the book shows, so that open popups do not stay over it.
    const auto makeWay = [] {
        UI().ClosePopupAll();
        return Task<>();
    };
    UI().ShowNextWithUITransition(UIType::BookUI, page, false, {.beforeShow = makeWay}).Forget();
}

}  // namespace client
