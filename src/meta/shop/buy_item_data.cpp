#include "meta/shop/buy_item_data.h"

#include <algorithm>

#include "meta/inventory/owned_amounts.h"

namespace client {

int BuyItemData::MostToBuy() const {
    constexpr int mostAtOnce = 99;
    if (stockAmount < 0) return 0;
    const int inStock = stockAmount == 0 ? mostAtOnce : std::min(stockAmount, mostAtOnce);
    return price > 0 ? std::min(inStock, StoreTool::GetCurrencyCount(moneyGid) / price) : inStock;
}

std::string BuyItemData::CostText(int quantity) const {
    return Text("buy_cost_" + moneyGid, price * quantity);
}

}  // namespace client
