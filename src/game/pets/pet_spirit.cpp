/*
 * Works out what an awakening costs, which materials the player has for it and what it brings.
 * PetSpiritData holds one PetUpgradeData for each star level and passes questions on to the one
 * for the current level; that one reads its row and gathers candidates from the pets and items in
 * Player(). CanAwaken joins the quest, the coins and the materials into one answer. Bad rows are
 * logged and give nullopt, so callers have to check before they use a result.
 */
#include "game/pets/pet_spirit.h"

#include <algorithm>
#include <limits>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/item_tables.h"
#include "data/tables/rows/args.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "meta/inventory/packet_data.h"
#include "story/quests/story_gate.h"
#include "story/quests/storyline_group.h"

namespace client {

namespace {

// Items that stand in for other pets, and for the pet itself.
constexpr int soulFragmentCategory = 1700, initialSoulCategory = 1701;

using Type = AwakeningMaterialRequirementType;

/// Two numbers, not negative; nothing for any other text.
std::optional<std::pair<int, int>> NumberPair(const std::string& text) {
    // A missing number counts as -1 and is refused. "3,5" gives 3 and 5; "3" and "3,5,7" give
    // nothing.
    const SplitReader parts(text, ',');
    const int first = parts.Number(0, -1), second = parts.Number(1, -1);
    if (parts.Size() != 2 || first < 0 || second < 0) return std::nullopt;
    return std::pair(first, second);
}

std::vector<AwakeningMaterialCandidate> SubstitutesOf(int category, int minimumRarity, Type type, int mostOfOne) {
    std::vector<AwakeningMaterialCandidate> units;
    for (const auto* item : Table<ItemDataManager>().GetItemsByCategory(category)) {
        // The item's own rarity is in its first attribute; items without a number there can't
        // stand in for anything.
        const auto rarity = ToNumber<int>(item->IT_ATTR01);
        if (!rarity || *rarity < minimumRarity) continue;
        const int amount = std::min(Player().packetData->AmountOf(item->IT_ID), mostOfOne);
        // One candidate for each single piece, so that pieces can be chosen one by one. With 5
        // owned and at most 3 wanted, they get the ordinals 0, 1 and 2.
        for (int i = 0; i < amount; ++i) units.push_back({nullptr, item->IT_ID, i, type, *rarity, minimumRarity});
    }
    return units;
}

// A lower group is listed earlier. For originals: pets, then items of the least rarity, then rarer
// items. For others: pets of the same kind as the target, then pets and items of the least rarity
// (1 and 2), then rarer pets and items (3 and 4).
int SortGroup(const AwakeningMaterialCandidate& candidate) {
    const bool isLeast = candidate.materialRarity == candidate.minimumRarity;
    if (candidate.requirementType == Type::Original) return candidate.pet ? 0 : isLeast ? 1 : 2;
    if (candidate.isTargetSpecies) return 0;
    return (isLeast ? 1 : 3) + (candidate.pet ? 0 : 1);
}

}  // namespace

// The ordinal keeps pieces of one item apart in a choice, while PacketValue is the same for all of
// them.
std::string AwakeningMaterialCandidate::SelectionKey() const {
    return pet ? "pet:" + pet->guid : Format("item:{0}:{1}", itemId, itemOrdinal);
}

std::string AwakeningMaterialCandidate::PacketValue() const {
    return pet ? pet->guid : itemId;
}

bool AwakeningMaterialCandidate::IsMaterialAvailable() const {
    const auto& state = Player();
    // Ordinals count from 0, so when only 2 pieces are left, 0 and 1 are still available and 2 is
    // not.
    if (!pet) return itemOrdinal < state.packetData->AmountOf(itemId);
    const auto* owned = state.pets.Find(pet->guid);
    // A mating pet can't be used; the search for candidates below skips it for the same reason.
    return owned && !(*owned)->isMating;
}

PetUpgradeData::PetUpgradeData(const std::string& key) : row(key, "PetSpiritData") {}

std::optional<AwakeningRequirement> PetUpgradeData::TryGetAwakeningRequirement(const std::string& petId, int petRarity,
                                                                               bool listsAll) const {
    if (!row) return std::nullopt;
    AwakeningRequirement need{.OtherPetElement = row->other_pet_tag,
                              .OtherPetRarity = row->other_pet_rank,
                              .OtherPetCombat = row->other_pet_combat,
                              .OtherPetCount = std::max(0, row->other_pet_count),
                              .CoinCount = row->coin_count};
    if (IsValid(row->original_count)) {
        // The first number is the generation that the copies must have, the second is how many are
        // needed. Without valid text both stay as they are by default.
        const auto copies = NumberPair(row->original_count);
        if (!copies) {
            Log::Error("PetUpgradeData - {}{} original_count format invalid: {}", row->id, row->target_star,
                       row->original_count);
            return std::nullopt;
        }
        std::tie(need.OriginalGeneration, need.OriginalCount) = *copies;
    }

    int originalOnly = 0, otherOnly = 0, shared = 0;
    for (const auto& [guid, pet] : Player().pets) {
        if (pet->isMating) continue;
        const bool isTarget = pet->data.Id() == petId;
        // A count of 0 means that this part isn't asked for, so no pet becomes a candidate for it.
        const bool isOriginal = need.OriginalCount > 0 && isTarget && pet->generation == need.OriginalGeneration;
        const bool isOther = need.OtherPetCount > 0 && int(pet->data.Element()) == need.OtherPetElement &&
                             pet->data.Rarity() >= need.OtherPetRarity && pet->Power() >= need.OtherPetCombat;
        const auto add = [&](auto& candidates, Type type, int minimum) {
            candidates.push_back({pet, "", 0, type, pet->data.Rarity(), minimum, isTarget});
        };
        if (isOriginal) add(need.OriginalMaterialCandidates, Type::Original, petRarity);
        if (isOther) add(need.OtherMaterialCandidates, Type::Other, need.OtherPetRarity);
        // Counts each pet once: as shared if it fits both parts, otherwise under the one that it
        // fits. It can still be a candidate in both lists.
        if (isOriginal || isOther) ++(isOriginal && isOther ? shared : isOriginal ? originalOnly : otherOnly);
    }

    constexpr int mostListed = 999;
    // To see whether the price can be paid, more pieces of one item than the whole price are of no
    // use; a full list goes up to the cap instead.
    const int mostOfOne = listsAll ? mostListed : need.TotalCount();
    const auto addSubstitutes = [mostOfOne](auto& candidates, int category, int minimum, Type type) {
        const auto units = SubstitutesOf(category, minimum, type, mostOfOne);
        candidates.insert(candidates.end(), units.begin(), units.end());
        return int(units.size());
    };
    // Each part has its own item category, so these units never count as shared. For an original
    // the least rarity is that of the pet itself.
    if (need.OriginalCount > 0)
        originalOnly += addSubstitutes(need.OriginalMaterialCandidates, initialSoulCategory, petRarity, Type::Original);
    if (need.OtherPetCount > 0)
        otherOnly +=
            addSubstitutes(need.OtherMaterialCandidates, soulFragmentCategory, need.OtherPetRarity, Type::Other);

    // A pet that fits both fills one place only.
    const int missing = std::max(0, need.OriginalCount - originalOnly) + std::max(0, need.OtherPetCount - otherOnly);
    // With 2 originals and 3 others needed, 1 that fits only the first, 1 only the second and 2
    // shared, 1 + 2 are missing, the shared ones cover 2 of these, and of a TotalCount of 5 there
    // are 4. Each part is kept from going below 0, so a surplus in one can't hide a lack in the
    // other.
    need.SatisfiedCount = std::clamp(need.TotalCount() - std::max(0, missing - shared), 0, need.TotalCount());
    return need;
}

std::optional<PetUpgradeData::Bonuses> PetUpgradeData::TryGetCumulativeAttributeBonuses() const {
    if (!row) return std::nullopt;
    constexpr int firstPointType = 2;  // of the first column; the next ones follow
    const std::array<const std::string*, 6> points = {&row->point_1, &row->point_2, &row->point_3,
                                                      &row->point_4, &row->point_5, &row->point_6};
    Bonuses bonuses{};
    for (size_t i = 0; i < points.size(); ++i) {
        // A plain 0 stands for no bonus and leaves the 0 that is there.
        if (*points[i] == "0") continue;
        const auto point = NumberPair(*points[i]);
        // Each column must name its own type: "2,150" in point_1 gives 150 at place 0, but "3,150"
        // there is an error. One wrong column voids the whole result, so that no partial sum is
        // shown.
        if (!point || point->first != firstPointType + int(i)) {
            Log::Error("PetUpgradeData - {}{} point_{} format invalid: {}", row->id, row->target_star, i + 1,
                       *points[i]);
            return std::nullopt;
        }
        bonuses[i] = point->second;
    }
    return bonuses;
}

std::vector<AwakeningMaterialCandidate> PetUpgradeData::OrderMaterialCandidates(
    std::vector<AwakeningMaterialCandidate> candidates) {
    // Within a group the less rare come first, then ids in order, then the weaker pets. The packet
    // value and the ordinal settle what is still equal, so the result doesn't depend on the order
    // in which candidates came in.
    std::ranges::stable_sort(candidates, {}, [](const AwakeningMaterialCandidate& one) {
        return std::tuple(SortGroup(one), one.materialRarity, one.pet ? one.pet->data.Id() : one.itemId,
                          one.pet ? one.pet->Power() : 0, one.PacketValue(), one.itemOrdinal);
    });
    return candidates;
}

PetSpiritData::PetSpiritData(const std::string& id) : petBase(id, "PetSpiritData") {
    if (!petBase) return;
    // The key of a row is awaken_id followed by the level, from 0 up to and including maxLevel. A
    // level without a row keeps an upgrade that answers nullopt.
    for (int level = 0; level <= maxLevel; ++level)
        upgrades[size_t(level)] = PetUpgradeData(petBase->awaken_id + ToText(level));
}

const PetUpgradeData* PetSpiritData::UpgradeAt(int level) const {
    if (petBase && level >= 0 && level <= maxLevel) return &upgrades[size_t(level)];
    Log::Error("PetSpiritData - {} awakening level invalid: {}", Id(), level);
    return nullptr;
}

// Only the step from level 1 depends on the story. questId may be null, and is written only where
// a quest is looked up, so a caller must not expect it to change at other levels.
bool PetSpiritData::IsAwakeningQuestUnlocked(int currentLevel, std::string* questId) {
    if (currentLevel != 1) return true;
    const auto* gate = Find<args>("newbie_PetUpgrade_2");
    if (!gate || gate->args_value <= 0) {
        // Without a valid setting the step stays locked.
        Log::Error("[PetSpiritData] 二星突破條件錯誤：args 缺少有效的 newbie_PetUpgrade_2 設定");
        return false;
    }
    const auto quest = StoryStep(gate->args_value);
    if (questId) *questId = quest;
    // This is only logged; the answer still comes from IsStoryBeyond.
    if (!Player().storylineGroup->GetStoryLineData(int(StorylineType::Main)))
        Log::Error("[PetSpiritData] 二星突破條件判斷失敗：缺少目前主線任務資料");
    return IsStoryBeyond(quest);
}

bool PetSpiritData::CanAwaken(int currentLevel) const {
    // The range is checked first, so a pet on the highest level gets a plain no, without the error
    // that UpgradeAt would log for a level out of range.
    if (!petBase || currentLevel < 0 || currentLevel >= maxLevel || !IsAwakeningQuestUnlocked(currentLevel))
        return false;
    const auto need = TryGetAwakeningRequirement(currentLevel, false);
    return need && Player().coin >= need->CoinCount && need->SatisfiedCount >= need->TotalCount();
}

std::optional<AwakeningRequirement> PetSpiritData::TryGetAwakeningRequirement(int currentLevel, bool listsAll) const {
    const auto* upgrade = UpgradeAt(currentLevel);
    return upgrade ? upgrade->TryGetAwakeningRequirement(Id(), Rarity(), listsAll) : std::nullopt;
}

std::optional<PetUpgradeData::Bonuses> PetSpiritData::TryGetCumulativeAttributeBonuses(int level) const {
    const auto* upgrade = UpgradeAt(level);
    return upgrade ? upgrade->TryGetCumulativeAttributeBonuses() : std::nullopt;
}

// Goes up every three levels: 1 to 3 give 1, 4 to 6 give 2, and 7 gives (7 - 1) / 3 + 1 = 3.
// Anything above maxLevel counts as maxLevel.
int PetSpiritData::GetAbilityLevel(int level) {
    return level < 1 ? 1 : (std::min(level, maxLevel) - 1) / 3 + 1;
}

int PetSpiritData::GetRemainingStarsForEgg(int level) {
    if (level < 1) return 1;
    // Looks for the next level with a higher ability level: from 2, level 3 still gives 1 and
    // level 4 gives 2, so 2 stars remain. The result is 0 when no level up to maxLevel brings
    // more.
    for (int next = level + 1; next <= maxLevel; ++next)
        if (GetAbilityLevel(next) > GetAbilityLevel(level)) return next - level;
    return 0;
}

PetSpiritData::StarDisplay PetSpiritData::GetStarDisplayState(int level) {
    if (level < 1) return {};
    // Counting from 0 makes groups of three come out even: level 5 gives 4, so 4 % 3 + 1 = 2 and 4
    // / 3 + 1 = 2, the second star of the second group. Level 3 is still in the first group, with
    // 3 and 1.
    const int below = std::min(level, maxLevel) - 1;
    return {below % 3 + 1, below / 3 + 1};
}

}  // namespace client
