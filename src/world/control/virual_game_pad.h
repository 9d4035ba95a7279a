#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "core/singleton_base.h"

namespace client {

/// The stick that appears where a finger rests in a scene, and steers the player. It is a part of the plaza's screen.
class VirualGamePad : public SingletonBase<VirualGamePad> {
    DESCRIBE(VirualGamePad, SingletonBase<VirualGamePad>, FIELDS(sphereRoot, baseSphere, touchSphere))

 public:
    VirualGamePad() { dontDestroy = false; }

    /// Where it points, to the right and up, of length 1; zero while nobody holds it.
    glm::vec2 TouchDir() const { return touchDir; }

 private:
    void Update() override;
    void Disabled() override { Disappear(); }
    bool IsHeld();
    void Appear();
    void Follow();
    void Disappear();

    Ref<SceneObject> sphereRoot;
    Ref<RectTransform> baseSphere, touchSphere;  // the stick's ground, and its knob

    /// A finger that may be about to take the stick.
    struct PendingTouch {
        glm::vec2 position;
        double time;
    };
    std::optional<PendingTouch> pendingTouch;
    glm::vec2 touchDir{0, 0};
};

}  // namespace client
