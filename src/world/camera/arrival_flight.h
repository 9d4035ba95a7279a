#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

class StartCamera;

/// At the player's first visit the camera flies over the scene to its place behind him. Whatever he does ends that.
class ArrivalFlight : public Component {
    DESCRIBE(ArrivalFlight, Component, FIELDS(flight, lastEye, lastLook))

 private:
    void Update() override;
    void Disabled() override;
    void Begin();
    bool IsOver() const;

    Ref<StartCamera> flight;
    Ref<Transform> lastEye, lastLook;  // where the flight ends, and looks then
    bool isFlying = false;
    glm::vec3 start{0, 0, 0};  // of the player
};

}  // namespace client
