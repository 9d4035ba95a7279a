#pragma once

#include <glm/vec2.hpp>

#include "engine/base/rectangle.h"
#include "engine/base/ref.h"

namespace engine {
class Camera;
class RectTransform;
}  // namespace engine

namespace client {

using namespace engine;

/// Places things of the world inside the frame in which screens stand, 16 : 9 whatever the display. Rectangles and
/// points are fractions of what a camera shows; without a camera, of the display.
namespace FixedRatioViewportUtility {

/// The screen manager sets its frame here; until then a centred one is assumed.
void SetFixedRatio(const Ref<RectTransform>& frame);

Rectangle GetFixedRatioViewportRect(const Camera* camera);
Rectangle GetFallbackFixedRatioViewportRect(const Camera* camera);
/// Where the camera shows a point that is given in fractions of the frame.
glm::vec2 FixedRatioPointToCameraViewport(const Camera* camera, glm::vec2 fixedRatioPoint);
/// Of the part of the world that shows inside the frame: width through height.
float GetEffectiveAspect(const Camera* camera, float fallbackAspect);

}  // namespace FixedRatioViewportUtility

namespace CameraTool {

inline float GetCameraZoomSpeed(float range) {
    return (range + range) * 0.04f;
}

}  // namespace CameraTool

}  // namespace client
