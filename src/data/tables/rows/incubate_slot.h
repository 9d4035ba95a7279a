#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What opening an egg box costs: two kinds of currency, each an item id with its amount.
struct Incubate_slot {
    int number = 0;
    std::string mobi;
    int unlock_mobi = 0;
    std::string hatch_coin;
    int unlock_hatch_coin = 0;

    RECORD(Incubate_slot, number, mobi, unlock_mobi, hatch_coin, unlock_hatch_coin)
};

}  // namespace client
