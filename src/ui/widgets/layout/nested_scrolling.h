#pragma once

#include "engine/ui/scroll_area.h"

namespace client {

using namespace engine;

/// Names the scroll area around the one on its object.
class ParentScrollRect : public Component {
    DESCRIBE(ParentScrollRect, Component, FIELDS(scrollRect))

 public:
    ScrollArea* ScrollRect() const { return scrollRect.Get(); }

 private:
    Ref<ScrollArea> scrollRect;
};

/// A scroll area inside another one: drags across its own way move the outer one.
class ScrollEventDrag : public ScrollArea {
    DESCRIBE(ScrollEventDrag, ScrollArea)

 public:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

 private:
    /// The outer one, if the pointer moves its way; else null.
    ScrollArea* OuterFor(const PointerEvent& event) const;
    bool IsOnOwnWay(const PointerEvent& event) const;
};

/// Passes drags on its object to a scroll area elsewhere.
class ForwardDrag : public Component, public DragHandler {
    DESCRIBE(ForwardDrag, Component, FIELDS(OPTIONAL(scrollRect)))

 public:
    void OnBeginDrag(PointerEvent& event) override {
        if (scrollRect) scrollRect->OnBeginDrag(event);
    }
    void OnDrag(PointerEvent& event) override {
        if (scrollRect) scrollRect->OnDrag(event);
    }
    void OnEndDrag(PointerEvent& event) override {
        if (scrollRect) scrollRect->OnEndDrag(event);
    }

 private:
    Ref<ScrollArea> scrollRect;
};

}  // namespace client
