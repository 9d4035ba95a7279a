#pragma once

#include "data/tables/data_manager.h"
#include "data/tables/rows/skill_base_active.h"

// Tables of creatures, their skills and their fights.
namespace client {

class SkillBaseActiveManager : public KeyedTable<&skill_base_active::skill_id> {
 public:
    using KeyedTable::KeyedTable;

    void Initialize() override;

    /// From a superior skill to the skill that it improves.
    std::unordered_map<std::string, std::string> SuperiorSkillDic;
};

}  // namespace client
