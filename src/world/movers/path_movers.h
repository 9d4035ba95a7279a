#pragma once

#include <deque>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/base/curve.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
}

namespace client {

using namespace engine;

class CameraCtrl;
class PlayAni;

/// Moves its object along points, after a target, or to and fro on an axis.
class MoveObj : public Component {
    DESCRIBE(MoveObj, Component,
             FIELDS(moveType, OPTIONAL(target), OPTIONAL(pathNode), range, speed, animationCurve, useRot, useLoopMove))

 public:
    enum class MoveType { none = 0, path = 1, moveX = 2, moveY = 3, moveZ = 4, target = 5 };

 private:
    void Started() override;
    void Update() override;
    void GoAlongPath();
    void GoTo(glm::vec3 goal, float rise);
    void Swing(glm::vec3 axis);

    MoveType moveType = MoveType::path;
    Ref<Transform> target;
    std::vector<Ref<Transform>> pathNode;  // the last one closes the circle
    glm::vec2 range{1, 2};                 // the part of the curve that is gone through to and fro
    float speed = 2;                       // in units a second; it also turns so many degrees a frame
    FloatCurve animationCurve;             // how far from where it began
    bool useRot = true, useLoopMove = true;

    size_t step = 0;
    float morph = 0;
    glm::vec3 intPos{0, 0, 0};
};
ENUM_NAMES(MoveObj::MoveType, none, path, moveX, moveY, moveZ, target)

/// Runs along points, some units in every frame. The first and the last are one place.
class PathMove : public Component {
    DESCRIBE(PathMove, Component, FIELDS(OPTIONAL(cameraCtrl), OPTIONAL(playAni), paths, moveSpeed, rotSpeed, isLoop))

 private:
    void Started() override;
    void LateUpdate() override;

    Ref<CameraCtrl> cameraCtrl;  // shows the finish
    Ref<PlayAni> playAni;        // who runs
    std::vector<Ref<Transform>> paths;
    float moveSpeed = 2, rotSpeed = 1;
    bool isLoop = true;
    size_t step = 0;
};

/// Remembers where it was, and may go where another one has been.
class PathTarget : public Component {
    DESCRIBE(PathTarget, Component, FIELDS(OPTIONAL(prePathTarget), usePrePos, prePosIndex, maxCount, rotSpeed))

 public:
    /// The oldest place is 0; beyond the newest it is where it stands.
    glm::vec3 GetPos(int index) const;

 private:
    void Update() override;

    Ref<PathTarget> prePathTarget;
    bool usePrePos = false;
    int prePosIndex = 20, maxCount = 50;
    float rotSpeed = 2;
    std::deque<glm::vec3> pos;
    float delayTime = 0.1f;
};

/// Walks somebody slowly from point to point.
class MoveToward : public Component {
    DESCRIBE(MoveToward, Component, FIELDS(OPTIONAL(animator), body, path, speed, aniSpeed))

 private:
    void Started() override;
    void Update() override;

    Ref<Animator> animator;
    Ref<Transform> body;
    std::vector<Ref<Transform>> path;
    float speed = 0.01f, aniSpeed = 1;  // in units a frame
    size_t step = 0;
};

}  // namespace client
