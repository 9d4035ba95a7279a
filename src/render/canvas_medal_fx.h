#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace engine {
class Camera;
class Image;
class SkeletonGraphic;
}  // namespace engine

namespace client {

using namespace engine;

/// A pet's aura on a screen. Particles stand only in the world: so this one plays far away from everything, and a
/// camera films it into a picture behind the pet, as long as that can be seen.
class CanvasPetMedalFxState : public Component {
    DESCRIBE(CanvasPetMedalFxState, Component)

 public:
    /// Takes over the aura. It goes with the object on which this is.
    static CanvasPetMedalFxState& Make(SkeletonGraphic& pet, SceneObject& aura);

    /// A point in the world of the pet's canvas.
    void SetVisualCenterHeight(glm::vec3 visualCentre);
    void SetVisible(bool visible);

 private:
    void Update() override;
    void Destroyed() override;

    Ref<SkeletonGraphic> pet;
    Ref<SceneObject> aura;
    Ref<Image> picture;
    Ref<Camera> camera;
    int slot = 0;
};

}  // namespace client
