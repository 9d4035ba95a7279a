#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// Plays a short effect wherever the player touches a screen.
class TouchFX : public Component {
    DESCRIBE(TouchFX, Component, FIELDS(fxContainer, OPTIONAL(effectFX), duration))

    void Created() override;
    void Update() override;
    void PlayAt(glm::vec2 screenPoint);

    struct Playing {
        Ref<SceneObject> effect;
        double end;
    };
    Ref<RectTransform> fxContainer;
    Ref<SceneObject> effectFX;
    float duration = 1;
    std::vector<Ref<SceneObject>> pool;
    std::vector<Playing> activatedFXList;
};

}  // namespace client
