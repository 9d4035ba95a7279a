#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/tables/rows/mall_data.h"

namespace client {

/// The gift packs that the mall sells, and how many are left. All of it comes from the server.
class MallData {
 public:
    /// Whoever keeps a pack keeps it as it was offered, also when the server has sent others.
    using Pack = std::shared_ptr<const mall_data>;
    using Packs = std::vector<Pack>;

    void CMall(int cmd, const boost::json::array& data);

    /// Those of a tab, in their order.
    Packs GetMallDataByType(int type) const;
    /// Null for a pack that is not on sale.
    Pack GetMallDataByUid(int uid) const;
    Packs GetBannerData() const;
    /// How many are left: 0 without a limit, -1 when sold out; nothing for a pack that is not on sale.
    std::optional<int> GetStock(int uid) const;
    /// It is in stock, or was, and sold at this time.
    bool IsOnSale(const mall_data& pack) const;
    /// Of what is sold for a limited time, in Unix seconds.
    static std::optional<int64_t> EndOfSale(const mall_data& pack);

    /// Something is free, or new for a limited time.
    bool CheckItemNotice(const mall_data& pack) const;
    bool CheckTypeNotice(int type) const;
    bool HasNotice() const;
    /// The player has seen them.
    void MarkCurrentLimitTimeItemNoticesAsRead() const;

 private:
    static std::optional<mall_data> TryParseServerMallData(const boost::json::value& json);
    bool ReplaceAll(const boost::json::array& data);
    static bool IsActiveLimitTimeItem(const mall_data& pack);
    static std::set<std::string> GetReadLimitTimeItemSignatures();

    std::map<int, Pack> serverMallDataDic;
    std::map<int, int> stockDataDic;
};

}  // namespace client
