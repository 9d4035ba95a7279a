#pragma once

#include "engine/ui/layout.h"

namespace engine {

/// Puts a caption and its value side by side, or, where they have no room for that, the value below. Shares its row
/// evenly with others of its kind, and takes no room while the value is switched off.
class CaptionLayout : public LayoutGroup {
    DESCRIBE(CaptionLayout, LayoutGroup, FIELDS(caption, value))

 public:
    LayoutWish Wish(int axis) const override;
    void Arrange(int axis) override;
    bool SetsSize(int) const override { return true; }

 private:
    bool IsShown() const { return value && value->IsSwitchedOn(); }
    bool HasCaption() const { return caption && caption->IsSwitchedOn(); }
    /// What the caption takes beside the value; 0 when it stands above, or there is none.
    float Aside() const;

    Ref<SceneObject> caption, value;
};

}  // namespace engine
