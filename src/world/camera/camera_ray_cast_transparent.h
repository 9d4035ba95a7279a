#pragma once

#include <utility>
#include <vector>

#include "engine/base/color.h"
#include "engine/base/ref.h"
#include "engine/render/material.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace client {

using namespace engine;

/// Lets the player see through a building that hides him, also where he was taken, and through any that stands before
/// the camera while he walks, until it is out of the way.
class CameraRayCastTransparent : public Component {
    DESCRIBE(CameraRayCastTransparent, Component, FIELDS(layerMask, color))

 private:
    void Update() override;
    void Disabled() override { ResetBuildColor(); }
    void SetBuildColor(const SceneObject& building);
    void ResetBuildColor();

    Ref<const SceneObject> seenThrough;
    LayerMask layerMask = MaskOf({"building"});
    Color color{1, 1, 1, 0.2f};
    std::vector<std::pair<std::shared_ptr<Material>, Material>> tinted;  // with what they were before
};

}  // namespace client
