#pragma once

#include <span>

namespace client {

/// Power of a character and of a piece of equipment, out of 4 basic and 17 additional values.
struct PowerCalculator {
    static int CalCharacterPowerValue(std::span<const int> basicAttrs, std::span<const int> plusAttrs);
    static int CalEquipPowerValue(std::span<const int> basicAttrs, std::span<const int> plusAttrs);
};

}  // namespace client
