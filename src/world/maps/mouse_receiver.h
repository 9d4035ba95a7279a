#pragma once

#include "engine/physics/collider_pointer.h"
#include "engine/scene/binding.h"

namespace client {

using namespace engine;

/// Lets the finger reach something in the world, which has a collider or a flat shape. Nothing comes while the pointer
/// is busy with a screen, and no click of a finger that dragged. A button on the same object is clicked, too.
class MouseReceiver : public ColliderPointer {
    DESCRIBE(MouseReceiver, ColliderPointer,
             FIELDS(onMouseEnter, onMouseExit, onMouseDown, onMouseUp, onMouseDrag, onMouseOver, onMouseUpAsButton,
                    ignoreUIElement))

 public:
    BoundEvent<> onMouseEnter{this}, onMouseExit{this}, onMouseDown{this}, onMouseUp{this}, onMouseDrag{this},
        onMouseOver{this}, onMouseUpAsButton{this};
    bool ignoreUIElement = false;  ///< hears the pointer under screens, too

 private:
    void OnEnter() override { Pass(onMouseEnter); }
    void OnExit() override { Pass(onMouseExit); }
    void OnDown() override;
    void OnUp() override { Pass(onMouseUp); }
    void OnDrag() override { Pass(onMouseDrag); }
    void OnOver() override { Pass(onMouseOver); }
    void OnClick() override;
    bool IsBlockedByUI() const;
    void Pass(const BoundEvent<>& event) const;

    glm::vec2 pressedAt{0, 0};
};

}  // namespace client
