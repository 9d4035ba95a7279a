#pragma once

#include <functional>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

/// Tells that a request has begun, and that it is over, as long as its owner is there: its buttons are grey meanwhile.
///
///     Follow(request.Send({…}), this, [this] { RefreshButtons(); }).Forget();
engine::Task<> Follow(engine::Task<bool> request, engine::CancelToken owner, std::function<void()> changed);

}  // namespace client
