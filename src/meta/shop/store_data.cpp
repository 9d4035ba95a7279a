/*
 * Keeps what the server tells about the goods of the stores and sends the player's requests to it.
 * CStore changes dataDic or storeRefreshCountDic first and raises an event afterwards, so
 * listeners already find the new state through the getters. The S functions only send and leave
 * the maps as they are.
 */
#include "meta/shop/store_data.h"

#include "core/common_services.h"
#include "data/tables/rows/shop_data.h"
#include "data/tables/rows/store_data.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "net/mud_server_mgr.h"

namespace client {

StoreItemData::StoreItemData(const boost::json::array& data) {
    const ArrayReader row(data);
    row.ReadInto(storeType, sid, itemGid, moneyGid, originPrice, price, amount);
    isNewItem = row.Get<int>(7, 0) == 1;
    // The first two letters choose the kind: "PT" fills petData, "IT" and "AT" fill itemBase, and
    // with other ids both stay empty.
    if (itemGid.starts_with("PT")) {
        petData.emplace(itemGid);
    } else if (itemGid.starts_with("IT") || itemGid.starts_with("AT")) {
        itemBase = ItemBase::Make(itemGid);
    }
}

void StoreData::CStore(int cmd, const boost::json::array& data) {
    enum { AddGoods = 1, UpdateGoods, RefreshCounts, RefreshCount, ClearGoods };
    Log::Info("CStore cmd : {} data : {}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    const auto setRefreshCount = [this](const ArrayReader& pair) {
        int storeType, count;
        pair.ReadInto(storeType, count);
        storeRefreshCountDic[storeType] = count;
    };

    switch (cmd) {
        case AddGoods:
            // New goods are appended, so those from earlier messages stay until ClearGoods empties
            // their list.
            ForEachRow("StoreItemData Parsing error", data, [this](const ArrayReader& entry) {
                auto goods = std::make_shared<StoreItemData>(entry.Json());
                dataDic[goods->storeType].push_back(std::move(goods));
            });
            for (auto& [storeType, list] : dataDic) std::ranges::stable_sort(list, {}, &StoreItemData::sid);
            goodsArrived();
            break;
        case UpdateGoods: {
            auto goods = std::make_shared<StoreItemData>(data);
            // Read before the move below, after which goods is null.
            const int storeType = goods->storeType;
            if (const auto list = dataDic.find(storeType); list != dataDic.end()) {
                const auto same = std::ranges::find(list->second, goods->sid, &StoreItemData::sid);
                // The replacement has the same sid, so the list stays sorted. An unknown store or
                // sid adds nothing, yet goodsChanged is still raised.
                if (same != list->second.end()) *same = std::move(goods);
            }
            goodsChanged(storeType);
            break;
        }
        case RefreshCounts:
            ForEachRow("CStore", data, setRefreshCount);
            refreshCountsArrived();
            break;
        case RefreshCount:
            setRefreshCount(row);
            refreshCountChanged();
            break;
        case ClearGoods:
            // The emptied list keeps its place in the map, so GetStoreItemList then gives an empty
            // list and not null. No event is raised here.
            for (size_t i = 0; i < row.Size(); ++i)
                if (const auto list = dataDic.find(row.Get<int>(i)); list != dataDic.end()) list->second.clear();
            break;
    }
}

// The pointer leads into dataDic, whose entries are not erased, so it lasts as long as this
// object, while the list behind it changes with later messages.
const StoreData::Goods* StoreData::GetStoreItemList(int storeType) const {
    const auto known = dataDic.find(storeType);
    return known == dataDic.end() ? nullptr : &known->second;
}

int StoreData::GetStoreRefreshCount(int storeType) const {
    const auto known = storeRefreshCountDic.find(storeType);
    return known == storeRefreshCountDic.end() ? 0 : known->second;
}

bool StoreData::IsStoreRefreshable(int storeType) {
    // The tables are searched once for each store; the answer is kept, also when it is false.
    const auto known = storeRefreshableDic.find(storeType);
    if (known != storeRefreshableDic.end()) return known->second;
    const auto* store = Find<store_data>(ToText(storeType));
    const auto pool = Rows<shop_data>([&](const shop_data& row) { return row.shop_group == storeType; });
    // With a shop_amount of 6, a pool of 8 rows is enough. A pool of 6 rows needs one whose
    // buy_count is not "0".
    const bool refreshable = store && !pool.empty() &&
                             (store->shop_amount < int(pool.size()) ||
                              std::ranges::any_of(pool, [](const shop_data* row) { return row->buy_count != "0"; }));
    return storeRefreshableDic[storeType] = refreshable;
}

void StoreData::SOpenStore(int storeType) {
    CommonServices::ServerManager().SClick.SendData("ui_store", ToText(storeType));
}

void StoreData::SRefreshStoreGoods(int storeType, Refresh how) {
    enum { Renew = 1 };
    CommonServices::ServerManager().SStore.SendData(Renew, {storeType, int(how)});
}

void StoreData::SBuyGoods(int storeType, int itemSid, int itemPrice, int buyAmount) {
    enum { Buy = 2 };
    CommonServices::ServerManager().SStore.SendData(Buy, {storeType, itemSid, itemPrice, buyAmount});
}

}  // namespace client
