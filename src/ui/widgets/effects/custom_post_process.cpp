#include "ui/widgets/effects/custom_post_process.h"

#include "engine/render/material.h"

namespace client {

void CustomPostProcessRenderer::AddPasses(const View&, const std::shared_ptr<const Texture>&,
                                          std::vector<RenderPass>&) {
    if (!effect.IsActive() || !material) return;
    material->SetFloat("_Intensity", effect.intensity);
    material->SetColor("_OverlayColor", effect.overlayColor);
}

}  // namespace client
