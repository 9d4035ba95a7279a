#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// Keeps its object where it was, and turned as it was, whatever moves those above it.
class LookLock : public Component {
    DESCRIBE(LookLock, Component)

 private:
    void Created() override;
    void Update() override;

    glm::vec3 initialWorldPosition{0, 0, 0};
    glm::quat initialWorldRotation{1, 0, 0, 0};
};

}  // namespace client
