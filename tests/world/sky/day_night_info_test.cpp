/*
 * Checks the countdown to the next change of day and night, which falls on minute 30 and on the
 * full hour.
 */
#include "world/sky/day_night_info.h"

#include <gmock/gmock.h>

namespace client {
namespace {

TEST(DayNightInfoTest, NightFallsAtHalfPastAndTheDayBeginsAtTheFullHour) {
    const auto at = [](int minutes, int seconds, bool isDay) {
        return DayNightInfo::TimeLeft(1700002800 + minutes * 60 + seconds, isDay);  // a full hour
    };
    EXPECT_EQ(at(10, 0, true), "20:00");
    EXPECT_EQ(at(45, 30, false), "14:30");
    EXPECT_EQ(at(30, 0, true), "00:00");
    // One second late, the count already runs to the next half past.
    EXPECT_EQ(at(30, 1, true), "59:59") << "the server still calls it day";
}

}  // namespace
}  // namespace client
