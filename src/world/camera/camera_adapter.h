#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/describe.h"
#include "engine/scene/component.h"

namespace engine {
class Camera;
}

namespace client {

using namespace engine;

/// Lets a camera show the same width of the world on displays of all shapes.
class CameraAdapter : public Component {
    DESCRIBE(CameraAdapter, Component,
             FIELDS(refreshAlways, cameraType, OPTIONAL(cam), projectionType, sizeInUnits, sizeUnitSettings))

 public:
    enum class CameraType { Camera = 0, VirtualCamera = 1 };  ///< the latter is told by whoever leads it
    enum class ProjectionType { Perspective = 0, Orthographic = 1 };
    /// The width of the view on displays from and to so many pixels in width.
    struct SizeUnitSetting {
        glm::vec2 widthRange{0, 0};
        float sizeUnit = 0;
        RECORD(SizeUnitSetting, widthRange, sizeUnit)
    };

    void RefreshViewSize();
    /// From bottom to top: degrees, or half the height in units.
    float ViewSize() const { return viewSize; }

 private:
    void Started() override;
    void LateUpdate() override;

    bool refreshAlways = false;
    CameraType cameraType = CameraType::Camera;
    Ref<Camera> cam;  // else the one on the same object
    ProjectionType projectionType = ProjectionType::Perspective;
    float sizeInUnits = 0;  // degrees, or units; for all displays that have no setting
    std::vector<SizeUnitSetting> sizeUnitSettings;
    float viewSize = 0;
    glm::ivec2 lateResolution{0, 0};
};
ENUM_NAMES(CameraAdapter::CameraType, Camera, VirtualCamera)
ENUM_NAMES(CameraAdapter::ProjectionType, Perspective, Orthographic)

}  // namespace client
