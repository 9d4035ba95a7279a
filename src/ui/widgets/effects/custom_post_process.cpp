/*
 * Copies the strength and colour of an effect into its material whenever passes are asked for, and
 * adds no pass of its own. The component builds this feature when created and takes the same one
 * out when destroyed.
 */
#include "ui/widgets/effects/custom_post_process.h"

#include "engine/render/material.h"
#include "engine/render/renderer.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(CustomPostProcessingMaterials)

void CustomPostProcessRenderer::AddPasses(const View&, const std::shared_ptr<const Texture>&,
                                          std::vector<RenderPass>&) {
    if (!effect.IsActive() || !material) return;
    material->SetFloat("_Intensity", effect.intensity);
    material->SetColor("_OverlayColor", effect.overlayColor);
}

void CustomPostProcessingMaterials::Created() {
    // The material is copied so that values set on it stay out of the shared one. The renderer
    // holds a copy of `effect` too, so later changes to the component's field do not reach it.
    renderer = std::make_shared<CustomPostProcessRenderer>(std::make_shared<Material>(*customEffect), effect);
    Renderer::AddFeature(renderer);
}

void CustomPostProcessingMaterials::Destroyed() {
    Renderer::RemoveFeature(renderer);
}

}  // namespace client
