#pragma once

#include <functional>

#include "core/ui_type.h"
#include "engine/base/arg.h"
#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// Shows a screen that the player cannot do without. One that took too long, on a slow device or on one that was put
/// away meanwhile, is built anew as long as it is wanted. False when it cannot be built at all.
Task<bool> ShowAtLast(UIType type, Arg argument, std::function<bool()> isWanted, CancelToken token = {});

}  // namespace client
