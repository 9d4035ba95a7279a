#pragma once

#include <memory>

#include "engine/base/ref.h"

namespace engine {

class SceneObject;
struct AnimationState;
struct StateMachine;

/// Takes the place of a state machine that nobody has made: flows wait for its lengths and its events all the same.
/// The catalog's "Animation/StandIns" tells what they are, by the class of a component on the animated object or above.
struct StandIn {
    std::shared_ptr<const StateMachine> machine;
    Ref<SceneObject> whole;  ///< the object of that class; who listens to the events is on or below it

    static StandIn For(SceneObject& animated);
    /// Whatever is asked for exists, half a second long unless the machine has a state "*" that shows how it is.
    static std::shared_ptr<const AnimationState> MakeState(const StateMachine& machine, std::string name);
};

}  // namespace engine
