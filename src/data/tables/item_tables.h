#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/battle_pass.h"
#include "data/tables/rows/chain_pack.h"
#include "data/tables/rows/daily_punch.h"
#include "data/tables/rows/draw_rates.h"
#include "data/tables/rows/drop_data.h"
#include "data/tables/rows/drop_group_data.h"
#include "data/tables/rows/gacha_bonus.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/mall_data.h"
#include "data/tables/rows/order_data.h"
#include "data/tables/rows/product_data.h"
#include "data/tables/rows/rankreward.h"
#include "data/tables/rows/reward_data.h"
#include "data/tables/rows/shop_data.h"
#include "data/tables/rows/store_data.h"
#include "data/tables/rows/wishing_group_data.h"
#include "data/tables/rows/wishing_pool_data.h"

// Tables of items, rewards, shops and draws.
namespace client {

class ItemDataManager : public KeyedTable<&item_data::IT_ID> {
 public:
    using KeyedTable::KeyedTable;

    std::vector<const item_data*> GetItemsByCategory(int category) const;
    std::vector<std::string> GetIds(int category) const;
};

class ChainPackManager : public KeyedTable<&chain_pack::num> {
 public:
    using KeyedTable::KeyedTable;
};

class DropDataManager : public KeyedTable<&drop_data::drop_id> {
 public:
    using KeyedTable::KeyedTable;
};

class DropGroupDataManager : public KeyedTable<&drop_group_data::drop_group_id> {
 public:
    using KeyedTable::KeyedTable;
};

class ProductDataManager : public KeyedTable<&product_data::product_id> {
 public:
    using KeyedTable::KeyedTable;
};

class RewardDataManager : public KeyedTable<&reward_data::reward_id> {
 public:
    using KeyedTable::KeyedTable;
};

class draw_rates_dataMgr : public KeyedTable<&draw_rates::drop_id> {
 public:
    using KeyedTable::KeyedTable;
};

class store_dataMgr : public NumberedTable<&store_data::shop_group> {
 public:
    using NumberedTable::NumberedTable;
};

class shop_dataMgr : public NumberedTable<&shop_data::item_sno> {
 public:
    using NumberedTable::NumberedTable;
};

class RankrewardManager : public KeyedTable<&rankreward::r_id> {
 public:
    using KeyedTable::KeyedTable;
};

class mall_dataMgr : public NumberedTable<&mall_data::uid> {
 public:
    using NumberedTable::NumberedTable;
};

class DailyPunchManager : public KeyedTable<&daily_punch::days> {
 public:
    using KeyedTable::KeyedTable;
};

class battle_pass_dataMgr : public NumberedTable<&battle_pass::bp_id> {
 public:
    using NumberedTable::NumberedTable;
};

class wishing_group_dataMgr : public KeyedTable<&wishing_group_data::wish_num> {
 public:
    using KeyedTable::KeyedTable;
};

class wishing_pool_dataMgr : public KeyedTable<&wishing_pool_data::EVENT_id> {
 public:
    using KeyedTable::KeyedTable;
};

class gacha_bonus_dataMgr : public KeyedTable<&gacha_bonus::bonus_id> {
 public:
    using KeyedTable::KeyedTable;
};

class order_dataMgr : public KeyedTable<&order_data::id> {
 public:
    using KeyedTable::KeyedTable;
};

}  // namespace client
