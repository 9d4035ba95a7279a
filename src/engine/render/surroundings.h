#pragma once

#include <memory>

#include "engine/base/color.h"

namespace engine {

class Material;

/// What the whole world has in common: sky, light from all sides and fog.
struct Surroundings {
    std::shared_ptr<const Material> sky;
    Color ambientLight{0.5f, 0.5f, 0.5f};
    bool hasFog = false;
    Color fogColor{0.5f, 0.5f, 0.5f};
    float fogStart = 20, fogEnd = 100;  ///< distances from the camera, clear before the first, hidden behind the second

    static Surroundings& Now();
};

}  // namespace engine
