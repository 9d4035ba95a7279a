/*
 * Converts between a count of milliseconds on some clock and calendar parts or text. Parse checks
 * its numbers and hands them to Of, which builds the count; Split takes it apart again, and Format
 * writes the parts that Split returns. No zone is stored: AtUnix adds the offset once, and from
 * then on it is part of the count.
 */
#include "engine/base/date_time.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <chrono>

namespace engine {
namespace {

using namespace std::chrono;

constexpr int64_t perDay = 86'400'000;

// Rounds down where plain division rounds towards zero, so that moments before 1970 fall on the
// right day: -1 ms is day -1, not day 0. `by` must be positive.
int64_t FloorDivide(int64_t value, int64_t by) {
    return value / by - (value % by < 0 ? 1 : 0);
}

}  // namespace

DateTime DateTime::AtUnix(int64_t unixSeconds, int offsetSeconds) {
    constexpr int64_t first = -62'135'596'800, last = 253'402'300'799;
    // It is the UTC moment that is clamped, before the offset is added; this also keeps the
    // product with 1000 far from overflow.
    return {(std::clamp(unixSeconds, first, last) + offsetSeconds) * 1000};
}

// Does not check its numbers; Parse does so before it calls.
DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second) {
    const sys_days date =
        std::chrono::year(year) / std::chrono::month(unsigned(month)) / std::chrono::day(unsigned(day));
    return {date.time_since_epoch().count() * perDay + ((hour * 60 + minute) * 60 + second) * int64_t{1000}};
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    int parts[6] = {0, 0, 0, 0, 0, 0};
    int count = 0;
    const char* now = text.data();
    const char* const end = now + text.size();
    const auto skipBlanks = [&] {
        while (now < end && (*now == ' ' || *now == '\t')) ++now;
    };
    // What may stand before each part, by its index; the first has nothing before it.
    constexpr std::string_view separators[] = {"", "-/", "-/", " T", ":", ":"};
    for (; count < 6; ++count) {
        const char* const before = now;
        skipBlanks();
        // Parts that the text leaves out stay 0, so a date alone means midnight.
        if (now == end) break;
        // The blank between date and hour is already skipped here, so having moved counts as the
        // separator, for the hour alone.
        const bool isSeparated = now > before && count == 3;
        if (count > 0 && separators[count].find(*now) != std::string_view::npos)
            ++now;
        else if (count > 0 && !isSeparated)
            return {};
        skipBlanks();
        const auto [after, error] = std::from_chars(now, end, parts[count]);
        // from_chars accepts a minus sign, as in "2024--5", hence the second test.
        if (error != std::errc() || parts[count] < 0) return {};
        now = after;
    }
    skipBlanks();
    // Four parts would be an hour without minutes, which is refused; seconds may be missing.
    const bool isTime = count != 4 && parts[3] < 24 && parts[4] < 60 && parts[5] < 60;
    // Limits are checked on the plain numbers because the chrono types are narrower and may not
    // hold a large one; date.ok() then refuses month 0 or 30 February.
    const bool isDate = count >= 3 && parts[0] >= 1 && parts[0] <= 9999 && parts[1] <= 12 && parts[2] <= 31;
    const year_month_day date = year(parts[0]) / month(unsigned(parts[1])) / day(unsigned(parts[2]));
    if (now != end || !isTime || !isDate || !date.ok()) return {};
    return Of(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]);
}

DateTime::Parts DateTime::Split() const {
    const int64_t days = FloorDivide(milliseconds, perDay);
    // Never negative, thanks to the rounding down: -1 ms leaves 86,399,999, which reads
    // 23:59:59.999 on 31 December 1969.
    const auto rest = static_cast<int>(milliseconds - days * perDay);
    const sys_days day{std::chrono::days(days)};
    const year_month_day date(day);
    return {int(date.year()),
            int(unsigned(date.month())),
            int(unsigned(date.day())),
            rest / 3'600'000,
            rest / 60'000 % 60,
            rest / 1000 % 60,
            rest % 1000,
            int(weekday(day).c_encoding())};
}

bool DateTime::IsSameDate(DateTime other) const {
    return FloorDivide(milliseconds, perDay) == FloorDivide(other.milliseconds, perDay);
}

std::string DateTime::Format(std::string_view pattern) const {
    const auto now = Split();
    if (pattern == "O") return Format("yyyy-MM-ddTHH:mm:ss.fff");
    std::string text;
    for (size_t i = 0; i < pattern.size();) {
        const char letter = pattern[i];
        size_t width = 1;
        while (i + width < pattern.size() && pattern[i + width] == letter) ++width;
        i += width;
        const auto number = [&](int value) { text += fmt::format("{:0{}}", value, width); };
        switch (letter) {
            case 'y':
                number(width == 2 ? now.year % 100 : now.year);
                break;
            case 'M':
                number(now.month);
                break;
            case 'd':
                number(now.day);
                break;
            case 'H':
                number(now.hour);
                break;
            case 'h':
                // Twelve-hour clock: 0 and 12 both show as 12, 15 as 3.
                number(now.hour % 12 == 0 ? 12 : now.hour % 12);
                break;
            case 'm':
                number(now.minute);
                break;
            case 's':
                number(now.second);
                break;
            case 'f':
                // Cuts and does not round: 987 ms is "9" for "f". More than three letters still
                // give three digits.
                text += fmt::format("{:03}", now.millisecond).substr(0, width);
                break;
            case '\\':
                // Goes back to just after the first backslash of the run, so that two of them
                // write one. At the pattern's end a single one adds nothing.
                i -= width - 1;
                [[fallthrough]];  // the next character as it stands
            default:
                text.append(letter == '\\' ? std::string(pattern.substr(i++, 1)) : std::string(width, letter));
        }
    }
    return text;
}

}  // namespace engine
