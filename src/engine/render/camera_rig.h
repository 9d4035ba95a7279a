#pragma once

#include "engine/render/viewpoint.h"
#include "engine/scene/component.h"

namespace engine {

class Camera;
class Shape;

/// A camera rig for flat places: while a virtual camera is live, it leads the real one on its object or above. It keeps
/// an object, or a CameraTargetGroup, in the picture; CameraFraming says where there, CameraConfiner within which
/// bounds.
class VirtualCamera : public Component {
    DESCRIBE(VirtualCamera, Component, FIELDS(size, OPTIONAL(follow)))

 public:
    static constexpr int lateOrder = 100;  ///< after whatever moves what it follows

    float size = 5;  ///< half the height of the picture, in the world's units
    Ref<Transform> follow;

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
    void Enabled() override;
    void Disabled() override;
    void LateUpdate() override;

    Ref<Camera> camera;
    float sizeBefore = 5;  // of the real camera
    bool isFresh = true;   // it is where it should be at once
    Result result;
};

/// Without damping the camera stands at follower − (screen − 0.5) · 2 · size, x times the aspect.
class CameraFraming : public Component {
    DESCRIBE(CameraFraming, Component, FIELDS(screenX, screenY, dampingX, dampingY, dampingZ))

 public:
    float screenX = 0.5f, screenY = 0.5f;  ///< 0 left or bottom, 1 right or top
    /// Seconds until the camera has nearly caught up; Z is for the size that a group asks for.
    float dampingX = 1, dampingY = 1, dampingZ = 1;
};

/// Keeps the camera, or all that it shows, within a shape.
class CameraConfiner : public Component {
    DESCRIBE(CameraConfiner, Component, FIELDS(OPTIONAL(bounds), confinesEdges))

 public:
    Ref<Shape> bounds;
    bool confinesEdges = true;

    /// The nearest such place; in the middle where the picture is larger than the bounds.
    glm::vec3 Confined(const VirtualCamera::Result& camera) const;
};

/// Several things that a virtual camera keeps in its picture together. It goes no farther away than its own size.
class CameraTargetGroup : public Component {
    DESCRIBE(CameraTargetGroup, Component, FIELDS(leastSize))

 public:
    float leastSize = 1;  ///< of the picture, however close they are

    void Add(Transform& target, float radius = 0);
    void Remove(const Transform& target);
    void Clear() { members.clear(); }

    /// Nothing while none of them is there.
    struct Frame {
        glm::vec3 middle;
        float size;
    };
    std::optional<Frame> Around(float aspect) const;

 private:
    struct Member {
        Ref<Transform> target;
        float radius;
    };
    std::vector<Member> members;
};

}  // namespace engine
