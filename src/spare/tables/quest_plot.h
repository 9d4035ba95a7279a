/*
 * Holds one story step as a plain record whose texts start empty and whose numbers start at 0.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A step of the story. Its table is not loaded.
struct quest_plot {
    std::string plot_id, plot_next_F, plot_next_M;
    int plot_type = 0;
    std::string plot_title, plot_desc, plot_desc_mobile, plot_hint;
    int quest_group = 0;
    // Text, unlike the numbers around it, so it has to be converted before any arithmetic.
    std::string quest_coefficient;
    int target_num = 0;
    std::string npc_msg_1, npc_msg_2, npc_msg_3, end_dialogue, undone_dialogue, reward_item;
    int reward_amount = 0, plot_quit = 0;

    // Names every member above, in the order of declaration.
    RECORD(quest_plot, plot_id, plot_next_F, plot_next_M, plot_type, plot_title, plot_desc, plot_desc_mobile, plot_hint,
           quest_group, quest_coefficient, target_num, npc_msg_1, npc_msg_2, npc_msg_3, end_dialogue, undone_dialogue,
           reward_item, reward_amount, plot_quit)
};

}  // namespace client
