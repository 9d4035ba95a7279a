#pragma once

#include <string>

#include "engine/scene/component.h"

namespace client {

class SpineMD;

/// What a player does for others to see, as the table of interactions names it: "placard_002" is the movement "placard"
/// with the second placard. The number is 0 for all that have no such choice.
struct Emote {
    std::string movement;
    int variant = 0;

    static Emote Of(const std::string& interactId);
};

/// On each firework: counts those that are in the sky.
class Firework : public engine::Component {
    DESCRIBE(Firework, Component)

 private:
    void Created() override;
};

/// Goes up from a player at the moment that his movement says, and out by itself. While the sky is full, only the
/// player's own do.
void LightFirework(const engine::Ref<SpineMD>& player, const std::string& effect, bool isOwn);

}  // namespace client
