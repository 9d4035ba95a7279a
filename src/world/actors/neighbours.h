#pragma once

#include <string>

#include "core/neighbour.h"

namespace client {

class SpineMD;
struct SceneNpcButton;

/// The characters in the scene, for whoever lets the player's own one act.
struct IActingCharacters : Neighbour<IActingCharacters> {
    /// Null for one who is not there.
    virtual SpineMD* SpineOf(const std::string& guid) = 0;
    /// A movement by its name: "wave_001", "placard".
    virtual void PlayAni(const std::string& guid, const std::string& movement) = 0;
    /// Which placard or sign the player's own character shows with the next one.
    virtual void SetActionIndex(int index) = 0;
};

/// Those near the player, for the button that the plaza's screen has for the nearest one.
struct IMeetings : Neighbour<IMeetings> {
    /// The player speaks to him: they turn to each other, and a boss's camera gets ready for his stage screen.
    virtual void Address(const SceneNpcButton& who) = 0;
    /// He takes a thing along that lies there.
    virtual void PickUp(const SceneNpcButton& thing) = 0;
};

/// The stick on the screen that steers the player.
struct IVirtualGamePad : Neighbour<IVirtualGamePad> {
    virtual void Show(bool on) = 0;
};

}  // namespace client
