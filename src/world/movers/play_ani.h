#pragma once

#include "engine/scene/component.h"

namespace engine {
class Animator;
}

namespace client {

using namespace engine;

/// Somebody in a scene who shows simple movements.
class PlayAni : public Component {
    DESCRIBE(PlayAni, Component, FIELDS(OPTIONAL(animator), aniValue))

 public:
    enum class AnimatorState {
        None = 0,
        Idle = 1,
        Run = 2,
        Atk01 = 3,
        Atk02 = 4,
        Skill01 = 5,
        Skill02 = 6,  ///< has no movement yet
        Hit = 7,
        Death = 8,
        Happy = 9,
    };

    void Play(AnimatorState state);
    /// Which of several ways to stand.
    void SetIdle(int value);

 private:
    void Started() override;

    Ref<Animator> animator;  // else the first one below
    int aniValue = 0;
};
ENUM_NAMES(PlayAni::AnimatorState, None, Idle, Run, Atk01, Atk02, Skill01, Skill02, Hit, Death, Happy)

}  // namespace client
