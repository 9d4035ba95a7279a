/*
 * Keeps the hole that the shader paints and the hole that pointers pass through in step. Every
 * change of the controller's hole goes through UpdateMask, which turns its units into fractions of
 * the image and hands these to both the image and the material. IsHit then needs only the image's
 * own fields.
 */
#include "ui/widgets/effects/mask_image.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/render/material.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(MaskImage)
REGISTER(RoundedHoleMaskController)

bool MaskImage::IsHit(glm::vec2 point) const {
    const auto bounds = Rect().Bounds();
    glm::vec2 place{0, 0};
    for (int axis = 0; axis < 2; ++axis)
        if (bounds.Size()[axis] > 0)
            place[axis] = std::clamp((point[axis] - bounds.LowerLeft()[axis]) / bounds.Size()[axis], 0.0f, 1.0f);
    const auto fromCenter = glm::abs(place - holeCenter), toEdge = holeSize * 0.5f;
    if (fromCenter.x > toEdge.x || fromCenter.y > toEdge.y) return true;
    // Beyond both straight edges the corner's ellipse decides. By default its centre lies (0.128,
    // 0.072) from the hole's centre, so a point at (0.155, 0.085) gives a length of about 1.11 and
    // hits the image. With a radius of 0 inCorner is not above 0 here, so nothing is divided by 0.
    const auto inCorner = fromCenter - (toEdge - cornerRadius);
    return inCorner.x > 0 && inCorner.y > 0 && glm::length(inCorner / cornerRadius) >= 1;
}

void RoundedHoleMaskController::SetHole(glm::vec2 center, glm::vec2 size) {
    holeCenter = center;
    holeSize = size;
    UpdateMask();
}

void RoundedHoleMaskController::SetCornerRadius(float radius) {
    cornerRadius = std::max(0.0f, radius);
    UpdateMask();
}

void RoundedHoleMaskController::UpdateMask() {
    if (!maskImage) return;
    const auto size = maskImage->Rect().Size();
    // Without a size there is nothing to divide by; the former fractions stay until the next call.
    if (size.x <= 0 || size.y <= 0) return;
    maskImage->holeCenter = holeCenter / size;
    maskImage->holeSize = holeSize / size;
    // One radius becomes two fractions, so that corners stay round on an image that is not square:
    // 40 on 1080 by 1920 gives about (0.037, 0.021).
    maskImage->cornerRadius = glm::vec2(cornerRadius) / size;

    if (!maskMaterial) maskMaterial = Material::Make("Custom/UI/RoundedHole");
    maskMaterial->SetVector("_HoleCenter", {maskImage->holeCenter, 0, 0});
    maskMaterial->SetVector("_HoleSize", {maskImage->holeSize, 0, 0});
    maskMaterial->SetVector("_CornerRadius", {maskImage->cornerRadius, 0, 0});
    maskImage->SetMaterial(maskMaterial);
}

}  // namespace client
