#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/ability_born.h"
#include "data/tables/rows/ability_nur.h"
#include "data/tables/rows/battlefield_data.h"
#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/boss_base.h"
#include "data/tables/rows/buff_base.h"
#include "data/tables/rows/command_skill.h"
#include "data/tables/rows/effect_info.h"
#include "data/tables/rows/equip_upgrade.h"
#include "data/tables/rows/melee_buff.h"
#include "data/tables/rows/melee_preference_info.h"
#include "data/tables/rows/mob_base.h"
#include "data/tables/rows/nur_lv_data.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/pet_intimacy.h"
#include "data/tables/rows/pet_skill_pool.h"
#include "data/tables/rows/pet_tag.h"
#include "data/tables/rows/pet_upgrade.h"
#include "data/tables/rows/skill_active_info.h"
#include "data/tables/rows/skill_base_active.h"
#include "data/tables/rows/user_model_data.h"

// Tables of creatures, their skills and their fights.
namespace client {

/// One of the player's timed buffs.
struct BuffData {
    std::string buff_id;
    int secondsLeft = 0;  ///< when the server told of it
    int clientTime = 0;   ///< the device's Unix time at that moment
    const client::buff_base* buff_base = nullptr;
};

class BeastBaseManager : public KeyedTable<&beast_base::bt_ID> {
 public:
    using KeyedTable::KeyedTable;
};

class PetBaseManager : public KeyedTable<&pet_base::pt_ID> {
 public:
    using KeyedTable::KeyedTable;
};

class MobBaseManager : public KeyedTable<&mob_base::mo_ID> {
 public:
    using KeyedTable::KeyedTable;
};

class BossBaseManager : public KeyedTable<&boss_base::bo_ID> {
 public:
    using KeyedTable::KeyedTable;
};

class PetUpgradeManager : public LeveledTable<&pet_upgrade::id, &pet_upgrade::target_star> {
 public:
    using LeveledTable::LeveledTable;
};

class PetIntimacyManager : public KeyedTable<&pet_intimacy::level> {
 public:
    using KeyedTable::KeyedTable;
};

class UserModelDataManager : public KeyedTable<&user_model_data::id> {
 public:
    using KeyedTable::KeyedTable;
};

class BattlefieldDataManager
    : public LeveledTable<&battlefield_data::battle_ground_id, &battlefield_data::battle_wave> {
 public:
    using LeveledTable::LeveledTable;

    const battlefield_data* GetBattlefieldData(const std::string& battlegroundID, int wave) const;
};

class SkillBaseActiveManager : public KeyedTable<&skill_base_active::skill_id> {
 public:
    using KeyedTable::KeyedTable;

    void Initialize() override;

    /// From a superior skill to the skill that it improves.
    std::unordered_map<std::string, std::string> SuperiorSkillDic;
};

class SkillActiveInfoManager : public KeyedTable<&skill_active_info::skill_id> {
 public:
    using KeyedTable::KeyedTable;
};

class PetSkillPoolManager : public KeyedTable<&pet_skill_pool::skillpool_id> {
 public:
    using KeyedTable::KeyedTable;
};

class EffectInfoManager : public KeyedTable<&effect_info::effect_id> {
 public:
    using KeyedTable::KeyedTable;
};

class CommandSkillManager : public KeyedTable<&command_skill::skill_id> {
 public:
    using KeyedTable::KeyedTable;
};

class AbilityBornManager : public LeveledTable<&ability_born::bornAbility_id, &ability_born::bornAbility_level> {
 public:
    using LeveledTable::LeveledTable;
};

class AbilityNurManager : public KeyedTable<&ability_nur::na_id> {
 public:
    using KeyedTable::KeyedTable;
};

class NurLvDataManager : public KeyedTable<&nur_lv_data::effect_id> {
 public:
    using KeyedTable::KeyedTable;
};

class EquipUpgradeManager : public LeveledTable<&equip_upgrade::upgrade_group, &equip_upgrade::upgrade_level> {
 public:
    using LeveledTable::LeveledTable;
};

class pet_tag_dataMgr : public KeyedTable<&pet_tag::number> {
 public:
    using KeyedTable::KeyedTable;
};

class buff_base_dataMgr : public KeyedTable<&buff_base::buff_id> {
 public:
    using KeyedTable::KeyedTable;

    /// Stores what the server says of a buff, and tells that the buffs changed.
    void CBuff(const std::string& buffId, int secondsLeft);

    /// The player's current buffs, in the order in which they came.
    OrderedMap<std::string, BuffData> BuffDatas;
};

class MeleePreferenceInfoManager : public KeyedTable<&melee_preference_info::ELM_NONE> {
 public:
    using KeyedTable::KeyedTable;
};

class MeleeBuffManager : public KeyedTable<&melee_buff::index> {
 public:
    using KeyedTable::KeyedTable;
};

}  // namespace client
