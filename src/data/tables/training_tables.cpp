/*
 * Gathers the rows into MatingGroup by groupid, in the order of their file.
 */
#include "data/tables/training_tables.h"

namespace client {

void mating_groupMgr::Initialize() {
    for (const auto* row : Rows()) MatingGroup[row->groupid].push_back(row);
}

}  // namespace client
