/*
 * Reads a zone's chances from its table row and works out what bait adds to them, up to a limit.
 * An unreadable chance is kept as a gap, shown as "N/A" and treated as being at the limit already.
 */
#include "game/eggs/screens/egg_chances.h"

#include <cmath>

#include "data/tables/rows/egg_zone_base.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"

namespace client {

using namespace engine;

EggChances::EggChances(const egg_zone_base& zone)
    : highest(ToNumber<double>(zone.mob_attr_max_r).value_or(0)), baitForOne(std::max(0, zone.ratio)) {
    for (const auto& chance : Split(zone.mob_attr_w, ',')) {
        chances.push_back(ToNumber<double>(chance));
        if (!chances.back()) Log::Error("無效的數據: minProb={}, ratio={}", chance, zone.ratio);
    }
    // Fills up or cuts to three, so at() holds for elements 0 to 2. A default-constructed object
    // has no chances, and at() would throw.
    chances.resize(elements);
}

std::string EggChances::TextOf(int element, int bait) const {
    const auto chance = size_t(element) < chances.size() ? chances[size_t(element)] : std::nullopt;
    if (!chance) return "N/A";
    // A base chance above the limit isn't lowered: 20 with a bonus of 5 and a limit of 22 gives
    // 22, but 30 stays 30.
    return ToText(bait > 0 ? std::max(*chance, std::min(*chance + BonusOf(bait), highest)) : *chance) + "%";
}

bool EggChances::IsTooMuch(int element, int bait) const {
    return chances.at(size_t(element)).value_or(highest) + BonusOf(bait) > highest;
}

int EggChances::MostBait(int element) const {
    // With a limit of 30, a chance of 20 and 5 bait for each point, this is 50.
    return std::max(0, int((highest - chances.at(size_t(element)).value_or(highest)) * baitForOne));
}

double EggChances::BonusOf(int bait) const {
    // Only whole points count: 14 bait at 5 each adds 2.
    return baitForOne > 0 ? std::floor(double(bait) / baitForOne) : 0;
}

}  // namespace client
