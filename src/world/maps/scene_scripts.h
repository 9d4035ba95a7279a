#pragma once

#include "core/subscriptions.h"
#include "engine/base/color.h"
#include "engine/physics/trigger.h"
#include "engine/scene/layers.h"

namespace engine {
class MeshRenderer;
}

namespace client {

/// Stands in a scene that is reached by the loading screen, and closes that.
class SceneBase : public Component {
    DESCRIBE(SceneBase, Component)

 protected:
    void Enabled() override;
};

/// The cup's island. Its bosses are shown by the server; the props that stood there for them stay hidden.
class SessionMain : public SceneBase {
    DESCRIBE(SessionMain, SceneBase, FIELDS(OPTIONAL(bossTalkGroup)))

 private:
    void Started() override;
    void OnRefreshRainbowRecord();

    std::vector<Ref<SceneObject>> bossTalkGroup;
    Subscriptions subscriptions{this};
};

/// A probe that tells whether one can walk where it is, and shows it by its colour.
class EventColliderColor : public Component, public TriggerHandler {
    DESCRIBE(EventColliderColor, Component,
             FIELDS(hitLayer, normalColor, hitColor, checkWalkable, offHeight, rayLen, layerMask))

 public:
    bool IsWalkable() const { return isWalkable; }

 private:
    void Created() override { SetWalkableColor(isWalkable); }
    void Update() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void SetWalkableColor(bool on);

    LayerMask hitLayer{0};  ///< what blocks it by a touch
    Color normalColor = Color::white, hitColor = Color::black;
    bool checkWalkable = false;  ///< also looks for the ground below
    glm::vec3 offHeight{0, 0.5f, 0};
    float rayLen = 2;
    LayerMask layerMask{0};
    bool isWalkable = true, isTriggerEnter = false;
};

}  // namespace client
