/*
 * Sizes and places the members of layout groups, and fits objects to their content. Each layout
 * makes two passes, all widths before all heights, because the height of wrapping text or of a
 * grid depends on its width. Within a pass, wishes are gathered from the members upwards through
 * WishOf and Wish, while sizes are given from the parent downwards by Arrange and Place. The
 * setters note a visual change, which makes LayoutChanged lay out that canvas in the frame's
 * layout step; LayoutNow does it at once for one object.
 */
#include "engine/ui/layout.h"

#include <algorithm>

#include "engine/scene/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/label.h"

namespace engine {
namespace {

template <class T>
void Set(Component& of, T& field, T value) {
    // An equal value notes nothing and so causes no new layout.
    if (field == value) return;
    field = value;
    of.NoteVisualChange();
}

// Null for a component that is missing or switched off, so callers treat both alike.
template <class T>
T* SwitchedOn(const SceneObject& object) {
    auto* component = object.Get<T>();
    return component && component->IsSwitchedOn() ? component : nullptr;
}

/// A text that neither wraps nor shrinks would run into its neighbours; they give way instead.
bool StaysWhole(const SceneObject& member) {
    const auto* label = SwitchedOn<Label>(member);
    return label && !label->Style().wraps && label->Style().leastSize == 0 &&
           label->Style().overflow == TextOverflow::Visible;
}

/// Whether the object's own fitter sets its size.
bool FitsItself(const SceneObject& object, int axis) {
    const auto* fitter = SwitchedOn<SizeFitter>(object);
    if (!fitter || !fitter->Fits(axis)) return false;
    const auto* around = object.Parent() ? SwitchedOn<LayoutGroup>(*object.Parent()) : nullptr;
    const auto* element = SwitchedOn<LayoutElement>(object);
    // A surrounding group that sets sizes on this axis wins over the fitter, unless the object is
    // ignored by it.
    return !around || !around->SetsSize(axis) || (element && element->IsIgnored());
}

void ArrangeBelow(SceneObject& object, int axis, Among among) {
    if (!object.RectOrNull() || object.IsDoomed() || (among == Among::Active && !object.IsActive())) return;
    // The object's own size comes first, then its group shares that size out, then the children do
    // the same with what they got. In another order, groups would share out sizes that are no
    // longer true.
    if (FitsItself(object, axis)) {
        glm::vec2 size = object.Rect().Size();
        const float wanted = LayoutElement::WishOf(object, axis).preferred;
        if (std::exchange(size[axis], wanted) != wanted) object.Rect().SetSize(size);
    }
    if (auto* group = SwitchedOn<LayoutGroup>(object)) group->Arrange(axis);
    for (size_t i = 0; i < object.Children().size(); ++i) ArrangeBelow(*object.Children()[i], axis, among);
}

void LayOut(const Canvas& canvas) {
    ArrangeBelow(canvas.Object(), 0, Among::Active);
    ArrangeBelow(canvas.Object(), 1, Among::Active);
}

}  // namespace

REGISTER(LayoutElement)
REGISTER(LayoutGroup)
REGISTER(LineLayout)
REGISTER(GridLayout)
REGISTER(SizeFitter)

void LayoutElement::SetPreferred(glm::vec2 size) {
    Set(*this, preferred, size);
}
void LayoutElement::SetLeast(glm::vec2 size) {
    Set(*this, least, size);
}
void LayoutElement::SetFlexible(glm::vec2 share) {
    Set(*this, flexible, share);
}
void LayoutElement::SetIgnored(bool ignored) {
    Set(*this, isIgnored, ignored);
}

// A group's wish goes before a graphic's, and the object's own element overrides either, value by
// value; below 0 means that it leaves the value alone.
LayoutWish LayoutElement::WishOf(const SceneObject& object, int axis) {
    LayoutWish wish;
    if (const auto* group = SwitchedOn<LayoutGroup>(object))
        wish = group->Wish(axis);
    else if (const auto* graphic = SwitchedOn<Graphic>(object))
        wish.preferred = graphic->PreferredSize()[axis];
    if (const auto* element = SwitchedOn<LayoutElement>(object)) {
        if (element->least[axis] >= 0) wish.least = element->least[axis];
        if (element->preferred[axis] >= 0) wish.preferred = element->preferred[axis];
        if (element->flexible[axis] >= 0) wish.flexible = element->flexible[axis];
    }
    // With a least of 50 and a preferred of 30, the wish becomes 50, so shrinking from preferred
    // to least never grows a member.
    wish.preferred = std::max(wish.preferred, wish.least);
    return wish;
}

glm::vec2 LayoutElement::PreferredSizeOf(const SceneObject& object) {
    return {WishOf(object, 0).preferred, WishOf(object, 1).preferred};
}

void LayoutGroup::SetPadding(glm::vec4 edges) {
    Set(*this, padding, edges);
}

void LayoutGroup::SetAlign(LayoutAlign to) {
    Set(*this, align, to);
}

std::vector<SceneObject*> LayoutGroup::Members() const {
    std::vector<SceneObject*> members;
    for (auto* child : Object().Children()) {
        // Members that are switched off, being destroyed or without a rectangle take neither room
        // nor spacing.
        if (!child->IsSwitchedOn() || child->IsDoomed() || !child->RectOrNull()) continue;
        const auto* element = SwitchedOn<LayoutElement>(*child);
        if (!element || !element->IsIgnored()) members.push_back(child);
    }
    return members;
}

float LayoutGroup::Room(int axis) const {
    return Rect().Size()[axis] - PaddingAlong(axis);
}

// The nine alignments run row by row from the upper left: place 5 is column 2 in row 1, which
// gives 1 across and 0.5 down.
float LayoutGroup::AlignedPart(int axis) const {
    const int place = static_cast<int>(align);
    return float(axis == 0 ? place % 3 : place / 3) / 2;
}

float LayoutGroup::StartOf(float size, int axis) const {
    // Entries 0 and 2 of the padding are the left and upper edges. Centred content of 40 in a room
    // of 100 with padding 10 starts at 10 + 60 * 0.5 = 40.
    return padding[axis * 2] + (Room(axis) - size) * AlignedPart(axis);
}

void LayoutGroup::Place(SceneObject& member, int axis, float from, float size) {
    auto& rect = member.Rect();
    // A negative size keeps the one the member has.
    if (size < 0) size = rect.Size()[axis];
    // Hung on the left or upper edge, so that it stays there when the group grows.
    glm::vec2 low = rect.AnchorMin(), high = rect.AnchorMax();
    // Gives 0, the left edge, for x and 1, the upper edge, for y.
    low[axis] = high[axis] = float(axis);
    rect.SetAnchors(low, high);
    glm::vec2 delta = rect.SizeDelta(), place = rect.AnchoredPosition();
    delta[axis] = size;
    rect.SetSizeDelta(delta);
    const float pivot = rect.Pivot()[axis];
    // Distances count from the upper left while y points up: from 10 with size 40 and pivot 0.5
    // gives 30 across and -30 down.
    place[axis] = axis == 0 ? from + size * pivot : -from - size * (1 - pivot);
    rect.SetAnchoredPosition(place);
}

void LineLayout::SetSpacing(float distance) {
    Set(*this, spacing, distance);
}

LayoutWish LineLayout::WishOfMember(const SceneObject& member, int axis) const {
    LayoutWish wish;
    if (SetsSize(axis) || FitsItself(member, axis)) wish = LayoutElement::WishOf(member, axis);
    if (!SetsSize(axis)) {
        // A member with its own fitter is asked for its wish instead, because its rectangle gets
        // that size only after its parent is arranged.
        if (!FitsItself(member, axis)) wish.preferred = member.Rect().Size()[axis];
        // A size that the group may not change counts as both least and preferred, so the member
        // neither shrinks nor grows.
        wish = {wish.preferred, wish.preferred, 0};
    }
    // Comes after the reset above, so a member of fixed size still gets a share of the spare room
    // around it.
    if (axis == 0 ? expandsWidth : expandsHeight) wish.flexible = std::max(wish.flexible, 1.0f);
    return wish;
}

LayoutWish LineLayout::Wish(int axis) const {
    LayoutWish all;
    const auto members = Members();
    for (const auto* member : members) {
        const auto own = WishOfMember(*member, axis);
        // Along the line the wishes add up; across it the largest decides.
        if (IsAlong(axis)) {
            all.least += own.least;
            all.preferred += own.preferred;
            all.flexible += own.flexible;
        } else {
            all.least = std::max(all.least, own.least);
            all.preferred = std::max(all.preferred, own.preferred);
            all.flexible = std::max(all.flexible, own.flexible);
        }
    }
    float around = PaddingAlong(axis);
    // Three members have two gaps; without members, the subtraction would wrap.
    if (IsAlong(axis) && !members.empty()) around += spacing * float(members.size() - 1);
    all.least += around;
    all.preferred += around;
    return all;
}

void LineLayout::Arrange(int axis) {
    if (IsAlong(axis)) return ArrangeAlong(axis);
    const float room = Room(axis);
    for (auto* member : Members()) {
        const auto wish = WishOfMember(*member, axis);
        float size = wish.preferred;
        // A flexible member fills the room, others take at most the room, and none goes below its
        // least size even if it then sticks out.
        if (SetsSize(axis)) size = std::max(wish.flexible > 0 ? room : std::min(size, room), wish.least);
        Place(*member, axis, StartOf(size, axis), size);
    }
}

void LineLayout::ArrangeAlong(int axis) {
    const auto members = Members();
    if (members.empty()) return;
    std::vector<LayoutWish> wishes;
    LayoutWish all;
    for (const auto* member : members) {
        wishes.push_back(WishOfMember(*member, axis));
        // Such a text gives up no width, so the whole shrinking falls to the other members.
        if (axis == 0 && StaysWhole(*member)) wishes.back().least = wishes.back().preferred;
        all.least += wishes.back().least;
        all.preferred += wishes.back().preferred;
        all.flexible += wishes.back().flexible;
    }
    const float gaps = spacing * float(members.size() - 1);
    const float room = Room(axis) - gaps;
    // Too little room takes from each what it can do without; too much goes to those that want it.
    const float spare = room - all.preferred;
    // Preferred sizes of 100 and 100 with least sizes of 40 and 80 in a room of 160 shrink by 40 /
    // 80 = 0.5, to 70 and 90. At 1 all are at their least and the line overflows; the check before
    // it avoids dividing by zero.
    const float shrink = spare < 0 && all.preferred > all.least
                             ? std::min((all.preferred - room) / (all.preferred - all.least), 1.0f)
                             : 0;
    // A spare 30 among flexible values of 1 and 2 gives a share of 10, so they grow by 10 and 20.
    const float share = spare > 0 && all.flexible > 0 ? spare / all.flexible : 0;
    // Shared-out room fills the line, which then starts at the padding; otherwise the line is
    // aligned as one block.
    float place =
        share > 0 ? padding[axis * 2] : StartOf(std::max(all.least, std::min(all.preferred, room)) + gaps, axis);
    for (size_t i = 0; i < members.size(); ++i) {
        const auto& wish = wishes[i];
        const float size = wish.preferred - shrink * (wish.preferred - wish.least);
        const float slot = size + share * wish.flexible;
        // Where the group sets sizes, the member fills its slot; where it does not, it keeps its
        // size and is aligned within the slot.
        if (SetsSize(axis))
            Place(*members[i], axis, place, slot);
        else
            Place(*members[i], axis, place + (slot - size) * AlignedPart(axis), size);
        place += slot + spacing;
    }
}

void GridLayout::SetCellSize(glm::vec2 size) {
    Set(*this, cellSize, size);
}
void GridLayout::SetSpacing(glm::vec2 distance) {
    Set(*this, spacing, distance);
}
void GridLayout::SetFixedCount(int count) {
    Set(*this, fixedCount, count);
}

int GridLayout::PerLine(int count) const {
    if (fixedCount > 0) return fixedCount;
    // Lines run across (axis 0), or down (axis 1) when the grid is filled by columns.
    const int along = isByColumns;
    const float step = cellSize[along] + spacing[along];
    // The last cell needs no spacing after it, so one is added to the room: 320 with cells of 100
    // and spacing 10 gives 330 / 110 = 3. The small addition keeps rounding from making that 2.
    const int fitting = step > 0 ? static_cast<int>((Room(along) + spacing[along] + 0.001f) / step) : count;
    // At least one, since Extent and Arrange divide by it.
    return std::max(1, fitting);
}

glm::ivec2 GridLayout::Extent(int count) const {
    const int perLine = PerLine(count);
    // Seven cells at three per line make 3 by 3, the last line counted in full; without cells
    // there are no lines.
    const glm::ivec2 extent(std::min(perLine, std::max(count, 1)), (count + perLine - 1) / perLine);
    return isByColumns ? glm::ivec2(extent.y, extent.x) : extent;
}

LayoutWish GridLayout::Wish(int axis) const {
    const float cells = float(Extent(static_cast<int>(Members().size()))[axis]);
    const float size = cells * cellSize[axis] + std::max(cells - 1, 0.0f) * spacing[axis] + PaddingAlong(axis);
    // Least equals preferred, so a grid does not give way when room is short.
    return {size, size, 0};
}

void GridLayout::Arrange(int axis) {
    const auto members = Members();
    // The first pass settles only the widths, which the members' own content needs. The places
    // wait for the second pass, when both sizes of the grid are known.
    if (axis == 0) {
        for (auto* member : members) Place(*member, 0, padding.x, cellSize.x);
        return;
    }
    const int count = static_cast<int>(members.size()), perLine = PerLine(count);
    const glm::ivec2 extent = Extent(count);
    const bool fromRight = startCorner == LayoutCorner::UpperRight || startCorner == LayoutCorner::LowerRight;
    const bool fromBelow = startCorner == LayoutCorner::LowerLeft || startCorner == LayoutCorner::LowerRight;
    glm::vec2 start;
    for (int i = 0; i < 2; ++i) start[i] = StartOf(Wish(i).preferred - PaddingAlong(i), i);
    for (int i = 0; i < count; ++i) {
        // With three per line, member 3 is at column 0 of row 1; starting from the right, it moves
        // to column 2.
        glm::ivec2 cell = isByColumns ? glm::ivec2(i / perLine, i % perLine) : glm::ivec2(i % perLine, i / perLine);
        if (fromRight) cell.x = extent.x - 1 - cell.x;
        if (fromBelow) cell.y = extent.y - 1 - cell.y;
        const glm::vec2 place = start + glm::vec2(cell) * (cellSize + spacing);
        Place(*members[size_t(i)], 0, place.x, cellSize.x);
        Place(*members[size_t(i)], 1, place.y, cellSize.y);
    }
}

void LayoutNow(SceneObject& object) {
    // Takes inactive objects along too, unlike the layout of whole canvases.
    ArrangeBelow(object, 0, Among::All);
    ArrangeBelow(object, 1, Among::All);
}

void LayoutAll() {
    for (auto* canvas : Canvas::Outermost()) LayOut(*canvas);
}

namespace {

void LayoutChanged() {
    static uint64_t lastChange = 0;  // that layouts have followed
    // All canvases are compared with the same earlier value; lastChange rises within the loop and
    // could hide an older change in a later canvas.
    const uint64_t before = lastChange;
    for (auto* canvas : Canvas::Outermost()) {
        if (canvas->Object().LastVisualChange() > before) LayOut(*canvas);
        // Read after the layout, so that changes the layout itself made do not call for another
        // one in the next frame.
        lastChange = std::max(lastChange, canvas->Object().LastVisualChange());
    }
}
const Frame::Step layout{Frame::Place::Layout, &LayoutChanged};

}  // namespace
}  // namespace engine
