#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A calendar date and clock time of some zone, to the millisecond. Times compare as they read, whatever their zone.
struct DateTime {
    int64_t milliseconds = 0;  ///< since 1970-01-01 00:00 on that clock

    /// What a clock so many seconds ahead of UTC shows at that moment, which is kept within the years 1 to 9999.
    static DateTime AtUnix(int64_t unixSeconds, int offsetSeconds = 0);
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    /// Reads "2024-05-01", "2024/5/1 12:30" or "2024-05-01T12:30:00"; nothing for any other text or an impossible date.
    static std::optional<DateTime> Parse(std::string_view text);

    struct Parts {
        int year, month, day, hour, minute, second, millisecond;
        int weekday;  ///< 0 is Sunday
    };
    Parts Split() const;
    bool IsSameDate(DateTime other) const;

    /// By letters as in "yyyy-MM-dd HH:mm:ss"; "O" is the long form with milliseconds. Other characters stand for
    /// themselves.
    std::string Format(std::string_view pattern) const;

    friend auto operator<=>(const DateTime&, const DateTime&) = default;
};

}  // namespace engine
