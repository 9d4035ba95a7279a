#pragma once

#include <array>
#include <memory>

#include "data/tables/rows/ability_nur.h"
#include "data/tables/rows/equip_upgrade.h"
#include "data/tables/rows/nur_lv_data.h"
#include "data/tables/table_row.h"
#include "engine/base/format.h"
#include "game/pets/pet.h"
#include "meta/inventory/item.h"

namespace client {

enum class TreasureType { None = 0, Physics = 1, Magic = 2, Special = 3 };
enum class TreasureOrder { Levels = 0, GetTime = 1, Rarity = 2 };

/// One effect of an ability, which grows with the level.
class AbilityEffect {
 public:
    explicit AbilityEffect(const std::string& id);
    float GetValue(int level) const { return float(row->base_value + level * row->level_value) / 10; }

 private:
    TableRow<nur_lv_data> row;
};

/// What it costs to refine an ability at a level.
class AbilityUpgrade {
 public:
    AbilityUpgrade() = default;
    AbilityUpgrade(const std::string& group, int level);

    /// False at the highest level, and for what cannot be refined.
    explicit operator bool() const { return bool(row); }
    int ItemAmount() const { return row->source_count; }
    int CoinAmount() const { return row->coin_count; }

 private:
    TableRow<equip_upgrade> row;
};

/// A kind of treasure with the abilities of one.
class TreasureData {
 public:
    static constexpr int maxAbilityCount = 2;
    static constexpr const char* materialId = "IT110000";  ///< for refining, and what is left of a dismantled one

    class Ability {
     public:
        explicit Ability(const std::string& id);

        explicit operator bool() const { return bool(row); }
        const std::string& Id() const { return row->na_id; }
        /// Name and Description are text ids.
        const std::string& Name() const { return row->name_id; }
        const std::string& Description() const { return row->na_des_id; }
        const std::string& UpgradeGroup() const { return row->upgrade_group; }
        int MaxLevel() const { return row->max_lv; }
        std::vector<AbilityEffect> Effects() const;
        std::vector<float> GetValues(int level) const;
        std::string GetDescriptionText(int level) const;

     private:
        TableRow<ability_nur> row;
    };

    TreasureData() = default;
    TreasureData(const std::string& id, const std::vector<std::string>& abilityIds);
    /// With the abilities that its kind has by itself.
    explicit TreasureData(const std::string& id);

    explicit operator bool() const { return bool(row); }
    const std::string& Id() const { return row->IT_ID; }
    /// A text id.
    const std::string& Name() const { return row->IT_NAME; }
    int Rarity() const { return row->IT_RANK; }
    std::string IconKey() const { return "GemIcon/" + row->IT_ICON + ".png"; }
    const std::string& SourceStr() const { return row->IT_SRC; }
    int Type() const { return NumberOr0(row->IT_ATTR05); }
    int DismantleItemAmount() const { return NumberOr0(row->IT_ATTR04); }
    int Priority() const { return NumberOr0(row->IT_ATTR06); }
    /// Null when it has none of that id.
    const Ability* GetAbililty(const std::string& id) const;

    std::vector<Ability> abilities;  ///< an empty one for an id that the tables do not know

 private:
    static int NumberOr0(const std::string& text) { return ToNumber<int>(text).value_or(0); }

    TableRow<item_data> row;
};

/// One treasure of the player, or one that is only shown.
class Treasure {
 public:
    Treasure() = default;
    /// Shown with all abilities at their highest level.
    explicit Treasure(const TreasureData& of);
    /// From the row of a new one. Raises BadElement.
    explicit Treasure(const boost::json::array& addRow);
    Treasure(const std::string& guid, const std::string& itemId, const boost::json::array& updateRow);
    /// Of a fighter; an invalid second ability counts as none.
    Treasure(const std::string& itemId, const std::string& ability1, int level1, const std::string& ability2,
             int level2);

    /// New levels; everything else stays. Raises BadElement and then changes nothing.
    void Update(const boost::json::array& updateRow);

    /// What refining each ability costs at its level.
    std::vector<AbilityUpgrade> AbilityUpgrades() const;
    int Levels() const;
    bool IsRefined() const;

    TreasureData data;
    std::string guid;
    int getTime = 0;
    bool isFormation = false;
    uint8_t tag = 0;
    bool isSelected = false;                       ///< on a screen
    std::vector<int> abilityLevels;                ///< as many as the abilities
    int field = 0;                                 ///< its place in the team that is being changed, from 1
    std::array<uint8_t, Pet::teamCount> fields{};  ///< the same for each team

    static void OrderTreasures(std::vector<std::shared_ptr<Treasure>>& treasures, TreasureOrder by, Order direction);

 private:
    void SetLevels(std::vector<int> levels);
};

}  // namespace client
