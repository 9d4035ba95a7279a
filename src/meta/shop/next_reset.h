#pragma once

#include <cstdint>

namespace client {

/// How often a shop begins anew, as store_data has it.
enum class RefreshType { Never = 0, Daily = 1, Monthly = 2, Weekly = 3 };

/// When that is next, in server time: at midnight in Taipei, each day, on the first of a month, or on Sundays.
int64_t NextReset(RefreshType type);

}  // namespace client
