#pragma once

#include "engine/scene/rect_transform.h"

namespace engine {

class ScrollArea;
class Shade;

/// Shows where a scrolled content goes on: its edges fade to the card's colour, and a bar tells the place.
class ScrollEdges : public Component {
    DESCRIBE(ScrollEdges, Component, FIELDS(area, upper, lower, bar))

 public:
    Ref<ScrollArea> area;
    Ref<Shade> upper, lower;
    Ref<RectTransform> bar;

 private:
    void LateUpdate() override;
};

}  // namespace engine
