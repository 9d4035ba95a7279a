#pragma once

#include <glm/vec2.hpp>

#include "engine/base/describe.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
class Material;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

/// A flip-book: shows one sprite after another in the sprite renderer or image on its object. It begins anew whenever
/// it is shown.
class TextureAnimation : public Component {
 public:
    enum class PlayMode { Normal = 0, Reverse = 1, PingPong = 2, PingPongReverse = 3 };

 private:
    DESCRIBE(TextureAnimation, Component, FIELDS(animSprites, isLoop, playMode, frameRate, ignoreTimeScale))

    void Enabled() override { time = 0; }
    void Update() override;
    /// Which sprite it is so many pictures after the beginning.
    size_t SpriteAt(size_t step) const;

    std::vector<std::shared_ptr<const Sprite>> animSprites;
    bool isLoop = false;
    PlayMode playMode = PlayMode::Normal;
    float frameRate = 30;
    bool ignoreTimeScale = true;

    double time = 0;
};
ENUM_NAMES(TextureAnimation::PlayMode, Normal, Reverse, PingPong, PingPongReverse)

/// Lets the picture of an image run through its frame; the image comes to stand beside this object. If the picture is
/// one that a camera can film into, the main camera does.
class MoveUIUV : public Component {
    DESCRIBE(MoveUIUV, Component, FIELDS(image, moveSpeed))

    void Started() override;
    void Update() override;

    Ref<Image> image;
    glm::vec2 moveSpeed{0, 0};  // pictures a second
    std::shared_ptr<Material> material;
};

/// The same for the sprite or the mesh on its object; of a mesh for its first part.
class MoveUV : public Component {
    DESCRIBE(MoveUV, Component, FIELDS(speed))

    void Started() override;
    void Update() override;

    glm::vec2 speed{0, 0};  // pictures a second
    std::shared_ptr<Material> material;
};

}  // namespace client
