#pragma once

#include "engine/scene/rect_transform.h"
#include "engine/ui/scroll_area.h"

namespace client {

/// A list that gets more entries above its first one when the player pulls it down and lets go. Whoever scrolls back
/// into the list instead wants none.
class PullForMore {
 public:
    /// To be asked whenever the list has moved. True once, when it has sprung back.
    bool IsLetGo(const engine::ScrollArea& list) {
        constexpr float far = -150, back = -0.05f, away = 2;
        const float place = list.Content()->AnchoredPosition().y;  // below 0 while it is pulled down
        if (place <= far) isPulled = true;
        const bool isOver = isPulled && place >= back;
        if (isOver) isPulled = false;
        return isOver && place <= away;
    }
    bool IsPulled() const { return isPulled; }
    void Forget() { isPulled = false; }

 private:
    bool isPulled = false;
};

}  // namespace client
