/*
 * GetIds copies the ids of the rows that GetItemsByCategory selects, in the same order; a category
 * without items gives an empty list.
 */
#include "data/tables/item_tables.h"

namespace client {

std::vector<const item_data*> ItemDataManager::GetItemsByCategory(int category) const {
    return Rows([category](const item_data& row) { return row.IT_CATEGORY == category; });
}

std::vector<std::string> ItemDataManager::GetIds(int category) const {
    std::vector<std::string> ids;
    for (const auto* row : GetItemsByCategory(category)) ids.push_back(row->IT_ID);
    return ids;
}

}  // namespace client
