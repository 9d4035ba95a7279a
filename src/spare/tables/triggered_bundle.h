#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// An offer that something sets off. No table of it is loaded.
struct triggered_bundle {
    int trigger_condition = 0, probability = 0, cooldown = 0, duration = 0;
    std::string bundle_contens_01, bundle_contens_02, bundle_contens_03;

    RECORD(triggered_bundle, trigger_condition, probability, cooldown, duration, bundle_contens_01, bundle_contens_02,
           bundle_contens_03)
};

}  // namespace client
