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
    /// The player speaks to him: they turn to each other, and a boss's camera gets ready for his stage screen.
    virtual void Address(const SceneNpcButton& who) = 0;
    /// He takes a thing along that lies there.
    virtual void PickUp(const SceneNpcButton& thing) = 0;
};

/// The camera behind the player.
struct IFollowCamera : Neighbour<IFollowCamera> {
    /// Stays with that place from now on, and is there at once.
    virtual void Follow(const engine::Ref<engine::Transform>& target) = 0;
};

/// The stick on the screen that steers the player.
struct IVirtualGamePad : Neighbour<IVirtualGamePad> {
    virtual void Show(bool on) = 0;
};

}  // namespace client
