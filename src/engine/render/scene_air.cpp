/*
 * Keeps a stack of the enabled airs and writes the newest one's settings into the shared
 * Surroundings. When that one goes, the one enabled before it is applied again; one that goes from
 * beneath changes nothing on show.
 */
#include "engine/render/scene_air.h"

#include "engine/asset/texture.h"
#include "engine/base/process_state.h"
#include "engine/render/material.h"
#include "engine/render/surroundings.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(SceneAir)

namespace {

ProcessState<std::vector<const SceneAir*>> airs;  // the newest counts

}  // namespace

void SceneAir::Enabled() {
    airs->push_back(this);
    Apply();
}

void SceneAir::Disabled() {
    // Asked before the erase, which would hide who was last.
    const bool isShown = !airs->empty() && airs->back() == this;
    std::erase(*airs, this);
    if (!isShown) return;
    Surroundings::Now() = {};
    if (!airs->empty()) airs->back()->Apply();
}

void SceneAir::Apply() const {
    auto look = skyMaterial;
    // A texture wins over the material.
    if (sky) {
        const auto panorama = Material::Make("Skybox/Panorama");
        panorama->SetTexture("_MainTex", sky);
        look = panorama;
    }
    Surroundings::Now() = {.sky = look,
                           .ambientLight = ambientLight,
                           .hasFog = fogEnd > fogStart,
                           .fogColor = fogColor,
                           .fogStart = fogStart,
                           .fogEnd = fogEnd};
}

}  // namespace engine
