/*
 * Filters quests by ui_group; a group without quests gives an empty list.
 */
#include "data/tables/story_tables.h"

namespace client {

std::vector<const quest_data*> quest_dataMgr::GetQuestDataByGroup(int id) const {
    return Rows([id](const quest_data& row) { return row.ui_group == id; });
}

}  // namespace client
