/*
 * Weighs basic and additional values into one whole number. Characters and equipment share the
 * formula and differ only in how much of two additional values is left out.
 */
#include "spare/tools/power_calculator.h"

#include <stdexcept>

#include "core/number_tools.h"

namespace client {

namespace {

/// Characters have some of two values from the start, which don't count.
int PowerValue(std::span<const int> b, std::span<const int> p, int free1, int free5) {
    if (b.size() < 4 || p.size() < 17) throw std::invalid_argument("too few values for a power");
    const auto at = [p](size_t i) { return float(p[i]); };
    const float b0 = float(b[0]), b1 = float(b[1]), b2 = float(b[2]), b3 = float(b[3]);
    // For a character p[1] = 1600 counts as 100 and adds 210. The last four values raise the basic
    // ones by thousandths of their own share: b0 = 1000 gives 500, and p[13] = 100 adds 50 to
    // that.
    const float added = float(p[1] - free1) * 2.1f + at(0) + at(2) + 2 * at(3) + at(4) * 0.5f +
                        float(p[5] - free5) * 1.9f + at(6) * 0.5f + 2 * at(7) + at(8) * 1.2f + 2 * at(9) + 2 * at(10) +
                        at(11) * 0.3f + at(12) * 0.3f + b0 * 0.0005f * at(13) + b1 * 0.0045f * at(14) +
                        b2 * 0.0025f * at(15) + b3 * 0.0038f * at(16);
    const float power = b0 * 0.5f + b1 * 4.5f + b2 * 2.5f + b3 * 3.8f + added;
    // Values below the free amounts can push the sum under zero, which ends as 0.
    return power > 0 ? int(MathTool::Floor(power, 0)) : 0;
}

}  // namespace

int PowerCalculator::CalCharacterPowerValue(std::span<const int> basicAttrs, std::span<const int> plusAttrs) {
    return PowerValue(basicAttrs, plusAttrs, 1500, 250);
}

int PowerCalculator::CalEquipPowerValue(std::span<const int> basicAttrs, std::span<const int> plusAttrs) {
    return PowerValue(basicAttrs, plusAttrs, 0, 0);
}

}  // namespace client
