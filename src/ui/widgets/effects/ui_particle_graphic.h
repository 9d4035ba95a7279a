#pragma once

#include "engine/ui/graphic.h"

namespace engine {
class Camera;
class ParticleSystem;
class Texture;
}  // namespace engine

namespace client {

using namespace engine;

/// Draws particles among the elements of a screen, so that they are sorted and clipped like those. One graphic shows
/// the particles, its child the trails, and one above several effects only holds them together.
class UIParticleGraphic : public Graphic {
    DESCRIBE(UIParticleGraphic, Graphic,
             FIELDS(OPTIONAL(sourceParticleSystem), OPTIONAL(particleTexture), OPTIONAL(bakeCamera), collectionOnly,
                    trailOnly, OPTIONAL(trailOwner), OPTIONAL(trailOutput), OPTIONAL(collectedGraphics)))

 public:
    ParticleSystem* SourceParticleSystem() const { return sourceParticleSystem.Get(); }
    const std::vector<Ref<UIParticleGraphic>>& CollectedGraphics() const { return collectedGraphics; }

    /// Never in the way of a pointer.
    bool IsHit(glm::vec2) const override { return false; }
    void Draw(DrawList& list) override;

 private:
    void Enabled() override { lastConfigurationError.clear(); }
    void LateUpdate() override;
    /// What is wrong with its references; empty when nothing is.
    std::string ConfigurationError() const;

    Ref<ParticleSystem> sourceParticleSystem;
    std::shared_ptr<const Texture> particleTexture;  // in place of the particles' own sprite
    Ref<Camera> bakeCamera;                          // that the particles face
    bool collectionOnly = false, trailOnly = false;
    Ref<UIParticleGraphic> trailOwner, trailOutput;
    std::vector<Ref<UIParticleGraphic>> collectedGraphics;

    std::string lastConfigurationError;  // each is told once
    bool wasAlive = false;
};

}  // namespace client
