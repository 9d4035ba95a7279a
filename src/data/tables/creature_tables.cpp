/*
 * Indexes skills by the skill_event_1 that leads to them; a later duplicate replaces an earlier
 * one.
 */
#include "data/tables/creature_tables.h"

namespace client {

void SkillBaseActiveManager::Initialize() {
    for (const auto* row : Rows())
        if (!row->skill_event_1.empty() && row->skill_event_1 != "0")
            SuperiorSkillDic[row->skill_event_1] = row->skill_id;
}

}  // namespace client
