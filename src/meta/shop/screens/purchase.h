#pragma once

#include "meta/shop/buy_item_data.h"
#include "ui/framework/covered_request.h"

namespace client {

/// Buys something, once however often the player taps.
///
///     Purchase purchase{this};                          // a member of the screen
///
///     purchase.answered = [this] { Close(); };
///     purchase.changed = [this] { RefreshButtons(); };  // grey while IsPending()
///     purchase.Buy(goods, quantity);                    // at the tap
///
/// A server that refuses says why by itself.
class Purchase : public CoveredRequest {
 public:
    explicit Purchase(Component* of) : CoveredRequest(of), owner(of) {}

    void Buy(const BuyItemData& goods, int quantity);
    /// One of them. Whoever has seen the film gets it, even if he has left meanwhile.
    void BuyForFilm(const BuyItemData& goods);

 private:
    Component* owner;  // this is a member of it
};

}  // namespace client
