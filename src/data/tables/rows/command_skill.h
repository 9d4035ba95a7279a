#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A skill of the player, who commands the fight. Text ids: `skill_name`, `command_des`.
struct command_skill {
    std::string skill_id, skill_name, unlock_stage, unlock_stage_des;
    int command_cost = 0;
    std::string command_des, trigger;
    int probability = 0, target = 0;
    std::string skill_icon, command_effect;

    RECORD(command_skill, skill_id, skill_name, unlock_stage, unlock_stage_des, command_cost, command_des, trigger,
           probability, target, skill_icon, command_effect)
};

}  // namespace client
