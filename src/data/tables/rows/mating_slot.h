#pragma once

#include "engine/base/describe.h"

namespace client {

/// What opening a place for breeding costs.
struct mating_slot {
    int mat_number = 0, mat_unlock_mobi = 0, mat_unlock_ticket = 0;

    RECORD(mating_slot, mat_number, mat_unlock_mobi, mat_unlock_ticket)
};

}  // namespace client
