/*
 * Works out for goods of any kind how many can be bought, whether the offer still stands, and what
 * it contains and costs.
 */
#include "meta/shop/buy_item_data.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/shop/mall_data.h"
#include "meta/shop/store_data.h"

namespace client {

int BuyItemData::MostToBuy() const {
    constexpr int mostAtOnce = 99;
    if (stockAmount < 0) return 0;
    const int inStock = stockAmount == 0 ? mostAtOnce : std::min(stockAmount, mostAtOnce);
    // With 5 in stock, a price of 30 and 100 in hand this gives 3. A price of 0 skips the
    // division.
    return price > 0 ? std::min(inStock, StoreTool::GetCurrencyCount(moneyGid) / price) : inStock;
}

bool BuyItemData::IsStillSold() const {
    if (buyType == BuyType::ChainPack) return true;
    if (buyType == BuyType::Gift) {
        const auto pack = Player().MallData->GetMallDataByUid(sid);
        return pack && pack->unit_price == price;
    }
    const auto* goods = Player().storeData->GetStoreItemList(storeType);
    if (!goods || goods->empty()) return true;  // the new ones are on their way
    // Goods that aren't a pet need at least one id here, or at() throws.
    const auto& id = petData ? petData->Id() : ItemIds.at(0);
    return std::ranges::any_of(
        *goods, [&](const auto& entry) { return entry->sid == sid && entry->itemGid == id && entry->price == price; });
}

void BuyItemData::SetContents(const std::vector<std::string>& ids, const std::vector<int>& amounts) {
    for (size_t i = 0; i < ids.size(); ++i) {
        // Skips empty columns but keeps ids and amounts in step: A, empty, B with 2, 0, 1 becomes
        // A, B with 2, 1.
        if (!IsValid(ids[i]) || amounts.at(i) == 0) continue;
        ItemIds.push_back(ids[i]);
        ItemAmounts.push_back(amounts[i]);
    }
}

std::string BuyItemData::CostText(int quantity) const {
    return Text("buy_cost_" + moneyGid, price * quantity);
}

}  // namespace client
