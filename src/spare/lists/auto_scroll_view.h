#pragma once

#include "engine/scene/component.h"

namespace engine {
class ScrollArea;
}

namespace client {

using namespace engine;

/// Pans a horizontal scroll area to and fro by itself, and rests at each end.
class AutoScrollView : public Component {
    DESCRIBE(AutoScrollView, Component, FIELDS(scrollRect, scrollSpeed, pauseDuration))

 private:
    void Update() override;

    Ref<ScrollArea> scrollRect;
    float scrollSpeed = 100;  // units a second
    float pauseDuration = 2;
    bool scrollingRight = true;
    double pausedUntil = 0;
};

}  // namespace client
