/*
 * Shows the paid cards on pages and lets the player claim a card's daily reward. The panel pairs
 * items, toggles and products by index and sets up each item once; a toggle turns cards, which
 * calls ShowCard to leave one item active. An item redraws itself when the card data is updated or
 * its own request changes state, so Claim touches no widget.
 */
#include "meta/shop/screens/moon_card_panel.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/shop/product_data.h"
#include "net/mud_server_mgr.h"
#include "notices/notice_item.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(MoonCardItem)
REGISTER(MoonCardPanel)

// ---- MoonCardItem

void MoonCardItem::SetUp(PaidCardType newType, const ProductBase* product) {
    type = newType;
    claiming.changed = [this] { Refresh(); };
    // Without a product both amounts stay blank, while the days left and the claim button still
    // work, since they come from the player's data.
    FristGetMobiText->SetText(product ? "x" + ToText(product->row->Instant_valuable_mobi) : "");
    DailyGetMobiText->SetText(product ? "x" + ToText(product->row->day_free_mobi) : "");
    // The card's type is part of the notice, so each card has its own mark.
    for (const auto& dot : {receiveNotice, ToggleNotice})
        dot->RegisterNotice({{NoticeId::NoticeMoonCardClaimable, int(type)}});
    Extensions::On(*receiveButton, [this] { Claim(); });
    subscriptions.Listen<&MoonCardItem::Refresh>(NotifyKey::PaidCardInfoUpdated);
    Refresh();
}

void MoonCardItem::Refresh() {
    const auto& card = Player().paidCardDatas.at(size_t(type));
    timeText->SetText(Text(type == PaidCardType::MonthlyCard ? "Monthy_card01" : "Monthy_card03", card.remainingDays));
    receiveButton->Object().SetActive(card.HasActive());
    // The button is seen only with an active card, and is disabled once today's share is taken or
    // while a claim is under way.
    receiveButton->SetInteractable(!card.IsTodayClaimed() && !claiming.IsPending());
    receiveButtonText->SetText(Text(card.IsTodayClaimed() ? "410017" : "410018"));
}

/// Once a day, however often he presses.
void MoonCardItem::Claim() {
    const bool isMonthly = type == PaidCardType::MonthlyCard;
    Log::Info("{} 領取每日魔幣獎勵", isMonthly ? "[月卡]" : "[週卡]");
    // These are the numbers SReward expects; they differ from those of PaidCardType, so the type
    // must not be sent in their place.
    enum { MonthlyReward = 1, WeeklyReward = 4 };
    claiming
        .Ask("card", {CommonServices::ServerManager().SReward, int(isMonthly ? MonthlyReward : WeeklyReward)},
             {NotifyKey::PaidCardInfoUpdated, type})
        .Forget();
}

// ---- MoonCardPanel

void MoonCardPanel::Created() {
    const auto& products = ProductsOf(MallDataType::MoonCard);
    for (size_t i = 0; i < moonCardItems.size(); ++i) {
        // The index serves as card type and as place in the catalogue: with one product, item 1 is
        // set up with null.
        moonCardItems[i]->SetUp(PaidCardType(i), i < products.size() ? &products[i] : nullptr);
        Extensions::On(*moonCardToggles[i], [this, i](bool isOn) {
            if (isOn) cards->TurnTo(int(i));
        });
    }
    // Set before the first Open below, which needs it to show a card.
    cards->show = [this](int card) { return ShowCard(size_t(card)); };
    Extensions::SetOnly(moonCardToggles, 0);
    cards->Open(0).Forget();
}

Task<> MoonCardPanel::ShowCard(size_t card) {
    for (size_t i = 0; i < moonCardItems.size(); ++i) moonCardItems[i]->Object().SetActive(i == card);
    co_return;
}

}  // namespace client
