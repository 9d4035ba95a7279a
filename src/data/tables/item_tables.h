#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/item_data.h"

// Tables of items, rewards, shops and draws.
namespace client {

class ItemDataManager : public KeyedTable<&item_data::IT_ID> {
 public:
    using KeyedTable::KeyedTable;

    std::vector<const item_data*> GetItemsByCategory(int category) const;
    std::vector<std::string> GetIds(int category) const;
};

}  // namespace client
