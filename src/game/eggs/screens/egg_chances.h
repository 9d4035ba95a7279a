#pragma once

#include <string>
#include <vector>

namespace client {

struct egg_zone_base;

/// How likely the eggs of a zone are, by element: 0 water, 1 fire, 2 wind. Bait makes one of them likelier.
class EggChances {
 public:
    static constexpr int elements = 3;

    EggChances() = default;
    explicit EggChances(const egg_zone_base& zone);

    /// In per cent, as players read it; "N/A" for a number that the table has wrong.
    std::string TextOf(int element, int bait = 0) const;
    /// Whether so much bait would raise the chance beyond its limit.
    bool IsTooMuch(int element, int bait) const;
    /// The most bait that is of use.
    int MostBait(int element) const;

 private:
    double BonusOf(int bait) const;

    std::vector<std::optional<double>> chances;
    double highest = 0;
    int baitForOne = 0;  // per cent; 0 when bait is of no use here
};

}  // namespace client
