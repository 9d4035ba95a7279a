#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

class RainbowCupMark;
class SceneActor;

/// Takes all people, creatures and names of a scene out of the picture, so that one is alone in it, and nobody
/// chatters. Where they are and what they do goes on.
class OthersHidden {
 public:
    void Hide(const SceneActor& hero);
    /// Those who were in sight; once. Who has left meanwhile is gone.
    void ShowAgain();

 private:
    void HideBelow(const SceneObject& someone);
    void SwitchOff(Component& part);

    bool isOn = false;
    std::vector<Ref<Component>> switchedOff;
    std::vector<Ref<RainbowCupMark>> marks;
};

}  // namespace client
