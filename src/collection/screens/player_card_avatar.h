#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "render/character.h"

namespace client {

using namespace engine;

class SpineMD;

/// A player, full-length, as he stands on his card and before the mirror of his wardrobe.
class PlayerCardAvatar : public Component {
    DESCRIBE(PlayerCardAvatar, Component, FIELDS(spine))

 public:
    /// Dressed like that; over when he is there. The hair below shows where he wears none. Of several looks the newest
    /// wins, and the old one stays until the new one is there.
    Task<> Show(AvatarData look, std::string hairBelow);
    /// The player himself, as the server knows him.
    Task<> ShowSelf();
    void Wave();

 private:
    Ref<SpineMD> spine;
    std::string model;  // of who stands there; empty for nobody yet
    int gender = 0;     // his
};

}  // namespace client
