#pragma once

#include "engine/scene/component.h"

namespace engine {

/// Hears what the mouse, or the first finger, does on its object's collider or flat shape, as the main camera and its
/// overlays show it. A canvas in front does not stop it: who minds asks Pointers::IsOverCanvas.
class ColliderPointer : public Component {
    DESCRIBE(ColliderPointer, Component)

 public:
    virtual void OnEnter() {}
    virtual void OnExit() {}
    virtual void OnOver() {}  ///< in every frame between these two
    virtual void OnDown() {}
    virtual void OnDrag() {}  ///< in every frame while it is held, wherever it is
    virtual void OnUp() {}
    virtual void OnClick() {}  ///< released where it was pressed

    /// What the pointer would be over at a point of the screen; null for nothing.
    static SceneObject* ObjectAt(glm::vec2 screenPoint);

 protected:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace engine
