#pragma once

#include <memory>
#include <set>
#include <string>
#include <vector>

#include "meta/inventory/item.h"

namespace client {

class Pet;
class Treasure;

/// What the player is about to get for letting pets go or taking treasures apart; more while the event of
/// RemoveActivityRewardDefinition runs.
struct RemoveActivityRewardPreview {
    static RemoveActivityRewardPreview BuildPets(const std::vector<std::shared_ptr<Pet>>& selection);
    static RemoveActivityRewardPreview BuildTreasures(const std::vector<std::shared_ptr<Treasure>>& selection);

    std::vector<Item> Items;
    std::set<std::string> BonusItemIds;  ///< items of which the event gives more

 private:
    void AddBonus(const std::string& itemId, int amount);
};

}  // namespace client
