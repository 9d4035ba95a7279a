#pragma once

#include <memory>
#include <string_view>

#include "engine/base/color.h"

namespace engine {
class Material;
}

namespace client {

using namespace engine;

/// The asset with the looks that all screens share.
struct ColorManager {
    std::shared_ptr<const Material> GrayScaleMaterial;  ///< for images that are greyed out
};

namespace ColorTool {

/// Transparent black for a text that is no colour.
Color HexToRGB(std::string_view hexColor);
/// Loaded at its first use, which holds up the program. Empty as long as it cannot be loaded.
const client::ColorManager& ColorManager();

}  // namespace ColorTool

}  // namespace client
