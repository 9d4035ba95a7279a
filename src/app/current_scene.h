#pragma once

#include "app/config.h"
#include "core/common_services.h"

namespace client {

/// Whether the player is in the hub, or on his way there.
inline bool IsInHub() {
    return CommonServices::curSceneName() == Config::SceneName::Main;
}

}  // namespace client
