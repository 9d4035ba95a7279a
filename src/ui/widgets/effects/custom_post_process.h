#pragma once

#include "engine/base/color.h"
#include "engine/render/render_pass.h"
#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// A colour over the whole picture of the world.
struct CustomEffectComponent {
    float intensity = 0;
    Color overlayColor{0, 1, 1};
    RECORD(CustomEffectComponent, intensity, overlayColor)

    bool IsActive() const { return intensity > 0; }
};

/// Hands the effect's values to the material that paints it. It draws nothing by itself.
class CustomPostProcessRenderer : public RenderFeature {
 public:
    CustomPostProcessRenderer(std::shared_ptr<Material> customEffect, const CustomEffectComponent& effect)
        : effect(effect), material(std::move(customEffect)) {}
    void AddPasses(const View& view, const std::shared_ptr<const Texture>& picture,
                   std::vector<RenderPass>& passes) override;

 private:
    CustomEffectComponent effect;
    std::shared_ptr<Material> material;
};

/// Has it in the renderer for as long as it lives.
class CustomPostProcessingMaterials : public Component {
    DESCRIBE(CustomPostProcessingMaterials, Component, FIELDS(customEffect, effect))

 private:
    void Created() override;
    void Destroyed() override;

    std::shared_ptr<const Material> customEffect;
    CustomEffectComponent effect;
    std::shared_ptr<CustomPostProcessRenderer> renderer;
};

}  // namespace client
