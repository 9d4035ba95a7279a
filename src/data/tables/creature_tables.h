#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/buff_base.h"
#include "data/tables/rows/skill_base_active.h"
#include "engine/base/ordered_map.h"

// Tables of creatures, their skills and their fights.
namespace client {

/// One of the player's timed buffs.
struct BuffData {
    std::string buff_id;
    int secondsLeft = 0;  ///< when the server told of it
    int clientTime = 0;   ///< the device's Unix time at that moment
    const client::buff_base* buff_base = nullptr;
};

class SkillBaseActiveManager : public KeyedTable<&skill_base_active::skill_id> {
 public:
    using KeyedTable::KeyedTable;

    void Initialize() override;

    /// From a superior skill to the skill that it improves.
    std::unordered_map<std::string, std::string> SuperiorSkillDic;
};

class buff_base_dataMgr : public KeyedTable<&buff_base::buff_id> {
 public:
    using KeyedTable::KeyedTable;

    /// Stores what the server says of a buff, and tells that the buffs changed.
    void CBuff(const std::string& buffId, int secondsLeft);

    /// The player's current buffs, in the order in which they came.
    OrderedMap<std::string, BuffData> BuffDatas;
};

}  // namespace client
