#pragma once

#include <boost/container/flat_map.hpp>
#include <unordered_map>

#include "data/tables/rows/command_skill.h"
#include "data/tables/rows/pet_skill_pool.h"
#include "data/tables/rows/skill_active_info.h"
#include "data/tables/rows/skill_base_active.h"
#include "data/tables/table_row.h"

namespace client {

/// Whom a skill is meant for.
enum class SkillTarget {
    None = 0,
    EnemyOne = 1,
    EnemyRandomOne = 2,
    EnemyGroup = 11,
    EnemyAll = 12,
    OurOtherOne = 21,
    OurOne = 22,
    Self = 23,
    OurOther = 31,
    OurGroup = 32,
    OurAll = 33,
    Other = 34,
    All = 35,
    Weather = 41,
    Terrain = 42,
    Commander = 43,
};

/// What a skill does and how it looks.
class SkillData {
 public:
    SkillData() = default;
    explicit SkillData(const std::string& id);

    const std::string& Id() const { return rules->skill_id; }
    int Rarity() const { return rules->skill_rank; }
    int Element() const { return rules->skill_property; }
    int Method() const { return rules->skill_tag; }
    int Type() const { return rules->skill_type; }
    SkillTarget Target() const { return SkillTarget(rules->atk_target); }
    /// 1 for one creature, 2 for a group, 3 for all.
    int Range() const;
    int Count() const { return rules->usage_counts; }
    int AttackCount() const { return rules->atk_num; }
    const std::string& SuperiorSkillId() const { return rules->skill_event_1; }
    std::vector<std::string> TreasureAbililties() const;

    /// Name and Description are text ids.
    const std::string& Name() const { return looks->skill_name; }
    const std::string& Description() const { return looks->skill_info; }
    std::vector<std::string> Tags() const;
    const std::string& UseEffect() const { return looks->sk_vfx_usage; }
    const std::string& HitEffect() const { return looks->sk_vfx_hit; }
    const std::string& FlyEffect() const { return looks->sk_vfx; }
    std::string UseSound() const { return std::to_string(looks->sk_audio_usage); }
    std::string HitSound() const { return std::to_string(looks->sk_audio_hit); }
    std::string FlySound() const { return std::to_string(looks->sk_audio_fly); }
    const std::string& Icon() const { return looks->skill_icon; }

    // Addresses of what shows and sounds.
    static constexpr const char* SwapIconKey = "SkillIcon/icon_sk_switch.png";
    static constexpr const char* RebirthEffectKey = "FightEffect/VFX_Rebirth.prefab";
    std::string IconKey() const { return "SkillIcon/" + Icon() + ".png"; }
    std::string ElementKey() const { return ImageKey("comn_skill_genus_0", Element()); }
    std::string MethodKey() const { return ImageKey("comn_skill_distance_0", Method()); }
    std::string TypeKey() const { return ImageKey("comn_skill_skilltype_0", Type()); }
    std::string RangeKey() const { return ImageKey("comn_skill_atkrange_0", Range()); }
    std::string UseEffectKey() const { return "FightEffect/" + UseEffect() + ".prefab"; }
    std::string HitEffectKey() const { return "FightEffect/" + HitEffect() + ".prefab"; }
    std::string FlyEffectKey() const { return "FightEffect/" + FlyEffect() + ".prefab"; }
    std::string UseSoundKey() const { return "Audio/" + UseSound(); }
    std::string HitSoundKey() const { return "Audio/" + HitSound(); }
    std::string FlySoundKey() const { return "Audio/" + FlySound(); }

 private:
    static std::string ImageKey(std::string_view name, int number);

    TableRow<skill_base_active> rules;
    TableRow<skill_active_info> looks;
};

/// A skill in a creature's slot.
struct Skill {
    Skill() = default;
    explicit Skill(const std::string& id) : data(id), remainingCount(data.Count()) {}

    SkillData data;
    int remainingCount = 0;
    bool isSelected = false;  ///< on a screen
};

/// A creature's skills by slot, from 1.
using SkillSlots = boost::container::flat_map<int, Skill>;

/// Whether the skill takes the place of a lesser one among them.
bool Supersedes(const std::string& skill, const SkillSlots& known);

/// A skill of the player, who commands in a fight.
class CommanderSkillData {
 public:
    CommanderSkillData() = default;
    explicit CommanderSkillData(const std::string& id);

    const std::string& Id() const { return row->skill_id; }
    /// Name and Description are text ids.
    const std::string& Name() const { return row->skill_name; }
    const std::string& Description() const { return row->command_des; }
    int Target() const { return row->target; }
    int Cost() const { return row->command_cost; }
    const std::string& SkinName() const { return row->command_effect; }
    std::string IconKey() const { return "SkillIcon/" + row->skill_icon + ".png"; }

 private:
    TableRow<command_skill> row;
};

struct CommanderSkill {
    explicit CommanderSkill(const std::string& id) : data(id) {}

    CommanderSkillData data;
    bool isSelected = false;
};

struct SkillPoolItemData {
    std::string skillId;
    int weight = 0;
    double finalChance = 0;  ///< in per cent
};

/// What pets may learn in their empty slots, and how probably.
class SkillPoolData {
 public:
    using List = std::vector<SkillPoolItemData>;

    /// Empty for an unknown pool.
    const List& GetSkillPoolItemDataList(const std::string& poolId);
    /// The chance of each to be among so many drawn, none twice.
    static void CalculateSkillPoolChance(List& list, int emptySlotCount);

 private:
    std::unordered_map<std::string, List> skillPoolDic;
};

}  // namespace client
