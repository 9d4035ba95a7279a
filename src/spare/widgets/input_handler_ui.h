#pragma once

#include "engine/ui/control.h"

namespace client {

using namespace engine;

/// An element that the player can drag about inside an area. It keeps its place in proportion when the screen changes.
class InputHandlerUI : public Component, public DragHandler {
    DESCRIBE(InputHandlerUI, Component, FIELDS(clampArea, OPTIONAL(button), isOrientationChanged))

 public:
    RectTransform* ClampArea() const { return clampArea.Get(); }

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent&) override { EndDrag(); }

    bool isOrientationChanged = false;  ///< whether it minds the screen's size

 private:
    void Update() override;
    void Disabled() override { EndDrag(); }
    void EndDrag();
    /// Where a pointer is, as the element's own position counts.
    glm::vec2 PlaceOf(const PointerEvent& event) const;

    Ref<RectTransform> clampArea;
    Ref<Button> button;  ///< deaf during a drag, so that its end is no click
    bool isDragged = false;
    glm::vec2 fromPointer{0, 0}, canvasThen{0, 0};
};

}  // namespace client
