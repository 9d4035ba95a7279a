#pragma once

#include "ui/widgets/scroll/infinite_scroll.h"

namespace client {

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

/// An InfiniteScroll that runs whichever way the scroll area above it moves.
class JapanInfiniteScroll : public InfiniteScroll {
    DESCRIBE(JapanInfiniteScroll, InfiniteScroll)

 private:
    void Created() override;
};

}  // namespace client
