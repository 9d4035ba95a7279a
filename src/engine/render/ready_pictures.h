#pragma once

#include <memory>
#include <vector>

#include "engine/task/task.h"

namespace engine {

class Texture;

/// Until these can be drawn without holding up a frame: large pictures are decoded beside the game. At once where
/// nothing is drawn.
Task<> UntilReadyToDraw(std::vector<std::shared_ptr<const Texture>> pictures);

}  // namespace engine
