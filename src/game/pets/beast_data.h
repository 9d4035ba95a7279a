#pragma once

#include <string>
#include <vector>

#include "core/string_tool.h"
#include "data/tables/rows/ability_born.h"
#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/boss_base.h"
#include "data/tables/rows/mob_base.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/table_row.h"
#include "engine/base/color.h"
#include "engine/base/format.h"
#include "engine/base/split_reader.h"
#include "meta/inventory/item.h"

namespace client {

enum class ElementType { None = 0, Water = 1, Fire = 2, Wind = 3, Physics = 4 };
enum class StrategyType { None = 0, Scissors = 1, Stone = 2, Paper = 3 };

/// The look and nature of a creature.
class BeastData {
 public:
    BeastData() = default;
    explicit BeastData(const std::string& id) { Init(id); }
    virtual ~BeastData() = default;

    virtual std::string Id() const { return beastBase->bt_ID; }
    const std::string& Model() const { return beastBase->pet_model; }
    ElementType Element() const { return ElementType(beastBase->pet_tag); }
    /// White, and no icon, for what is neither water, fire nor wind.
    Color ElementColor() const;
    StrategyType Strategy() const { return StrategyType(beastBase->pet_race); }
    /// A text id.
    std::string StrategyKey() const;
    const std::string& Icon() const { return beastBase->BT_icon; }

    // Addresses of what shows it.
    std::string ModelKey() const { return "BeastModel/" + Model() + ".prefab"; }
    std::string IconKey() const { return "BeastIcon/" + Icon() + ".png"; }
    std::string BaseKey() const { return Format("Image/base_mobs_{0:00}.png", beastBase->pet_tag); }
    std::string FrameKey() const { return Format("Image/frame_mobs_{0:00}.png", beastBase->pet_tag); }
    std::string ElementIconKey() const;
    std::string StrategyIconKey() const;

    /// How many steps ahead an attack on this creature is, from -2 to 2.
    int GetDamageBonus(ElementType attack, StrategyType attacker) const;

    TableRow<beast_base> beastBase;

 protected:
    void Init(const std::string& id);
};

/// An innate ability at one level. Name and description are text ids.
class AbilityData {
 public:
    AbilityData() = default;
    /// The key is the ability's id followed by the level.
    explicit AbilityData(const std::string& key);

    explicit operator bool() const { return bool(row); }
    const std::string& Id() const { return row->bornAbility_id; }
    int Level() const { return row->bornAbility_level; }
    const std::string& Name() const { return row->abilityname_id; }
    const std::string& Description() const { return row->abilityDes_id; }

 private:
    TableRow<ability_born> row;
};

/// A kind of pet that players own.
class PetData : public BeastData {
 public:
    static constexpr int defaultAbilityLevel = 1, minAbilityLevel = 1, maxAbilityLevel = 5;

    PetData() = default;
    explicit PetData(const std::string& id, int abilityLevel = defaultAbilityLevel);

    std::string Id() const override { return petBase->pt_ID; }
    const std::string& BeastId() const { return petBase->bt_ID; }
    /// A text id.
    const std::string& Name() const { return petBase->pt_name; }
    int Rarity() const { return petBase->pt_rank; }
    int Type() const { return petBase->tag_mean; }
    const std::string& SubType() const { return petBase->tag_sub; }
    const std::string& SkillPoolId() const { return petBase->skillpool_id; }
    const std::string& AbilityItemId() const { return petBase->pet_character_lv_item; }
    int AbilityItemAmount() const { return petBase->pet_character_lv_item_count; }
    const std::string& SourceStr() const { return petBase->pt_source; }
    const std::string& MatingGroup() const { return petBase->mating_group; }
    const std::string& MatingSp1() const { return petBase->mating_sp1; }
    const std::string& MatingSp2() const { return petBase->mating_sp2; }
    int GachaPet() const { return petBase->gacha_pet; }
    /// In seconds, by generation, separated by commas.
    const std::string& MatingTime() const { return petBase->mating_time; }

    /// The key of its ability at its level.
    std::string Ability() const { return AbilityId() + std::to_string(AbilityLevel()); }
    const std::string& AbilityId() const { return ability.Id(); }
    int AbilityLevel() const { return ability.Level(); }
    const std::string& AbilityName() const { return ability.Name(); }
    const std::string& AbilityDescription() const { return ability.Description(); }
    void SetAbilityData(int level);

    /// In the order of their ids.
    std::vector<std::string> DefaultSkills() const;
    /// The seven that its pool holds, empty ones included.
    std::vector<std::string> GetOptionalSkills() const;
    int GetMatingTimeSeconds(int generation) const;
    /// What its role is called: its own, or the one given.
    std::string GetTypeText(int type = 0) const;
    /// What the player gets for letting it go.
    std::vector<Item> GetReleaseItems() const;
    /// Whether its tables are there.
    bool Check() const { return petBase && beastBase; }

    TableRow<pet_base> petBase;

 private:
    AbilityData ability;
};

/// An ordinary enemy, or a boss.
template <class Row>
class EnemyData : public BeastData {
 public:
    const std::string& BeastId() const { return enemyBase->bt_ID; }
    /// In the order of the table.
    std::vector<std::string> DefaultSkills() const { return Split(enemyBase->default_skill, ','); }
    bool HasAbility() const { return IsValid(enemyBase->effect_id); }
    const std::string& Ability() const { return enemyBase->effect_id; }
    int AbilityLevel() const { return ability.Level(); }
    const std::string& AbilityName() const { return ability.Name(); }
    const std::string& AbilityDescription() const { return ability.Description(); }
    /// Whether its tables are there; it may do without its ability.
    bool Check() const { return enemyBase && beastBase; }

    TableRow<Row> enemyBase;

 protected:
    /// Everything else that the row leads to.
    void InitEnemy() {
        if (!enemyBase) return;
        Init(enemyBase->bt_ID);
        if (HasAbility()) ability = AbilityData(enemyBase->effect_id);
    }

    AbilityData ability;
};

class MobData : public EnemyData<mob_base> {
 public:
    MobData() = default;
    explicit MobData(const std::string& id);
    std::string Id() const override { return enemyBase->mo_ID; }
    const std::string& Name() const { return enemyBase->MO_name; }
};

class BossData : public EnemyData<boss_base> {
 public:
    BossData() = default;
    explicit BossData(const std::string& id);
    std::string Id() const override { return enemyBase->bo_ID; }
    const std::string& Name() const { return enemyBase->BO_name; }
    const std::string& UltSkillId() const { return enemyBase->final_skill; }
};

}  // namespace client
