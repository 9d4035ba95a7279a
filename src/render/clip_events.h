#pragma once

#include <string>
#include <vector>

#include "engine/scene/binding.h"

namespace engine {
class SkeletonGraphic;
}

namespace client {

using namespace engine;

// What the events of clips call: small components that stand in templates.

/// Lets the clips of a state machine play those of a skeleton on a canvas.
class AnimatorSpineBridge : public Component {
    DESCRIBE(AnimatorSpineBridge, Component, FIELDS(OPTIONAL(skeletonGraphic), trackIndex),
             OPERATIONS(PlaySpineAnimation))

 public:
    /// "walk:1" goes on and on, "walk:0" ends.
    void PlaySpineAnimation(std::string data);

 private:
    void Created() override;
    Ref<SkeletonGraphic> skeletonGraphic;
    int trackIndex = 0;
};

/// Lets clips sound.
class ClipSound : public Component {
    DESCRIBE(ClipSound, Component, OPERATIONS(Play))

 public:
    void Play(std::string id);
};

/// Passes on what clips raise.
class AnimationEvent : public Component {
    DESCRIBE(AnimationEvent, Component, FIELDS(onBegin, onEnd, onCustom), OPERATIONS(Begin, End, Custom))

 public:
    void Begin() { onBegin(); }
    void End() { onEnd(); }
    void Custom(int index);

 private:
    BoundEvent<> onBegin, onEnd;
    std::vector<BoundEvent<>> onCustom;
};

}  // namespace client
