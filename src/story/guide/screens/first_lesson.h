#pragma once

#include "engine/task/task.h"

namespace client {

/// The first lesson: tries out all that the tutorial's mask can do, on things of the open scene that it knows by their
/// names. Nobody learns from it, and the server hears nothing of it.
engine::Task<> TryOutTutorialMask();

}  // namespace client
