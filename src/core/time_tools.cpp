/*
 * Turns server seconds, date texts and durations into dates and countdown texts, and estimates the
 * server's present time. Durations pass through Span, which rounds once so that days, hours,
 * minutes and seconds agree with each other. Parsed texts end up as Taipei wall time, while the
 * two date formatters use the device's zone. The server time rests on the pair of seconds kept in
 * ServerClock, so both of its fields have to be set together.
 */
#include "core/time_tools.h"

#include <algorithm>
#include <cmath>

#include "core/string_tool.h"
#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/base/split_reader.h"

namespace client {

namespace {

/// A duration as clocks and calendars split it; milliseconds are rounded first.
struct Span {
    // Rounding to milliseconds first keeps floating-point noise from costing a second: 59.9996
    // becomes 60000 ms and 60 s, while 59.9994 becomes 59999 ms and, the division dropping the
    // rest, 59 s.
    explicit Span(double of) : seconds(std::llround(of * 1000) / 1000) {}
    int64_t Days() const { return seconds / 86400; }
    int64_t TotalHours() const { return seconds / 3600; }
    int64_t Hours() const { return TotalHours() % 24; }
    int64_t Minutes() const { return seconds / 60 % 60; }
    int64_t Seconds() const { return seconds % 60; }
    std::string AsClock() const { return Format("{0:D2}:{1:D2}:{2:D2}", TotalHours(), Minutes(), Seconds()); }

    int64_t seconds;
};

DateTime LocalTime(int64_t timestamp) {
    // The offset is asked for the timestamp itself, not for now, since a zone with summer time has
    // different offsets over the year.
    return DateTime::AtUnix(timestamp, Clock::ZoneOffset(timestamp));
}

/// Takes "Z" or an offset such as "+09:00" off the end of a time; in seconds.
std::optional<int> TakeOffset(std::string_view& text) {
    if (text.ends_with('Z')) {
        text.remove_suffix(1);
        return 0;
    }
    const size_t sign = text.find_last_of("+-");
    // In "2024-05-01 10:00" the last dash comes before the colon, and without a colon find gives
    // npos, which is larger than any position; both mean that no offset is there.
    if (sign == std::string_view::npos || sign < text.find(':')) return std::nullopt;  // a date's own dash
    const SplitReader offset(text.substr(sign + 1), ':');
    // "+09:00" gives (9 * 60 + 0) * 60 = 32400 seconds.
    const int seconds = (offset.Number(0) * 60 + offset.Number(1)) * 60;
    const bool isBehind = text[sign] == '-';
    text = text.substr(0, sign);
    return isBehind ? -seconds : seconds;
}

ProcessState<ServerClock> serverClock;

}  // namespace

int64_t DateTool::GetNowTimeStamp() {
    return Clock::UnixMilliseconds() / 1000;
}

std::optional<DateTime> DateTool::TryParseTaipeiDateTime(std::string_view raw) {
    if (const auto number = ToWhole(raw)) {
        constexpr int64_t firstSecond = -62135596800, lastSecond = 253402300799;  // of the years 1 and 9999
        if (*number < firstSecond || *number > lastSecond) return std::nullopt;
        return TimeStampToTaipeiDateTime(*number);
    }
    const size_t start = raw.find_first_not_of(" \t\r\n");
    if (start == std::string_view::npos) return std::nullopt;
    raw = raw.substr(start, raw.find_last_not_of(" \t\r\n") + 1 - start);
    // Has to come before the parsing, because it cuts the offset off raw.
    const auto offset = TakeOffset(raw);
    auto time = DateTime::Parse(raw);
    // Moves the written time to Taipei's: "Z" adds 28800 seconds, "+09:00" adds 28800 - 32400 =
    // -3600. Without an offset the text already counts as Taipei time.
    if (time && offset) time->milliseconds += (taipeiOffset - *offset) * 1000;
    return time;
}

ServerClock& ServerClock::Last() {
    return *serverClock;
}

int TimeHelper::GetCurrentServerTimestamp() {
    const auto& last = ServerClock::Last();
    // If the server told 1000 when the device showed 990, a device time of 1050 gives 1060. While
    // both fields are still 0 the result is the device's own time.
    return last.systemTimestamp + (GetUnixTimestamp() - last.systemTimestampRefreshTime);
}

std::string TimeHelper::FormatTime(double seconds, bool isShowDay) {
    const Span span(seconds);
    if (isShowDay && span.TotalHours() >= 24) return Format("{0} {1}", span.Days(), Text("36"));
    return span.AsClock();
}

std::string TimeHelper::FormatLockTimer(int64_t remainSeconds) {
    const Span span(static_cast<double>(remainSeconds));
    if (span.TotalHours() >= 24) return Format(InLanguage("{0}天", "{0}d"), span.Days());
    return Format(InLanguage("{0}時{1}分", "{0}h {1}m"), span.TotalHours(), span.Minutes());
}

std::string TimeHelper::SessionFormatTime(double seconds) {
    const Span span(seconds);
    if (span.TotalHours() < 24) return span.AsClock();
    // Seconds are dropped here: 93784 fills in "01", "02" and "03" for one day, two hours and
    // three minutes.
    return StringTool::Text("time_count_02",
                            {ToText(span.Days(), "D2"), ToText(span.Hours(), "D2"), ToText(span.Minutes(), "D2")});
}

float TimeHelper::CalculateProgress(float elapsedSeconds, float totalSeconds) {
    // A total of 0 or less is caught before the division and counts as no progress.
    return totalSeconds <= 0 ? 0 : std::clamp(elapsedSeconds / totalSeconds, 0.f, 1.f);
}

std::string TimeHelper::GetDateByTimestamp(int64_t timestamp) {
    return LocalTime(timestamp).Format("yyyy/MM/dd");
}

std::string TimeHelper::GetActivityDateTimeByTimestamp(int64_t timestamp) {
    return LocalTime(timestamp).Format("yyyy-MM-dd HH:mm");
}

DateTime TimeUtility::GetCurrentTimeOffset(bool isUtcTime) {
    const int64_t now = Clock::UnixMilliseconds();
    // ZoneOffset works in seconds and now in milliseconds, hence the division and the factor. A
    // local result has the zone added to its milliseconds, so it compares only with other local
    // ones.
    return {now + customSpan + (isUtcTime ? 0 : Clock::ZoneOffset(now / 1000) * int64_t{1000})};
}

int64_t TimeUtility::GetRemainingTimeSpan(int64_t endTime) {
    return std::max<int64_t>(endTime - GetCurTimestamp(), 0);
}

void TimeUtility::SetTimeScale(float value) {
    Clock::SetScale(value);
}

}  // namespace client
