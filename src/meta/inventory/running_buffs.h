#pragma once

#include <vector>

#include "data/state/buff_data.h"

namespace client {

/// What strengthens the player now, without what has ended.
std::vector<BuffData> RunningBuffs();

}  // namespace client
