#pragma once

#include "core/subscriptions.h"
#include "engine/ui/label.h"

namespace client {

/// Writes a price on its label: white or in another light color, and red while the player owns too little.
///
///     PriceLabel::On(*priceText).Show(ToText(price), PlayerData::mobiId, price);
class PriceLabel : public Component {
    DESCRIBE(PriceLabel, Component)

 public:
    /// The one of that label.
    static PriceLabel& On(Label& label) { return label.Object().GetOrAdd<PriceLabel>(); }
    /// The id is that of what is paid with.
    void Show(const std::string& text, const std::string& itemId, int newPrice, Color newLight = Color::white);

 private:
    void Created() override;
    void Refresh();

    std::string currency;
    int price = 0;
    Color light;
    Subscriptions subscriptions{this};
};

}  // namespace client
