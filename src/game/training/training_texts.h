#pragma once

#include "game/eggs/hatch_data.h"
#include "game/pets/beast_data.h"

namespace client {

struct book_pet_medal;

/// The creature of a box; its kind alone, before the server told more.
PetData CreatureOf(const HatchData& box);
std::string CreatureName(const HatchData& box);

/// Null when the creature has no such medal; medals count from 1.
const book_pet_medal* FindMedal(const std::string& petId, int medal);
/// Empty for none.
std::string MedalName(const std::string& petId, int medal);
std::string MedalIconKey(int medal);
constexpr int medalCount = 9;

// Of the server's ids, the attributes begin with 2. The first six are numbers, the others rates in per mille.
constexpr int firstAttribute = 2, lastAttribute = 22;
constexpr bool IsRate(int attribute) {
    return attribute >= firstAttribute + 6;
}
/// Empty for an unknown one.
std::string AttributeName(int attribute);
/// "120", "1.5%".
std::string AttributeValue(int attribute, int value);
/// "+12", "-5", "+1.5%".
std::string AttributeChange(int attribute, int change);
/// Green for a gain, red for a loss, white for neither.
Color ColorOfChange(int change);

}  // namespace client
