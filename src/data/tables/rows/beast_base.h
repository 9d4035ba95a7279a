#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What pets, wild creatures and bosses of one kind have in common. `pet_tag` is the element, `pet_race` the strategy;
/// `pet_model` and `BT_icon` name assets, the voices sounds.
struct beast_base {
    std::string bt_ID, pet_model;
    int pet_tag = 0, pet_species = 0, pet_race = 0, base_hp = 0, base_patk = 0, base_pdef = 0, base_matk = 0,
        base_mdef = 0, base_spd = 0;
    std::string BT_icon, howl_voice_id, die_voice_id;
    int ai_tag = 0;

    RECORD(beast_base, bt_ID, pet_model, pet_tag, pet_species, pet_race, base_hp, base_patk, base_pdef, base_matk,
           base_mdef, base_spd, BT_icon, howl_voice_id, die_voice_id, ai_tag)
};

}  // namespace client
