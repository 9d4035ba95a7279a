/*
 * Adds two rules to the engine's layouts: a wished height that stops at a limit, and a grid whose
 * unfinished last row is moved to the middle.
 */
#include "ui/widgets/layout/layout_groups.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/virtual_list.h"

namespace client {

REGISTER(CustomGridLayoutGroup)
REGISTER(ScrollingLayout)
REGISTER(LimitContentSizeFitter)

LayoutWish ScrollingLayout::Wish(int axis) const {
    LayoutWish wish;
    const bool isLongList = Object().Get<VirtualList>();  // which gives its content the height of all rows
    for (const auto* child : Members())
        wish.preferred = std::max(
            wish.preferred, isLongList ? child->Rect().Size()[axis] : LayoutElement::WishOf(*child, axis).preferred);
    wish.preferred += PaddingAlong(axis);
    if (axis == 1) wish.preferred = std::min(wish.preferred, mostHeight);
    return wish;
}

void CustomGridLayoutGroup::Arrange(int axis) {
    GridLayout::Arrange(axis);
    // Shifts only in the pass for axis 1, after the base class has arranged the cells.
    if (axis == 0 || !CenterMode || isByColumns || fixedCount < 1) return;
    const auto members = Members();
    const int columns = fixedCount, last = int(members.size()) % columns;
    if (last == 0) return;
    // With 4 columns, 6 members, cells 100 wide and spacing 10, two places are missing: 220, so
    // the last two cells move right by 110.
    const float missing = (cellSize.x + spacing.x) * float(columns - last);
    for (size_t i = members.size() - size_t(last); i < members.size(); ++i) {
        auto& rect = members[i]->Rect();
        rect.SetAnchoredPosition(rect.AnchoredPosition() + glm::vec2(missing / 2, 0));
    }
}

}  // namespace client
