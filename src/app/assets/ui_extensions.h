#pragma once

#include "engine/ui/image.h"

namespace client {

using namespace engine;

namespace UIExtensions {

/// Shows a picture whose address comes from a table, where "0" stands for none.
Task<bool> LoadSpriteAsync(const Ref<Image>& image, const std::string& key);

}  // namespace UIExtensions

}  // namespace client
