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

/// Leaves the size as it is.
class LimitContentSizeFitter : public SizeFitter {
    DESCRIBE(LimitContentSizeFitter, SizeFitter)

 public:
    bool Fits(int) const override { return false; }
};

}  // namespace client
