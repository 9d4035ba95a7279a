/*
 * Writes short counts, cuts and multiplies numbers by their written digits, and works out how full
 * a segmented bar is. MathTool goes through Decimal: a text or float is read into a whole number
 * and a count of decimals, one of the three divisions cuts digits off, and ToFloat makes a float
 * of what is left. The bar functions build on each other, from equal positions through the search
 * for the segment to the progress within one range.
 */
#include "core/number_tools.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>
#include <stdexcept>

#include "engine/base/format.h"

namespace client {

namespace {

/// A number as it reads: digits and how many of them stand behind the point.
struct Decimal {
    // "12.50" becomes 1250 with 2 decimals, so a trailing zero counts as a decimal too.
    static std::optional<Decimal> Read(std::string_view text) {
        const size_t point = text.find('.');
        std::string digits(text);
        if (point != std::string_view::npos) digits.erase(point, 1);
        const auto whole = engine::ToWhole(digits);
        if (!whole) return std::nullopt;
        return Decimal{*whole, point == std::string_view::npos ? 0 : int(text.size() - point - 1)};
    }
    /// With the seven digits that a float is good for. Nothing for very small ones, which read with an exponent.
    static std::optional<Decimal> Of(float number) {
        // Floats from 1e7 on are whole numbers and fit an int64 below 1e18, so they are taken
        // directly; "%.7g" would write them with an exponent.
        if (std::abs(number) >= 1e7f && std::abs(number) < 1e18f) return Decimal{int64_t(number), 0};
        char text[32];
        snprintf(text, sizeof text, "%.7g", double(number));
        return Read(text);
    }
    float ToFloat() const { return float(double(digits) / std::pow(10.0, decimals)); }

    // The result counts in units of the last kept decimal: 1.259 at count 2 is 1259 cut by 10, so
    // 125 with 2 decimals. A negative count cuts whole places in the same way.
    template <class Cut>
    Decimal Shortened(int count, Cut cut) const {
        if (count >= decimals) return *this;
        const auto unit = int64_t(std::pow(10.0, decimals - count));
        return {cut(digits, unit), count};
    }

    int64_t digits;
    int decimals;
};

// Division in C++ drops towards zero, so a negative remainder needs one less: -125 by 10 gives -12
// and then -13. The unit must be positive.
int64_t DivideDown(int64_t number, int64_t unit) {
    return number / unit - (number % unit < 0 ? 1 : 0);
}
int64_t DivideUp(int64_t number, int64_t unit) {
    return -DivideDown(-number, unit);
}
// Half a unit is added away from zero before the division drops the rest: 125 by 10 is 130 / 10 =
// 13, and -125 gives -13.
int64_t DivideHalfAway(int64_t number, int64_t unit) {
    return (number + (number < 0 ? -unit : unit) / 2) / unit;
}

template <class Cut>
float Shorten(std::optional<Decimal> number, int count, Cut cut) {
    return number ? number->Shortened(count, cut).ToFloat() : 0;
}

}  // namespace

std::string UnitConverter::NumUnitToString(int64_t num) {
    constexpr std::pair<char, int64_t> units[] = {{'B', 1'000'000'000}, {'M', 1'000'000}, {'K', 1000}};
    for (const auto& [letter, size] : units) {
        // Units go from large to small; a number below 1000, and so a negative one, passes them
        // all and is written in full.
        if (num < size) continue;
        const std::string unit(1, letter);
        if (num % size == 0) return engine::ToText(num / size) + unit;
        // 1,250,000 has 12 tenths of a million and reads "1.2M".
        const int64_t tenths = num / (size / 10);
        return engine::Format("{0}.{1}{2}", tenths / 10, tenths % 10, unit);
    }
    return engine::ToText(num);
}

float MathTool::Rounding(std::string_view number, int count) {
    return Shorten(Decimal::Read(number), count, DivideHalfAway);
}
float MathTool::Floor(float number, int count) {
    return Shorten(Decimal::Of(number), count, DivideDown);
}
float MathTool::Ceiling(float number, int count) {
    return Shorten(Decimal::Of(number), count, DivideUp);
}

float MathTool::Multiply(std::span<const float> numbers) {
    if (numbers.empty()) return 0;
    long double digits = 1;
    int decimals = 0;
    for (const float number : numbers) {
        const auto factor = Decimal::Of(number);
        if (!factor) continue;
        // 0.1 times 0.2 is 1 times 2 with 2 decimals, so 0.02. Three factors of seven digits can
        // already overflow an int64, hence the long double.
        digits *= static_cast<long double>(factor->digits);
        decimals += factor->decimals;
    }
    return float(digits / std::pow(10.0L, decimals));
}

float MathUtility::CalculateSegmentedProgress(int currentValue, std::span<const int> milestones,
                                              bool includesZeroStart) {
    const int start = includesZeroStart ? 1 : 0, count = int(milestones.size()) - start;
    if (count <= 0 || currentValue < 1) return 0;
    if (currentValue >= milestones.back()) return 1;
    std::vector<float> positions;
    for (int i = 0; i < count; ++i) positions.push_back(GetSegmentedMilestonePosition(i, count));
    return CalculateSegmentedProgress(currentValue, milestones, positions, includesZeroStart);
}

float MathUtility::CalculateSegmentedProgress(int currentValue, std::span<const int> milestones,
                                              std::span<const float> milestonePositions, bool includesZeroStart) {
    const size_t start = includesZeroStart ? 1 : 0;
    if (milestones.size() <= start) return 0;
    if (milestonePositions.size() != milestones.size() - start)
        throw std::invalid_argument("顯示位置數量必須與獎勵區段數量相同。 (milestonePositions)");
    if (currentValue < 1) return 0;
    float startPosition = 0;
    // Milestones must ascend, as the first one that reaches the value ends the search. With 10,
    // 30, 60 at equal widths, 20 lies half way through the second segment and gives 0.5.
    for (size_t i = start; i < milestones.size(); ++i) {
        const float endPosition = milestonePositions[i - start];
        if (milestones[i] >= currentValue)
            return CalculateRangeProgress(currentValue, i > 0 ? milestones[i - 1] : 0, milestones[i], startPosition,
                                          endPosition);
        startPosition = endPosition;
    }
    return 1;
}

float MathUtility::GetSegmentedMilestonePosition(int milestoneIndex, int milestoneCount) {
    return milestoneCount < 1 ? 0 : std::clamp(float(milestoneIndex + 1) / float(milestoneCount), 0.f, 1.f);
}

float MathUtility::CalculateRangeProgress(int currentValue, int startValue, int endValue, float startPosition,
                                          float endPosition) {
    const double range = double(endValue) - startValue;
    // A range without width counts as passed, which also avoids a division by zero.
    const double t = range > 0 ? std::clamp((double(currentValue) - startValue) / range, 0.0, 1.0) : 1;
    return std::clamp(startPosition + (endPosition - startPosition) * float(t), 0.f, 1.f);
}

double MathUtility::Floor(double input, int digit) {
    // A negative digit takes the usual floor: -1.5 gives -2 here, but -1 with digit 0.
    if (digit < 0) return std::floor(input);
    const double power = std::pow(10.0, digit);
    return std::copysign(std::floor(std::abs(input) * power) / power, input);
}
double MathUtility::Ceiling(double input, int digit) {
    if (digit < 0) return std::ceil(input);
    const double power = std::pow(10.0, digit);
    return std::copysign(std::ceil(std::abs(input) * power) / power, input);
}

int MathUtility::Lerp(int a, int b, float t) {
    return int(float(a) + float(b - a) * std::clamp(t, 0.f, 1.f));
}

int64_t MathUtility::Round(double value, int places) {
    // Places of -2 make a unit of 100: 1250 becomes 12.5, then 13, then 1300.
    const double unit = std::pow(10.0, -places);
    return int64_t(std::round(value / unit) * unit);
}

}  // namespace client
