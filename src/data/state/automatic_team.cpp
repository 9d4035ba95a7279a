/*
 * Proposes pets for a list of roles and treasures for a list of skills. Both methods take from a
 * local list of what the player owns and remove each pick from it, so nothing is proposed twice
 * and earlier entries choose first. Results line up with the input, with null where nothing was
 * found.
 */
#include "data/state/data_center.h"
#include "game/pets/pet.h"
#include "game/pets/treasure.h"

// The team that the game proposes.
namespace client {

namespace {

// What a pet should be like; 0 for element or strategy accepts any.
struct Wish {
    int element, strategy;
    std::string subType;

    bool Fits(const PetData& kind) const {
        return (element == 0 || int(kind.Element()) == element) &&
               (strategy == 0 || int(kind.Strategy()) == strategy) && (IsInvalid(subType) || kind.SubType() == subType);
    }
};

/// Takes the strongest one that fits; `available` is sorted by strength. Null when nobody has that role.
std::shared_ptr<Pet> TakeBestPet(std::vector<std::shared_ptr<Pet>>& available, int type, const Wish& wish) {
    // Gives up subType first, then strategy, then element, but never the type. A weaker pet that
    // fits the whole wish therefore beats a stronger one that fits less of it.
    for (const auto& less : {wish, Wish{wish.element, wish.strategy, {}}, Wish{wish.element, 0, {}}, Wish{0, 0, {}}}) {
        const auto best = std::ranges::find_if(
            available, [&](const auto& pet) { return pet->data.Type() == type && less.Fits(pet->data); });
        if (best == available.end()) continue;
        auto pet = *best;
        available.erase(best);
        return pet;
    }
    return nullptr;
}

}  // namespace

std::vector<std::shared_ptr<Pet>> DataCenter::GetBestPets(const std::vector<int>& types, int element, int strategy,
                                                          const std::string& subType,
                                                          const std::vector<std::string>& without) const {
    // The strongest of each kind.
    auto available = pets.Values();
    std::ranges::stable_sort(available, std::greater(), &Pet::Power);
    std::set<std::string> kinds(without.begin(), without.end());
    // insert fails for an id seen before. As the list is sorted by falling power, the first of
    // each kind, its strongest, stays; ids in `without` count as seen from the start.
    std::erase_if(available, [&](const auto& pet) { return !kinds.insert(pet->data.Id()).second; });

    std::vector<std::shared_ptr<Pet>> best;
    for (const int type : types) best.push_back(TakeBestPet(available, type, {element, strategy, subType}));
    for (auto& place : best)
        if (!place && !available.empty()) {
            place = available.front();
            available.erase(available.begin());
        }
    return best;
}

std::vector<std::shared_ptr<Treasure>> DataCenter::GetBestTreasures(const std::vector<const Skill*>& skills) const {
    auto available = treasures.Values();
    std::vector<std::shared_ptr<Treasure>> best;
    // Takes the one with the least key, of those that fit.
    const auto take = [&](auto fits, auto key) -> std::shared_ptr<Treasure> {
        auto least = available.end();
        // The strict comparison keeps the earlier one when keys are equal.
        for (auto one = available.begin(); one != available.end(); ++one)
            if (fits(**one) && (least == available.end() || key(**one) < key(**least))) least = one;
        if (least == available.end()) return nullptr;
        auto taken = *least;
        available.erase(least);
        return taken;
    };
    for (const auto* skill : skills) {
        best.push_back(nullptr);
        if (!skill) continue;
        const auto wanted = skill->data.TreasureAbililties();
        // `take` looks for the least key, so the negated rarity picks the rarest treasure with a
        // wanted ability.
        best.back() = take(
            [&](const Treasure& one) {
                return std::ranges::any_of(wanted, [&](const auto& id) { return one.data.GetAbililty(id) != nullptr; });
            },
            [](const Treasure& one) { return -one.data.Rarity(); });
        // Otherwise one of priority 1: the most levels first, and among equals the least getTime.
        if (!best.back())
            best.back() = take([](const Treasure& one) { return one.data.Priority() == 1; },
                               [](const Treasure& one) { return std::pair(-one.Levels(), one.getTime); });
    }
    return best;
}

}  // namespace client
