#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/quest_data.h"

// Tables of quests, dialogue and activities.
namespace client {

class quest_dataMgr : public KeyedTable<&quest_data::quest_id> {
 public:
    using KeyedTable::KeyedTable;

    std::vector<const quest_data*> GetQuestDataByGroup(int id) const;
};

}  // namespace client
