#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/date_time.h"

namespace client {

using namespace engine;

/// Server times (seconds since 1970 in UTC) as dates. Taipei is eight hours ahead all year.
struct DateTool {
    static constexpr int taipeiOffset = 8 * 3600;

    static DateTime TimeStampToDateTime(int64_t number) { return DateTime::AtUnix(number); }
    static DateTime TimeStampToTaipeiDateTime(int64_t number) { return DateTime::AtUnix(number, taipeiOffset); }
    static double TimeDiff(DateTime d1, DateTime d2) { return double(d1.milliseconds - d2.milliseconds) / 1000; }
    static int64_t GetNowTimeStamp();
    static DateTime GetNowTaipei() { return TimeStampToTaipeiDateTime(GetNowTimeStamp()); }
    /// A time stamp, or a date as a clock in Taipei shows it unless the text names another offset ("Z", "+09:00").
    static std::optional<DateTime> TryParseTaipeiDateTime(std::string_view raw);
    static bool IsSameDate(DateTime d1, DateTime d2) { return d1.IsSameDate(d2); }
};

/// The last time that the game server told, in Unix seconds, and what the device's clock showed when it came.
struct ServerClock {
    int systemTimestamp = 0, systemTimestampRefreshTime = 0;

    static ServerClock& Last();
};

/// Countdowns and durations as players read them, and the time on the server.
struct TimeHelper {
    /// "25:00:00", or whole days.
    static std::string FormatTime(double seconds, bool isShowDay);
    static std::string FormatLockTimer(int64_t remainSeconds);
    static std::string SessionFormatTime(double seconds);
    static int GetTotalDays(int seconds) { return seconds / 86400; }
    static float CalculateProgress(float elapsedSeconds, float totalSeconds);
    /// By the device's clock.
    static int GetUnixTimestamp() { return static_cast<int>(DateTool::GetNowTimeStamp()); }
    /// What the game server's clock shows by now. All that begins or ends by its time compares with this.
    static int GetCurrentServerTimestamp();
    /// Both in the device's own zone.
    static std::string GetDateByTimestamp(int64_t timestamp);
    static std::string GetActivityDateTimeByTimestamp(int64_t timestamp);
};

/// The current time with an offset that can be set, in milliseconds since 1970 in UTC.
class TimeUtility {
 public:
    static constexpr float NORMAL_SPEED = 1;

    static DateTime GetCurrentTimeOffset(bool isUtcTime);
    static int64_t GetCurTimestamp() { return GetCurrentTimeOffset(true).milliseconds; }
    static int64_t GetElapsedTimeSpan(int64_t startTime) { return GetCurTimestamp() - startTime; }
    /// 0 when that time is over.
    static int64_t GetRemainingTimeSpan(int64_t endTime);
    static int ToMilliseconds(float seconds) { return static_cast<int>(seconds * 1000); }
    static void AddTimeSpan(int64_t milliseconds) { customSpan += milliseconds; }

    static void SetTimeScale(float value);
    static void ResetTimeScale() { SetTimeScale(NORMAL_SPEED); }

 private:
    static inline int64_t customSpan = 0;
};

}  // namespace client
