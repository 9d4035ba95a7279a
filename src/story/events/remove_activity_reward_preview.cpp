/*
 * Adds up what a selection of pets or treasures yields, without changing the selection. The
 * ordinary items are listed first, and AddBonus then merges in what the running event gives, so an
 * item that comes from both shows up once with the sum. Without the event the list stays as it is
 * and no item is marked as a bonus.
 */
#include "story/events/remove_activity_reward_preview.h"

#include <algorithm>
#include <map>

#include "game/pets/pet.h"
#include "game/pets/treasure.h"
#include "story/events/event_definitions.h"

namespace client {

RemoveActivityRewardPreview RemoveActivityRewardPreview::BuildPets(const std::vector<std::shared_ptr<Pet>>& selection) {
    // Gathers equal items of several pets under one id. Being a map, it also puts the list in the
    // order of the ids, whatever the order of the selection.
    std::map<std::string, int> amounts;
    for (const auto& pet : selection)
        for (const auto& item : pet->data.GetReleaseItems())
            if (item.data) amounts[item.data.Id()] += item.amount;
    RemoveActivityRewardPreview preview;
    for (const auto& [id, amount] : amounts) preview.Items.emplace_back(id, amount);

    if (const auto event = RemoveActivityRewardDefinition::TryGetActive()) {
        int bonus = 0;
        for (const auto& pet : selection) bonus += event->GetPetRewardAmount(pet->data.Rarity());
        preview.AddBonus(event->PetRewardItemId, bonus);
    }
    return preview;
}

RemoveActivityRewardPreview RemoveActivityRewardPreview::BuildTreasures(
    const std::vector<std::shared_ptr<Treasure>>& selection) {
    constexpr const char* dust = "IT110000";
    int amount = 0;
    for (const auto& treasure : selection) amount += treasure->data.DismantleItemAmount();
    RemoveActivityRewardPreview preview;
    // Listed even for an empty selection, then with an amount of 0.
    preview.Items.emplace_back(dust, amount);

    // Each treasure brings one item of its rarity, so three of rarity 2 add 3. Rarities that share
    // an item add up in AddBonus, and those without one are skipped there.
    if (const auto event = RemoveActivityRewardDefinition::TryGetActive())
        for (int rarity = 2; rarity <= 5; ++rarity)
            preview.AddBonus(event->GetTreasureRewardItemId(rarity),
                             int(std::ranges::count(selection, rarity,
                                                    [](const auto& treasure) { return treasure->data.Rarity(); })));
    return preview;
}

void RemoveActivityRewardPreview::AddBonus(const std::string& itemId, int amount) {
    if (itemId.empty() || amount <= 0) return;
    const auto listed = std::ranges::find(Items, itemId, [](const Item& item) { return item.data.Id(); });
    if (listed == Items.end())
        Items.emplace_back(itemId, amount);
    else
        listed->amount += amount;
    BonusItemIds.insert(itemId);
}

}  // namespace client
