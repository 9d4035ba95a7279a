#pragma once

#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace client {

using namespace engine;

class TweenAnimation;

/// The tree of a scene under which what the farm earns lies. It answers a tap of who stands near enough.
class TouchBonus : public Component {
    DESCRIBE(TouchBonus, Component, FIELDS(OPTIONAL(bonusIcon), layerMask, touchMaxDistance))

 private:
    void Update() override;

    Ref<TweenAnimation> bonusIcon;  // moves then
    LayerMask layerMask;            // of the tree
    float touchMaxDistance = 100;   // from the player
};

}  // namespace client
