#pragma once

namespace engine {

/// For the frame loop: destroys everything for which Destroy was called in this frame.
void DestroyDoomed();
/// Frees the memory of what is destroyed and whose own code no longer runs.
void FreeDestroyed();

}  // namespace engine
