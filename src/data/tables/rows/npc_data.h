#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A character of the game. `npc_position` lists coordinates separated by commas. Text ids: `npc_name`, `npc_title`.
struct npc_data {
    std::string npc_id, npc_name, area_id, npc_position, player_position;
    int npc_server = 0;
    std::string npc_title;
    int npc_type = 0;
    std::string npc_icon_id, npc_model_id, npc_dialogs, npc_string;
    int npc_trigger = 0, scale = 0;
    std::string interact, mat_weather;

    RECORD(npc_data, npc_id, npc_name, area_id, npc_position, player_position, npc_server, npc_title, npc_type,
           npc_icon_id, npc_model_id, npc_dialogs, npc_string, npc_trigger, scale, interact, mat_weather)
};

}  // namespace client
