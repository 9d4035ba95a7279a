#pragma once

#include <functional>
#include <glm/vec2.hpp>

#include "engine/asset/asset_kind.h"
#include "engine/task/task.h"
#include "engine/ui/scroll_area.h"

namespace engine {
class VirtualList;
}

namespace client {

using namespace engine;

/// How lists feel under the finger: an asset that they share, "ListMotion".
struct ScrollMotionProfile {
    float focusDuration = 0.2f;    ///< seconds
    float focusOvershoot = 1.15f;  ///< how far a glide passes its end before it settles
    ScrollMovement movementType = ScrollMovement::Elastic;
    float elasticity = 0.1f;
    bool inertia = true;
    float decelerationRate = 0.135f, scrollSensitivity = 1;
    RECORD(ScrollMotionProfile, focusDuration, focusOvershoot, movementType, elasticity, inertia, decelerationRate,
           scrollSensitivity)

    /// How much of the way is done after that part of the time.
    float EvaluateFocus(float progress) const;
    void ApplyTo(ScrollArea& area) const;
};

}  // namespace client

template <>
inline constexpr std::string_view engine::assetKind<client::ScrollMotionProfile> = "ScrollMotionProfile";

namespace client {

/// Brings a row of the scroll area on its object into the middle. The newest request wins, and the player's finger wins
/// over all.
class ScrollFocusController : public Component, public DragHandler, public WheelHandler {
    DESCRIBE(ScrollFocusController, Component, FIELDS(scrollRect, viewport, OPTIONAL(motionProfile)))

 public:
    using Condition = std::function<bool()>;

    /// At once, or in a short glide that goes on as long as `isCurrent` holds. A request that another one replaces
    /// never completes.
    void Focus(const Ref<RectTransform>& target, bool immediate, std::function<void()> onComplete = {},
               Condition isCurrent = {});
    /// To the position that the caller works out in the next frame, when all rows are in place.
    void Focus(std::function<glm::vec2()> resolvePosition, std::function<void()> onComplete = {},
               Condition isCurrent = {});
    /// On an item of the list in that scroll area, whether it has a cell yet or not.
    void FocusItem(VirtualList& list, int index, Condition isCurrent = {});
    /// The scroll area's position with that rectangle in the middle.
    glm::vec2 CalculateCenteredPosition(const RectTransform& target) const;
    void Cancel();

    void OnBeforeDrag(PointerEvent& event) override { OnBeginDrag(event); }
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent&) override {}
    void OnWheel(PointerEvent&) override { Cancel(); }

 private:
    void Enabled() override;
    void Disabled() override { Cancel(); }

    bool HasReferences() const;
    void Apply(glm::vec2 position);
    /// A request whose own condition has ended is cancelled.
    bool IsCurrent(int version, const Condition& isCurrent);
    Task<> Glide(std::function<glm::vec2()> resolvePosition, std::function<void()> onComplete, Condition isCurrent);

    Ref<ScrollArea> scrollRect;
    Ref<RectTransform> viewport;
    std::shared_ptr<const ScrollMotionProfile> motionProfile = std::make_shared<ScrollMotionProfile>();
    int requestVersion = 0;
};

/// A row that comes to the middle of its list when it is tapped.
class ScrollFocusRow : public Component, public ClickHandler {
    DESCRIBE(ScrollFocusRow, Component)

 public:
    /// Each time the row shows something else.
    void Bind(ScrollFocusController& owner);
    void Focus(bool immediate);
    void OnPointerClick(PointerEvent& event) override;

 private:
    void Disabled() override { ++bindingVersion; }

    Ref<ScrollFocusController> controller;
    int bindingVersion = 0;
};

}  // namespace client
