#pragma once

#include <string>

namespace client {

// What opens once the main story has come far enough. Its steps go by their ids, "PL10008".

/// The step whose number a table names.
std::string StoryStep(int number);
/// Whether that step is behind the player.
bool IsStoryBeyond(const std::string& step);
/// The same. Tells him which step comes first when it is not.
bool CheckStoryBeyond(const std::string& step);

/// Whether the shops are open to the player. Tells him when they are not.
bool CheckShopUnlocked();
/// Whether he may let creatures go. Tells him when he may not.
bool CheckReleaseUnlocked();

}  // namespace client
