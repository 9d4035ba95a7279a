#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

class CharacterBase;

/// Steers the player by keys and by the stick on the screen. He stops when they are let go.
class PlayerWASDMove : public Component {
    DESCRIBE(PlayerWASDMove, Component, FIELDS(debugLog))

 public:
    static constexpr int lateOrder = -1;  // his FollowTarget goes there in the same frame

 private:
    void Created() override;
    void LateUpdate() override;
    void Steer(glm::vec2 direction);
    void StopWASDMove();

    Ref<CharacterBase> characterBase;
    bool debugLog = false;  // every step and stop
    bool hadInputLastFrame = false;
};

}  // namespace client
