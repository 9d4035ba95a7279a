#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/base/rectangle.h"

namespace engine {
class SkeletonView;
}

namespace client {

/// What is really drawn of a skeleton, wherever its bones are. All places are in the space of what shows it.
namespace SpineVisualCenterSampler {

struct VisualLayout {
    glm::vec2 centre;          ///< of the mass of the first frame of an animation
    engine::Rectangle bounds;  ///< around all that shows during the animation
};

/// The skeleton itself stays as it is. Raises std::runtime_error, whose text tells why, when there is nothing to see.
VisualLayout TryCalculateIdleVisualLayout(const engine::SkeletonView& view, const std::string& idleAnimationName);

/// Whether that reads the pixels of the skeleton's pictures. It does so once for all that look alike.
bool NeedsPixels(const engine::SkeletonView& view, const std::string& idleAnimationName);

/// Whether a pixel shows at that point now, or within an ellipse around it that these two half-axes span.
bool TryHitCurrentPosePixel(const engine::SkeletonView& view, glm::vec2 point, glm::vec2 right = {0, 0},
                            glm::vec2 up = {0, 0});

}  // namespace SpineVisualCenterSampler

}  // namespace client
