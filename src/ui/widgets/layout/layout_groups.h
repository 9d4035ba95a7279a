#pragma once

#include "engine/ui/layout.h"

namespace client {

using namespace engine;

/// A grid of so many columns whose last row, when it is not full, stands in the middle.
class CustomGridLayoutGroup : public GridLayout {
    DESCRIBE(CustomGridLayoutGroup, GridLayout, FIELDS(CenterMode))

 public:
    bool CenterMode = true;
    void Arrange(int axis) override;
};

/// Is as high as its child, up to a limit. Beyond that a scroll area on the same object lets the player see the rest.
class ScrollingLayout : public LayoutGroup {
    DESCRIBE(ScrollingLayout, LayoutGroup, FIELDS(mostHeight))

 public:
    float mostHeight = 300;
    LayoutWish Wish(int axis) const override;
    void Arrange(int) override {}
    bool SetsSize(int) const override { return false; }
};

/// Leaves the size as it is.
class LimitContentSizeFitter : public SizeFitter {
    DESCRIBE(LimitContentSizeFitter, SizeFitter)

 public:
    bool Fits(int) const override { return false; }
};

}  // namespace client
