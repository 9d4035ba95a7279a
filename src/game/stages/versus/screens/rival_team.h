#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/ref.h"

namespace client {

using namespace engine;

class BeastIcon;

/// Shows somebody's team, as lists of rivals and fights tell of it: guid, kind and power of the pet in each slot. A tap
/// passes on the guid; without a function nothing can be tapped.
void ShowRivalTeam(const std::vector<Ref<BeastIcon>>& slots, const std::string& team,
                   const std::function<void(const std::string& petGuid)>& tapped = {});

/// How long a contest still runs: whole days, or hours, minutes and seconds.
std::string PeriodText(int64_t seconds);

}  // namespace client
