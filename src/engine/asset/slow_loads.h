#pragma once

namespace engine {

/// From now on all that loads takes sixty steps a second, as on a slow phone, by the game's clock.
void HandOverSlowly();

}  // namespace engine
