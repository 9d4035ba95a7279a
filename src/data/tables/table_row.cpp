/*
 * Remembers rows by their address, so asking again about the same row gives false.
 */
#include "data/tables/table_row.h"

#include <unordered_set>

#include "engine/base/process_state.h"

namespace client {

bool IsFirstTime(const void* row) {
    static ProcessState<std::unordered_set<const void*>> told;
    return told->insert(row).second;
}

}  // namespace client
