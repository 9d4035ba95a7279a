#pragma once

#include "engine/scene/binding.h"

namespace engine {
class Camera;
}

namespace client {

using namespace engine;

/// Makes a flat shape in the world clickable, as a camera of its scene shows it.
class HitReceiver2D : public Component {
    DESCRIBE(HitReceiver2D, Component, FIELDS(rayCam, distance, ignoreUIElement, onClick))

 public:
    /// Only this action, from now on.
    void OnRayEvent(Ref<Camera> from, std::function<void()> action, float far);

    bool ignoreUIElement = false;  ///< hears the pointer under screens, too
    BoundEvent<> onClick{this};

 private:
    void Update() override;

    Ref<Camera> rayCam;  // without one nothing happens
    float distance = 5000;
};

}  // namespace client
