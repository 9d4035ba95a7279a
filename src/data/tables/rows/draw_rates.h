#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// The odds of a draw, as they are shown to players.
struct draw_rates {
    int drop_id = 0;
    std::string item_id, item_chance;
    int item_amout = 0;

    RECORD(draw_rates, drop_id, item_id, item_chance, item_amout)
};

}  // namespace client
