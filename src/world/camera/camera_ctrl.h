#pragma once

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// The camera of a scene's intro: it watches a target from one of five eye points.
class CameraCtrl : public Component {
    DESCRIBE(CameraCtrl, Component, FIELDS(target, eye, rightEye, followEye, centerEye, topEye, endEye, speed))

 public:
    enum class CameraMode { right = 0, follow = 1, center = 2, top = 3, end = 4 };

    void SwithCamera(CameraMode mode);

 private:
    void LateUpdate() override;

    Ref<Transform> target, eye;  // eye is the one from which it watches now
    Ref<Transform> rightEye, followEye, centerEye, topEye, endEye;
    float speed = 0.5f;  // the part of the way that it makes in a second
};

}  // namespace client
