/*
 * Gives flat figures the main camera's rotation and mirrors their skeletons to the left or right.
 */
#include "world/actors/flat_figure.h"

#include <cmath>

#include "engine/anim/skeleton.h"
#include "engine/render/camera.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"

namespace client {

void FlatFigure::FaceCamera(SpineMD& figure) {
    if (const auto* camera = Camera::Main()) figure.GetTransform().SetRotation(camera->GetTransform().Rotation());
}

void FlatFigure::Look(SpineMD& figure, Facing facing) {
    for (auto* skeleton : {figure.WorldSkeleton(), figure.placardMecanim.Get()}) {
        if (!skeleton || !skeleton->Pose()) continue;
        auto& scale = skeleton->Pose()->scale;
        // The old sign is dropped first, so asking for the same facing again does not flip the
        // figure back.
        scale.x = std::abs(scale.x) * float(facing);
    }
}

}  // namespace client
