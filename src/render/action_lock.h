#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// Stands beside the state machine of a character. While the player's own one is in one of these states, he can begin
/// no other action.
class LockAnimationStateBehaviour : public Component {
    DESCRIBE(LockAnimationStateBehaviour, Component, FIELDS(states))

 private:
    void Created() override;
    void Disabled() override { Unlock(); }
    void Enter(const std::string& state);
    void Unlock();

    std::vector<std::string> states;
    bool isLocking = false;
};

}  // namespace client
