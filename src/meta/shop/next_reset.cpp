/*
 * Works out the next reset on Taipei's calendar and gives it back in Unix seconds.
 */
#include "meta/shop/next_reset.h"

#include "core/time_tools.h"

namespace client {

int64_t NextReset(RefreshType type) {
    const auto now = DateTool::TimeStampToTaipeiDateTime(TimeHelper::GetCurrentServerTimestamp()).Split();
    const bool isMonthly = type == RefreshType::Monthly;
    // December carries over: 12 / 12 adds a year and 12 % 12 + 1 gives month 1.
    const auto from = isMonthly ? DateTime::Of(now.year + now.month / 12, now.month % 12 + 1, 1)
                                : DateTime::Of(now.year, now.month, now.day);
    // Sunday is weekday 0, so Wednesday, 3, leaves 4 days, and a Sunday leads to the next one, 7
    // days on.
    const int days = isMonthly ? 0 : type == RefreshType::Weekly ? 7 - now.weekday : 1;
    return from.milliseconds / 1000 + days * 24 * 3600 - DateTool::taipeiOffset;
}

}  // namespace client
