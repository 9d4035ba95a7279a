#pragma once

#include <string>

namespace client {

/// The server says in which area of the world the player is; the client goes to its scene. After a login and while an
/// errand runs, the player stays in the hub until he asks for an area.
void SetArea(const std::string& area);

/// In the season's world, goes to the scene of the mode that is set now.
void TrySyncRainbowSeasonScene();

}  // namespace client
