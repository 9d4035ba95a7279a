#pragma once

#include "engine/ui/image.h"

namespace client {

using namespace engine;

/// An image with a rounded hole, through which pointers reach what lies beneath. The hole counts in fractions of the
/// image, from its lower left corner.
class MaskImage : public Image {
    DESCRIBE(MaskImage, Image, FIELDS(holeCenter, holeSize, cornerRadius))

 public:
    glm::vec2 holeCenter{0.5f, 0.5f}, holeSize{0.32f, 0.18f}, cornerRadius{0.032f, 0.018f};

    bool IsHit(glm::vec2 point) const override;
};

/// Keeps the hole that is seen and the one that is felt the same. Here it counts in the image's own units.
class RoundedHoleMaskController : public Component {
    DESCRIBE(RoundedHoleMaskController, Component, FIELDS(maskImage, holeCenter, holeSize, cornerRadius))

 public:
    void SetHole(glm::vec2 center, glm::vec2 size);
    void SetCornerRadius(float radius);

 private:
    void Enabled() override { UpdateMask(); }
    void Started() override { UpdateMask(); }
    void UpdateMask();

    std::shared_ptr<Material> maskMaterial;
    Ref<MaskImage> maskImage;
    glm::vec2 holeCenter{540, 960}, holeSize{400, 400};
    float cornerRadius = 40;
};

}  // namespace client
