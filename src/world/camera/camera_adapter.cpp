/*
 * Turns a wanted view width into the vertical view size that a camera takes, again whenever the
 * resolution changes, or each frame with refreshAlways.
 */
#include "world/camera/camera_adapter.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(CameraAdapter)

void CameraAdapter::Started() {
    if (!cam) cam = Get<engine::Camera>();
    RefreshViewSize();
}

void CameraAdapter::LateUpdate() {
    if (refreshAlways || lateResolution != Screen::Now().size) RefreshViewSize();
}

void CameraAdapter::RefreshViewSize() {
    lateResolution = Screen::Now().size;
    if (sizeUnitSettings.empty()) return;
    const auto width = float(lateResolution.x), height = float(lateResolution.y);
    const auto fits = [width](const SizeUnitSetting& one) {
        return one.widthRange.x <= width && width <= one.widthRange.y;
    };
    // Both ends of a range count, so where two ranges touch, the earlier one wins.
    const auto setting = std::ranges::find_if(sizeUnitSettings, fits);
    if (setting != sizeUnitSettings.end()) sizeInUnits = setting->sizeUnit;

    const bool isFlat = projectionType == ProjectionType::Orthographic;
    // At 1000 by 2000 pixels, 20 units of width give 20 / 1000 * 2000 / 2 = 20 units of half
    // height, and 90 degrees of width give 2 * atan(1 * 2), about 127 degrees.
    viewSize = isFlat ? sizeInUnits / width * height / 2
                      : glm::degrees(2 * std::atan(std::tan(glm::radians(sizeInUnits) / 2) * height / width));
    if (cameraType == CameraType::Camera && cam) (isFlat ? cam->size : cam->fieldOfView) = viewSize;
}

}  // namespace client
