#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>

#include "engine/base/curve.h"
#include "engine/scene/component.h"

namespace engine {
class Camera;
}

// Small components that keep an element moving, frame by frame, by the values that its template gives them.
namespace client {

using namespace engine;

/// There and back between two places.
class PingPongObj : public Component {
    DESCRIBE(PingPongObj, Component, FIELDS(p1, p2, speed))

    void Update() override;

    Ref<Transform> p1, p2;
    float speed = 2, morph = 0;
};

/// There and back between two transforms: place, rotation and size, as their parents see them.
class PingPongRot : public Component {
    DESCRIBE(PingPongRot, Component, FIELDS(min, max, speed))

    void LateUpdate() override;

    Ref<Transform> min, max;
    float speed = 2, morph = 0;
};

class PingPongScale : public PingPongRot {
    DESCRIBE(PingPongScale, PingPongRot)
};

/// Stands between two transforms, where a control says.
class RectScale : public Component {
    DESCRIBE(RectScale, Component, FIELDS(minScale, maxScale), OPERATIONS(SetValue))

 public:
    /// From 0, the first one, to 1.
    void SetValue(float value);

 private:
    Ref<Transform> minScale, maxScale;
};

/// Turns around one of its axes.
class RotObj : public Component {
 public:
    enum class RotType { rotX = 0, rotY = 1, rotZ = 2 };

 private:
    DESCRIBE(RotObj, Component, FIELDS(rotType, speed, isWorldSpace, initRand, neg))

    void Started() override;
    void LateUpdate() override;

    RotType rotType = RotType::rotY;
    float speed = 0.2f;  // turns a second
    bool isWorldSpace = false;
    bool initRand = true;  // begins at any angle
    float neg = 1;         // -1 for the other way round

    glm::quat initRot{1, 0, 0, 0};
    glm::vec3 rot{0, 0, 0};
};
ENUM_NAMES(RotObj::RotType, rotX, rotY, rotZ)

/// Always faces the way the camera does.
class RotToCamera : public Component {
    DESCRIBE(RotToCamera, Component)

    void Update() override;
};

/// Breathes: grows and shrinks along a curve.
class ScaleObj : public Component {
    DESCRIBE(ScaleObj, Component, FIELDS(scaleRange, speed, animationCurve))

    void Started() override;
    void Update() override;

    glm::vec2 scaleRange{1, 1.2f};
    float speed = 1;
    FloatCurve animationCurve;

    glm::vec3 initScale{1, 1, 1};
    float morph = 0, curScale = 1;
};

/// Runs to the left at a speed of its own, and comes in again from the right.
class LoopText : public Component {
    DESCRIBE(LoopText, Component, FIELDS(minMaxX, minMaxSpeed))

    void Started() override;
    void Update() override;

    glm::vec2 minMaxX{-200, 200}, minMaxSpeed{50, 200};
    float speed = 100;
};

/// Leads the main camera after an eye, always looking at a target.
class LockAt : public Component {
    DESCRIBE(LockAt, Component, FIELDS(target, eye, speed, OPTIONAL(camera)))

    void Started() override;
    void LateUpdate() override;

    Ref<Transform> target, eye;
    float speed = 0.5f;
    Ref<Camera> camera;
};

}  // namespace client
