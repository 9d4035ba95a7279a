#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <optional>

#include "engine/base/event.h"
#include "game/pets/beast_data.h"

namespace client {

using namespace engine;

/// Something for sale.
struct StoreItemData {
    StoreItemData() = default;
    /// Raises BadElement.
    explicit StoreItemData(const boost::json::array& data);

    int storeType = 0;
    int sid = 0;           ///< its number, by which it is bought
    std::string itemGid;   ///< an item, fashion or a pet
    std::string moneyGid;  ///< what is paid
    int originPrice = 0, price = 0;
    int amount = 0;  ///< 0 without a limit, below 0 when sold out
    bool isNewItem = false;

    std::shared_ptr<ItemBase> itemBase;  ///< null for pets
    std::optional<PetData> petData;

    bool IsSoldOut() const { return amount < 0; }
};

/// What the stores sell today.
class StoreData {
 public:
    static inline Event<> goodsArrived;          ///< of any store
    static inline Event<int> goodsChanged;       ///< of that store
    static inline Event<> refreshCountsArrived;  ///< the stores begin anew
    static inline Event<> refreshCountChanged;

    using Goods = std::vector<std::shared_ptr<const StoreItemData>>;

    void CStore(int cmd, const boost::json::array& data);

    /// Null before the server told.
    const Goods* GetStoreItemList(int storeType) const;
    /// How often a film may still renew the goods.
    int GetStoreRefreshCount(int storeType) const;
    /// Whether the store has more than it shows at a time, or sells a limited number of something.
    bool IsStoreRefreshable(int storeType);

    static void SOpenStore(int storeType);
    enum class Refresh { Paid = 1, Free = 2 };
    static void SRefreshStoreGoods(int storeType, Refresh how);
    static void SBuyGoods(int storeType, int itemSid, int itemPrice, int buyAmount);

 private:
    std::map<int, Goods> dataDic;  // sorted by number
    std::map<int, int> storeRefreshCountDic;
    std::map<int, bool> storeRefreshableDic;
};

}  // namespace client
