#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/task/signal.h"

namespace engine {
class Animator;
class CanvasGroup;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class Pet;
class SpineMD;

/// The creature that has just come out of its egg is glad for two seconds.
class EggTrainingCompleted : public Component {
    DESCRIBE(EggTrainingCompleted, Component, FIELDS(personSpine))

 public:
    Task<> Play();

 private:
    Ref<SpineMD> personSpine;
};

/// The egg wobbles, cracks and bursts, and the creature stands there with its name.
class EggHatchingAnimation : public Component {
    DESCRIBE(EggHatchingAnimation, Component,
             FIELDS(personSpine, animationMD, spineAnimator, nameTxt, whole, completed), OPERATIONS(Hide))

 public:
    /// Puts the egg there, with the creature in it; over when both have loaded.
    Task<> Show(std::shared_ptr<const Pet> pet);
    /// Over when the player has seen it all, or after a while.
    Task<> Play();
    /// Gives way to what lies behind it.
    Task<> FadeOut();
    /// The asset says that it is through.
    void Hide();

 private:
    Ref<SpineMD> personSpine, animationMD;
    Ref<Animator> spineAnimator;
    Ref<Label> nameTxt;
    Ref<CanvasGroup> whole;
    Ref<EggTrainingCompleted> completed;
    Signal<> closed{this};
};

/// Lets a creature on a screen be glad, and then stand as usual.
void PlayHappy(SpineMD& creature);

}  // namespace client
