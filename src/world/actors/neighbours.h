#pragma once

#include <string>

#include "core/neighbour.h"
#include "engine/base/ref.h"

namespace engine {
class Transform;
}

namespace client {

struct SceneNpcButton;

/// Those near the player, for the button that the plaza's screen has for the nearest one.
struct IMeetings : Neighbour<IMeetings> {
    /// The player speaks to him, or takes along what lies there. False when he cannot yet.
    virtual bool Meet(const SceneNpcButton& who) = 0;
};

/// The camera behind the player.
struct IFollowCamera : Neighbour<IFollowCamera> {
    /// Stays with that place from now on, and is there at once.
    virtual void Follow(const engine::Ref<engine::Transform>& target) = 0;
};

}  // namespace client
