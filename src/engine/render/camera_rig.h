#pragma once

#include "engine/render/viewpoint.h"
#include "engine/scene/component.h"

namespace engine {

class Shape2D;

/// A camera rig for flat maps: a virtual camera says where the real one on the same tree stands. It follows an object,
/// CameraFraming says where in the picture that object is kept, CameraConfiner keeps the picture within bounds.
class VirtualCamera : public Component {
    DESCRIBE(VirtualCamera, Component, FIELDS(size, OPTIONAL(follow), priority))

 public:
    float size = 5;  ///< half the height of the picture, in the world's units
    Ref<Transform> follow;
    int priority = 0;  ///< of several live ones, the highest counts

    float Aspect() const;

    /// Where the last frame's following, damping and bounds have led.
    struct Result {
        glm::vec3 position{0, 0, 0};
        glm::quat rotation{1, 0, 0, 0};
        float size = 5, aspect = 16 / 9.f;
    };
    const Result& Now() const { return result; }
    /// Goes there at once and follows on from there.
    void ForcePosition(glm::vec3 position, glm::quat rotation);

 private:
    void LateUpdate() override;

    Result result;
};

/// Without damping the camera stands at follower − (screen − 0.5) · 2 · size, x times the aspect.
class CameraFraming : public Component {
    DESCRIBE(CameraFraming, Component, FIELDS(screenX, screenY, dampingX, dampingY, dampingZ))

 public:
    float screenX = 0.5f, screenY = 0.5f;            ///< 0 left or bottom, 1 right or top
    float dampingX = 1, dampingY = 1, dampingZ = 1;  ///< seconds until the camera has nearly caught up
};

/// Keeps the camera, or all that it shows, within a shape.
class CameraConfiner : public Component {
    DESCRIBE(CameraConfiner, Component, FIELDS(confinesEdges))

 public:
    Ref<Shape2D> bounds;
    bool confinesEdges = true;
};

/// What a camera that follows a group keeps in its picture.
class CameraTargetGroup : public Component {
    DESCRIBE(CameraTargetGroup, Component)

 public:
    void Add(Transform& target, float weight = 1, float radius = 0);
    void Remove(Transform& target);
    void Clear();

 private:
    struct Member {
        Ref<Transform> target;
        float weight, radius;
    };
    std::vector<Member> members;
};

}  // namespace engine
