/*
 * Turns values into text and text into numbers. FormatAll copies what stands outside braces and
 * has FormatValue::ToText fill each place, by a path that depends on the held type. Numbers with a
 * pattern go as strings of decimal digits through Arrange, which rounds, pads, groups and signs
 * them by a NumberPattern. That comes from ReadStandard for a letter with digits, otherwise from
 * ReadPattern. ToWhole and ToReal share Trimmed and Read, and the digits in a pattern are read
 * that way too.
 */
#include "engine/base/format.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

namespace engine {
namespace {

/// How a pattern wants a number: digits before and after the point, and the text around it.
struct NumberPattern {
    size_t leastWhole = 1, leastDecimals = 0, mostDecimals = 0;
    bool isGrouped = false, isPercent = false;
    std::string_view before, after;
};

// The digits run from the first to the last '0' or '#'. "#,##0.0# m" gives leastWhole 1, grouping,
// one to two decimals and " m" after them.
NumberPattern ReadPattern(std::string_view pattern) {
    NumberPattern read;
    const auto start = std::min(pattern.find_first_of("0#"), pattern.size());
    // Without a '0' or '#' the search gives npos, which wraps to 0 here; the maximum lifts it to
    // `start`, so the whole pattern becomes `before`.
    const auto end = std::max(pattern.find_last_of("0#") + 1, start);
    read.before = pattern.substr(0, start);
    read.after = pattern.substr(end);
    const auto digits = pattern.substr(start, end - start);
    const auto point = std::min(digits.find('.'), digits.size());
    const auto whole = digits.substr(0, point), decimals = digits.substr(point);
    read.leastWhole = static_cast<size_t>(std::ranges::count(whole, '0'));
    read.isGrouped = whole.find(',') != std::string_view::npos;
    read.leastDecimals = static_cast<size_t>(std::ranges::count(decimals, '0'));
    read.mostDecimals = read.leastDecimals + static_cast<size_t>(std::ranges::count(decimals, '#'));
    return read;
}

/// The number after a pattern's letter, `otherwise` for the letter alone; nothing when more than two digits or other
/// characters follow.
std::optional<size_t> DigitsOf(std::string_view pattern, size_t otherwise) {
    if (pattern.size() == 1) return otherwise;
    const auto digits = ToNumber<size_t>(pattern.substr(1));
    return digits && *digits < 100 ? digits : std::nullopt;
}

/// "D2", "F1", "N0", "P2": a letter and a number of digits.
std::optional<NumberPattern> ReadStandard(std::string_view pattern, bool isWhole) {
    // "00" gets through here with 0 digits, but its first character is no known letter, so it ends
    // in the default case and the caller turns to ReadPattern.
    const auto digits = DigitsOf(pattern, pattern[0] == 'D' ? 1 : 2);
    if (!digits) return {};
    NumberPattern read;
    switch (pattern[0]) {
        case 'D':
            if (!isWhole) throw FormatError("only whole numbers take the pattern " + std::string(pattern));
            // "D0" still shows one digit, so that a zero does not become an empty text.
            read.leastWhole = std::max<size_t>(*digits, 1);
            return read;
        case 'F':
        case 'N':
        case 'P':
            read.leastDecimals = read.mostDecimals = *digits;
            read.isGrouped = pattern[0] != 'F';
            read.isPercent = pattern[0] == 'P';
            if (read.isPercent) read.after = "%";
            return read;
        default:
            return {};
    }
}

/// Rounds the exact digits of a number, halves away from zero.
void Round(std::string& digits, size_t decimals) {
    // Needs the point that Arrange provides. 9.96 to one decimal: the '6' rounds up, "9.9"
    // remains, both nines turn to '0' from the right, the point is skipped, and a 1 in front makes
    // "10.0".
    const auto point = digits.find('.');
    const size_t kept = point + 1 + decimals;
    if (kept >= digits.size()) return;
    const bool isUp = digits[kept] >= '5';
    digits.resize(kept);
    for (size_t i = kept; isUp && i > 0;) {
        char& digit = digits[--i];
        if (digit == '.') continue;
        if (digit != '9') {
            ++digit;
            return;
        }
        digit = '0';
        if (i == 0) digits.insert(0, "1");
    }
}

/// `digits` without a sign, whole and decimals separated by a point.
std::string Arrange(std::string digits, bool isNegative, const NumberPattern& pattern) {
    if (digits.find('.') == std::string::npos) digits += '.';
    if (pattern.isPercent) {
        // Times 100 by moving the point, which keeps the digits exact: "0.125" becomes "0.12500",
        // then "012500", then "012.500". This has to come before rounding, as the pattern counts
        // decimals of the percentage.
        const auto point = digits.find('.');
        digits = (digits + "00").erase(point, 1).insert(point + 2, ".");
    }
    Round(digits, pattern.mostDecimals);
    const auto point = digits.find('.');
    std::string whole = digits.substr(0, point), decimals = digits.substr(point + 1);
    while (decimals.size() > pattern.leastDecimals && decimals.ends_with('0')) decimals.pop_back();
    decimals.resize(std::max(decimals.size(), pattern.leastDecimals), '0');
    // Leading zeros go first, so that the pattern alone decides on them: 0.5 is ".5" with "#.##"
    // and "0.5" with "0.##".
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    if (whole.size() < pattern.leastWhole) whole.insert(0, pattern.leastWhole - whole.size(), '0');
    // From the right, so that places still to come do not shift: "1234567" becomes "1234,567",
    // then "1,234,567". Zeros from padding are grouped as well.
    if (pattern.isGrouped)
        for (size_t place = whole.size(); place > 3;) whole.insert(place -= 3, ",");
    // Judged after rounding: -0.004 with "0.00" is "0.00", without a minus. Commas count as
    // nothing because padding such as "0,000" may hold them.
    const bool isZero = (whole + decimals).find_first_not_of("0,") == std::string::npos;
    return fmt::format("{}{}{}{}{}{}", isNegative && !isZero ? "-" : "", pattern.before, whole,
                       decimals.empty() ? "" : ".", decimals, pattern.after);
}

template <class T>
std::string RealText(T value, std::string_view pattern) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "∞" : "-∞";
    if (pattern.empty()) {
        // Enough for the longest fixed form of a double, which has over 300 characters. The
        // comparison with 0 below also catches negative zero, which would otherwise print a minus.
        char buffer[400];
        return {buffer,
                std::to_chars(buffer, std::end(buffer), value == 0 ? T(0) : value, std::chars_format::fixed).ptr};
    }
    const auto standard = ReadStandard(pattern, false);
    // So many decimals show the stored value instead of a text that is already rounded; Round then
    // decides only once. 2.675 is stored slightly below that, so "F2" gives "2.67".
    return Arrange(fmt::format("{:.80f}", std::abs(value)), value < 0, standard ? *standard : ReadPattern(pattern));
}

// Takes size and sign apart, so that the lowest int64_t, whose size does not fit its own type,
// works too.
std::string WholeText(uint64_t size, bool isNegative, std::string_view pattern) {
    if (pattern.empty()) return fmt::format("{}{}", isNegative ? "-" : "", size);
    if (const auto width = DigitsOf(pattern, 1); width && (pattern[0] == 'X' || pattern[0] == 'x')) {
        // Back to the two's complement in 64 bits, whatever integer type came in: -1 with "X" is
        // sixteen times F.
        const uint64_t bits = isNegative ? ~size + 1 : size;
        return pattern[0] == 'X' ? fmt::format("{:0{}X}", bits, *width) : fmt::format("{:0{}x}", bits, *width);
    }
    const auto standard = ReadStandard(pattern, true);
    return Arrange(std::to_string(size), isNegative, standard ? *standard : ReadPattern(pattern));
}

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    text.remove_suffix(text.size() - (text.find_last_not_of(blanks) + 1));
    // from_chars accepts no plus. It stays in "+-5" so that this fails instead of being read as
    // -5.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

template <class T>
std::optional<T> Read(std::string_view text) {
    text = Trimmed(text);
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number must reach to the end of the text: "12a" is none, and neither is an empty text.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

}  // namespace

std::optional<int64_t> ToWhole(std::string_view text) {
    return Read<int64_t>(text);
}

std::optional<double> ToReal(std::string_view text) {
    const auto number = Read<double>(text);
    // from_chars also reads "inf" and "nan", which are refused here.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

// Flags and texts ignore the pattern. A negative whole number is turned around in unsigned
// arithmetic, since negating the lowest int64_t would overflow.
std::string FormatValue::ToText(std::string_view pattern) const {
    return std::visit(
        [pattern]<class T>(const T& held) -> std::string {
            // The order of the cases matters: a bool would pass as an unsigned number further
            // down, and is_signed_v holds for floating types too.
            if constexpr (std::is_same_v<T, bool>)
                return held ? "True" : "False";
            else if constexpr (std::is_same_v<T, std::string_view>)
                return std::string(held);
            else if constexpr (std::is_same_v<T, DateTime>)
                return held.Format(pattern.empty() ? "yyyy-MM-dd HH:mm:ss" : pattern);
            else if constexpr (std::is_floating_point_v<T>)
                return RealText(held, pattern);
            else if constexpr (std::is_signed_v<T>)
                return WholeText(held < 0 ? ~uint64_t(held) + 1 : uint64_t(held), held < 0, pattern);
            else
                return WholeText(held, false, pattern);
        },
        value);
}

std::string FormatAll(std::string_view text, std::span<const FormatValue> values) {
    std::string filled;
    for (size_t i = 0; i < text.size(); ++i) {
        const char letter = text[i];
        if (letter != '{' && letter != '}') {
            filled += letter;
            continue;
        }
        // A doubled brace stands for a single one, so "{{0}}" gives "{0}" and asks for no value.
        if (i + 1 < text.size() && text[i + 1] == letter) {
            filled += letter;
            ++i;
            continue;
        }
        const auto end = text.find('}', i);
        // A closing brace that gets here has no partner. An opening one ends at the next '}', so a
        // pattern cannot contain that character.
        if (letter == '}' || end == std::string_view::npos) throw FormatError("broken format: " + std::string(text));
        const auto place = text.substr(i + 1, end - i - 1);
        // "0:D2" splits into index 0 and pattern "D2"; without a colon the whole place is the
        // index and the pattern is empty.
        const auto colon = std::min(place.find(':'), place.size());
        const auto index = ToWhole(place.substr(0, colon));
        if (!index || *index < 0 || static_cast<size_t>(*index) >= values.size())
            throw FormatError("no value for {" + std::string(place) + "} in: " + std::string(text));
        filled += values[static_cast<size_t>(*index)].ToText(place.substr(std::min(colon + 1, place.size())));
        i = end;
    }
    return filled;
}

}  // namespace engine
