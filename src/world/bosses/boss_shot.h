#pragma once

#include "engine/task/task.h"
#include "engine/tween/tween.h"
#include "router/neighbours.h"

namespace client {

class CameraMove;
class SceneActor;

/// The scene's camera leaves the player for a boss, and comes back to him. It looks at a place of its own meanwhile,
/// which glides from the one to the other.
class BossShot : public std::enable_shared_from_this<BossShot> {
 public:
    /// The camera stays where it is.
    BossShot(CameraMove& camera, SceneActor& boss, const BossStageCameraConfig& config);

    /// It is still the scene in which it began.
    bool IsInScene() const;

    /// Until he stands at his place in the picture.
    Task<> GoToBoss();
    Task<> GoBack();
    /// The camera is the player's again, at once; whatever way it is on ends.
    void End();

 private:
    void Take();
    void LookAt(glm::vec3 place, float zoom);
    glm::vec3 FindPlace();
    Ref<Transform> Followed() const;

    Ref<CameraMove> camera;
    Ref<SceneActor> boss;
    BossStageCameraConfig config;

    struct View {
        Ref<Transform> target, eyeFar;
        glm::vec3 eyeFarOffset, cameraOffset;
        float zoom;
        bool isCinematic;
    } origin;
    Ref<Transform> lookedAt, eye;  // the camera's own while it is away
    Tween way;
};

}  // namespace client
