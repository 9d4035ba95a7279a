/*
 * Decides which pets and treasures a list shows: each field that is not 0 is compared with the
 * candidate's value, and all of these must match.
 */
#pragma once

#include "game/pets/pet.h"
#include "game/pets/treasure.h"

namespace client {

/// Which pets a list shows; 0 means any.
struct PetFilter {
    int element = 0, strategy = 0, rarity = 0, generation = 0, awakening = 0;

    bool IsAll() const { return *this == PetFilter(); }
    void Reset() { *this = {}; }
    bool Fits(const PetData& kind) const {
        return IsAnyOr(element, int(kind.Element())) && IsAnyOr(strategy, int(kind.Strategy())) &&
               IsAnyOr(rarity, kind.Rarity());
    }
    // Generation and awakening belong to the single pet, so the check by kind leaves them out. As
    // 0 means any, a filter can't ask for generation 0 alone.
    bool Fits(const Pet& pet) const {
        return Fits(pet.data) && IsAnyOr(generation, pet.generation) && IsAnyOr(awakening, pet.Awakening());
    }
    friend bool operator==(const PetFilter&, const PetFilter&) = default;

 private:
    static bool IsAnyOr(int wanted, int value) { return wanted == 0 || wanted == value; }
};

/// The same for treasures.
struct TreasureFilter {
    int type = 0, rarity = 0;

    bool IsAll() const { return type == 0 && rarity == 0; }
    void Reset() { *this = {}; }
    bool Fits(const TreasureData& kind) const {
        return (type == 0 || type == kind.Type()) && (rarity == 0 || rarity == kind.Rarity());
    }
};

}  // namespace client
