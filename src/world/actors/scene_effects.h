#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Texture;
}

namespace client {

using namespace engine;

// Small things that scenes are brought to life with.

/// Lies on the slope below it, wherever it is put.
class WalkableVFX : public Component {
    DESCRIBE(WalkableVFX, Component, FIELDS(rotSphere))

 private:
    void Update() override;

    Ref<Transform> rotSphere;
    std::optional<glm::vec3> lastPos;
};

/// Shows pictures on a mesh, one after the other.
class TextureAnimator : public Component {
    DESCRIBE(TextureAnimator, Component, FIELDS(frames, fps))

 private:
    void Update() override;

    std::vector<std::shared_ptr<const Texture>> frames;
    float fps = 10;
    float timer = 0;
    size_t index = 0;
};

/// Turns with the main camera, apart from the axes that it keeps.
class LookAtCamera : public Component {
    DESCRIBE(LookAtCamera, Component, FIELDS(fixedAxis))

 public:
    enum FixedAxis { None = 0, X = 1, Y = 2, Z = 4 };
    int fixedAxis = None;  ///< any of these together

 private:
    void LateUpdate() override;
};

/// Plays one of several movements at random, once or again and again.
class SwitchAni : public Component {
    DESCRIBE(SwitchAni, Component, FIELDS(aniType, isOnePlay))

 public:
    enum class AniState { AniStateTrigger, AniStartBool, AniStateFloat, AniStateInt };
    struct AniType {
        AniState aniState = AniState::AniStateTrigger;
        std::string aniName = "idle";
        bool aniBool = true;
        float aniFloat = 0;
        int aniInt = 0;
        float nextTime = 5;  ///< in seconds, until the next one
        RECORD(AniType, aniState, aniName, aniBool, aniFloat, aniInt, nextTime)
    };

    void PlayAni();

 private:
    void Started() override { PlayAni(); }

    std::vector<AniType> aniType;
    bool isOnePlay = true;
};
ENUM_NAMES(SwitchAni::AniState, AniStateTrigger, AniStartBool, AniStateFloat, AniStateInt)

}  // namespace client
