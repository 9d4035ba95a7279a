#pragma once

#include "engine/base/color.h"
#include "engine/scene/component.h"

namespace engine {

class Material;
class Texture;

/// Gives its scene the sky, the light from all sides and the fog, for as long as it is live. What changes by the hour
/// is changed in Surroundings.
class SceneAir : public Component {
    DESCRIBE(SceneAir, Component,
             FIELDS(OPTIONAL(sky), OPTIONAL(skyMaterial), ambientLight, fogColor, fogStart, fogEnd))

 private:
    void Enabled() override;
    void Disabled() override;
    void Apply() const;

    std::shared_ptr<const Texture> sky;  // the whole way round; or else a material
    std::shared_ptr<const Material> skyMaterial;
    Color ambientLight{0.5f, 0.5f, 0.5f}, fogColor{0.5f, 0.5f, 0.5f};
    float fogStart = 0, fogEnd = 0;  // without a distance between them there is none
};

}  // namespace engine
