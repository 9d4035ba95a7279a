#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace client {

struct pet_intimacy;

/// How fond a creature is of its master: a level, and how far it has come towards the next one. Food makes it fonder.
struct Intimacy {
    int level = 0;
    int exp = 0;  ///< within the level

    /// What it needs to leave the level; 0 on the highest one.
    int Needed() const;
    bool IsHighest() const { return Needed() <= 0; }
    /// The part of the level that it has behind it.
    float Progress() const;
    /// What it still needs to the highest level.
    int64_t Missing() const;
    Intimacy After(int64_t gain) const;
    /// How much food of one kind makes it fonder. The last piece may be more than it needs.
    int MostFood(int owned, int gainOfOne) const;

    /// Tells in the log where the table of its levels has a gap.
    static void CheckTable();
    /// Everything that can be fed, in the order of the table.
    static std::vector<std::string> Foods();
    /// How much fonder one piece makes it; 0 for what is no food.
    static int GainOf(const std::string& foodId);
};

}  // namespace client
