#pragma once

#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace client {

using namespace engine;

/// The camera slides along the yard of the farm as the player pulls at it. What he touches there opens.
class FarmCamera : public Component {
    DESCRIBE(FarmCamera, Component,
             FIELDS(cameraLeftSide, cameraRightSide, cameraMove, eventLayerMask, touchMaxDistance))

 private:
    void Update() override;
    /// True when the touch has opened something.
    bool TouchFacility();
    void Slide();

    Ref<Transform> cameraLeftSide, cameraRightSide;
    float cameraMove = 0.5f;  // where it stands between them
    LayerMask eventLayerMask;
    float touchMaxDistance = 500;

    float cameraAddMove = 0;   // to the left, in a frame
    float touchedAt = 0;       // where the pointer was in the last frame, in pixels
    double lastClickTime = 0;  // when it last looked for something to open
    bool isFarmCameraScenePressActive = false;
    bool isLockedTouched = false;  // in this press: the player has been told why it does not open
};

}  // namespace client
