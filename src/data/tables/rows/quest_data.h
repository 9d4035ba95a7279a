#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A quest. `quest_target` lists several targets separated by commas. Text ids: `quest_name`, `quest_desc`.
struct quest_data {
    std::string quest_id;
    int unlock_type = 0;
    std::string unlock_arg;
    int ui_group = 0, quest_action = 0;
    std::string quest_target;
    int quest_require = 0;
    std::string quest_name, quest_reward;
    int quest_check = 0;
    std::string quest_navigation, quest_desc, quest_remark;

    RECORD(quest_data, quest_id, unlock_type, unlock_arg, ui_group, quest_action, quest_target, quest_require,
           quest_name, quest_reward, quest_check, quest_navigation, quest_desc, quest_remark)
};

}  // namespace client
