#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/pet_upgrade.h"
#include "data/tables/table_row.h"

namespace client {

class Pet;

enum class AwakeningMaterialRequirementType { Original = 0, Other = 1 };

/// Something that can be spent for an awakening: a pet of the player, or one unit of an item that stands in for pets.
struct AwakeningMaterialCandidate {
    std::shared_ptr<Pet> pet;  ///< null for an item
    std::string itemId;
    int itemOrdinal = 0;  ///< which one of the stack
    AwakeningMaterialRequirementType requirementType = AwakeningMaterialRequirementType::Original;
    int materialRarity = 0, minimumRarity = 0;
    bool isTargetSpecies = false;

    /// Different for all candidates.
    std::string SelectionKey() const;
    /// As the server wants to know it.
    std::string PacketValue() const;
    /// It is still there, and not in use elsewhere.
    bool IsMaterialAvailable() const;
};

/// What the next star asks for, and what the player has for it.
struct AwakeningRequirement {
    int OriginalGeneration = 0, OriginalCount = 0;
    int OtherPetElement = 0, OtherPetRarity = 0, OtherPetCombat = 0, OtherPetCount = 0;
    int SatisfiedCount = 0, CoinCount = 0;
    std::vector<AwakeningMaterialCandidate> OriginalMaterialCandidates, OtherMaterialCandidates;

    int TotalCount() const { return OriginalCount + OtherPetCount; }
};

/// One star level of a kind of pet: what it has there, and what the next star costs.
class PetUpgradeData {
 public:
    using Bonuses = std::array<int, 6>;  ///< hit points, attack, defence, magic attack, magic defence, speed

    PetUpgradeData() = default;
    explicit PetUpgradeData(const std::string& key);

    /// Whoever only wants to know if there is enough need not have thousands of one item listed as candidates.
    std::optional<AwakeningRequirement> TryGetAwakeningRequirement(const std::string& petId, int petRarity,
                                                                   bool listsAll = true) const;
    /// Of all stars up to this one.
    std::optional<Bonuses> TryGetCumulativeAttributeBonuses() const;

    /// As players are offered them: what is least missed comes first.
    static std::vector<AwakeningMaterialCandidate> OrderMaterialCandidates(
        std::vector<AwakeningMaterialCandidate> candidates);

 private:
    TableRow<pet_upgrade> row;
};

/// How a kind of pet awakens, star by star.
class PetSpiritData {
 public:
    static constexpr int maxLevel = 15;

    PetSpiritData() = default;
    explicit PetSpiritData(const std::string& id);

    /// The tables know it.
    bool Check() const { return bool(petBase); }
    const std::string& Id() const { return petBase->pt_ID; }
    int Rarity() const { return petBase->pt_rank; }

    /// The player has all that the next star asks for.
    bool CanAwaken(int currentLevel) const;
    std::optional<AwakeningRequirement> TryGetAwakeningRequirement(int currentLevel, bool listsAll = true) const;
    std::optional<PetUpgradeData::Bonuses> TryGetCumulativeAttributeBonuses(int level) const;

    /// The second star waits for the story. Then `questId` is the step that opens it.
    static bool IsAwakeningQuestUnlocked(int currentLevel, std::string* questId = nullptr);
    static int GetAbilityLevel(int level);
    /// How many more stars bring an egg of the kind; 0 when none will. The first one does, and each that raises the
    /// ability.
    static int GetRemainingStarsForEgg(int level);
    /// How many of the three stars are lit, and in which of the five colours, from 1.
    struct StarDisplay {
        int filledStarCount = 0, filledSpriteIndex = 0;
    };
    static StarDisplay GetStarDisplayState(int level);

 private:
    const PetUpgradeData* UpgradeAt(int level) const;

    TableRow<pet_base> petBase;
    std::array<PetUpgradeData, maxLevel + 1> upgrades;
};

/// The player's awakening of one kind of pet.
struct PetSpirit {
    PetSpiritData data;
    int level = 0, intimacyLv = 0, intimacyExp = 0;
    int birthday = 0;  ///< when the player got it

    int Awakening() const { return level == 0 ? 1 : (level - 1) / 3 + 2; }
};

}  // namespace client
