#pragma once

#include <string>

#include "engine/task/cancellation.h"
#include "engine/task/task.h"

namespace client {

/// Shows a page that explains something, by its address. Pages come one after the other: each waits until the one
/// before is closed. False when it could not be shown.
engine::Task<bool> ShowHelpPage(std::string address, engine::CancelToken token = {});

}  // namespace client
