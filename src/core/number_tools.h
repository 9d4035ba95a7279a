#pragma once

#include <cstdint>
#include <span>
#include <string>

namespace client {

struct UnitConverter {
    /// Short counts: "999", "1.5K", "12.3M", "1B". The digit after the point is cut off, never rounded up.
    static std::string NumUnitToString(int64_t num);
};

/// Arithmetic on numbers as they read, free of the small errors of floats.
struct MathTool {
    /// Halves away from zero; 0 for a text that is no number.
    static float Rounding(std::string_view number, int count);
    static float Floor(float number, int count);
    static float Ceiling(float number, int count);
    /// 0 for no numbers.
    static float Multiply(std::span<const float> numbers);
};

struct MathUtility {
    /// How full a bar with milestones is, from 0 to 1. The segments are equally wide unless positions are given, one
    /// for each; `includesZeroStart` makes the first milestone the bar's beginning.
    static float CalculateSegmentedProgress(int currentValue, std::span<const int> milestones,
                                            bool includesZeroStart = false);
    static float CalculateSegmentedProgress(int currentValue, std::span<const int> milestones,
                                            std::span<const float> milestonePositions, bool includesZeroStart);
    static float GetSegmentedMilestonePosition(int milestoneIndex, int milestoneCount);
    static float CalculateRangeProgress(int currentValue, int startValue, int endValue, float startPosition,
                                        float endPosition);

    /// Both keep so many decimals and look at the size only: Floor moves negative numbers towards zero.
    static double Floor(double input, int digit);
    static double Ceiling(double input, int digit);
    static int Lerp(int a, int b, float t);
    /// Halves away from zero; places below 0 round to tens, hundreds and so on.
    static int64_t Round(double value, int places);
};

}  // namespace client
