#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace client {

using namespace engine;

/// What a guild is known by: a sign on a shield.
class GuildEmblem : public Component {
    DESCRIBE(GuildEmblem, Component, FIELDS(icon, frame))

 public:
    /// By the ids of its parts; 0 for none.
    void Show(int iconId, int frameId);

 private:
    Ref<Image> icon, frame;
};

}  // namespace client
