/*
 * Keeps the color of a price in step with what the player owns. Show stores currency, price and
 * light color, and Refresh compares them again whenever amountsChanged fires.
 */
#include "meta/shop/screens/price_label.h"

#include "engine/scene/register.h"
#include "meta/inventory/owned_amounts.h"

namespace client {

REGISTER(PriceLabel)

void PriceLabel::Created() {
    subscriptions.Listen<&PriceLabel::Refresh>(amountsChanged);
}

void PriceLabel::Show(const std::string& text, const std::string& itemId, int newPrice, Color newLight) {
    currency = itemId;
    price = newPrice;
    light = newLight;
    Get<Label>()->SetText(text);
    Refresh();
}

void PriceLabel::Refresh() {
    constexpr Color dark(31 / 255.f, 41 / 255.f, 55 / 255.f);
    // Owning exactly the price is enough: 100 of 100 stays light, 99 turns red with a white
    // outline.
    const bool canPay = StoreTool::GetCurrencyCount(currency) >= price;
    Get<Label>()->SetColor(canPay ? light : Color(1, 0, 0));
    Get<Label>()->SetOutline({3, canPay ? dark : Color::white});
}

}  // namespace client
