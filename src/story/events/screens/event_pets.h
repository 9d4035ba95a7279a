#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/asset/sprite.h"
#include "engine/task/task.h"

namespace engine {
class GridLayout;
}

namespace client {

using namespace engine;

class BeastIcon;

// How pages of events show creatures that the player may get.

/// Tells all about a kind of pet.
void TellOfPetKind(const std::string& petId);
/// The same at a tap on the icon.
Task<> ShowPetKind(BeastIcon& icon, const std::string& petId);

/// What can be seen of creatures before they are found. Each picture bears the id of the kind that it stands for.
using Silhouettes = std::vector<std::shared_ptr<const Sprite>>;
/// Null, with a line in the log, when there is none of it.
std::shared_ptr<const Sprite> SilhouetteOf(const Silhouettes& silhouettes, const std::string& petId);

/// Makes the cells of a grid square, and so small that as many as that stand in one line; never larger than drawn.
void FitInOneLine(GridLayout& grid, size_t count);

}  // namespace client
