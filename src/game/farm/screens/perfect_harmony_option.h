#pragma once

#include <functional>

#include "engine/scene/component.h"

namespace engine {
class Animator;
}

namespace client {

using namespace engine;

class ButtonPlus;
class Pet;

/// While its event runs, two pets of different kinds can take half as long again, for better young.
class PerfectHarmonyOption : public Component {
    DESCRIBE(PerfectHarmonyOption, Component, FIELDS(button, check, upTitle, timeIcon))

 public:
    /// Null for nobody.
    void OfferTo(const Pet* left, const Pet* right);
    void Withdraw();
    /// The player wants it, and can have it.
    bool IsChosen() const { return isWanted && IsAvailable(); }

    std::function<void()> changed;

 private:
    void Created() override;
    bool IsAvailable() const;
    void Toggle();
    void Refresh();

    Ref<ButtonPlus> button;
    Ref<Animator> check;
    Ref<SceneObject> upTitle, timeIcon;
    bool isFitting = false, isWanted = false;
};

}  // namespace client
