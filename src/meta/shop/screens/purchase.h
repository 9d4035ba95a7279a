#pragma once

#include "core/subscriptions.h"
#include "meta/shop/buy_item_data.h"
#include "ui/framework/covered_request.h"

namespace client {

/// Buys something, and buys it once: until the server has answered, or will not answer any more, another tap does
/// nothing.
///
///     Purchase purchase{this};                                  // a member of the screen
///
///     purchase.sold = [this] { Close(); };
///     purchase.pendingChanged = [this] { RefreshButtons(); };   // grey while IsPending()
///     purchase.Buy(goods, quantity);                            // at the tap
///
/// A server that refuses says why by itself.
class Purchase {
 public:
    explicit Purchase(Component* of) : owner(of), request(of), subscriptions(of) {}

    void Buy(const BuyItemData& goods, int quantity);
    /// One of them. Whoever has seen the film gets it, even if he has left meanwhile.
    void BuyForFilm(const BuyItemData& goods);
    bool IsPending() const { return request.IsPending(); }

    std::function<void()> sold;  ///< also when the server says so after the time is up
    std::function<void()> pendingChanged;

 private:
    void ListenForAnswer(const BuyItemData& goods);
    void OnSold();

    Component* owner;  // this is a member of it
    CoveredRequest request;
    Subscriptions subscriptions;
};

}  // namespace client
