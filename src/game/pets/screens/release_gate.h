#pragma once

namespace client {

/// Whether the story has come so far that the player may let creatures go. Tells him when it has not.
bool CheckReleaseUnlocked();

}  // namespace client
