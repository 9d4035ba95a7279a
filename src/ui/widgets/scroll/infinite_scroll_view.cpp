/*
 * Scrolls a long list with a limited set of slots, whose sizes may differ. Initialize must come
 * first, as it makes the slots; SetLengthAndPosition then gives them numbers and places, and
 * RefreshAllCells fills them. LateUpdate moves slots between the ends of mCellData as the view
 * travels. The deque stays in list order with consecutive indices, and each place follows from the
 * neighbour's.
 */
#include "ui/widgets/scroll/infinite_scroll_view.h"

#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"

namespace client {

REGISTER(InfiniteScrollView)
REGISTER(InfiniteVerticalScroll)
REGISTER(InfiniteHorizontalScroll)
REGISTER(ScrollRow)

// ---- places

float InfiniteScrollView::SizeOf(const Slot& slot) const {
    return slot.object->Rect().Size()[axis] + spacing;
}

float InfiniteScrollView::StartOf(const Slot& slot) const {
    const auto place = slot.object->Rect().AnchoredPosition();
    // Starts grow along the list on both axes, although y falls on the way down.
    return axis == 0 ? place.x : -place.y;
}

void InfiniteScrollView::SetStart(const Slot& slot, float start) const {
    auto place = slot.object->Rect().AnchoredPosition();
    place[axis] = axis == 0 ? start : -start;
    slot.object->Rect().SetAnchoredPosition(place);
}

void InfiniteScrollView::SetLength(float to) const {
    auto size = Rect().Size();
    size[axis] = to;
    Rect().SetSize(size);
}

// ---- slots

void InfiniteScrollView::Initialize(const std::function<void(SceneObject&)>& initCallBack) {
    mPanel = Object().GetAbove<ScrollArea>();
    if (auto* layout = Get<LineLayout>()) {
        spacing = layout->Spacing();
        // The layout would fight over the places that are set here, so just its spacing is taken
        // over.
        layout->SwitchOn(false);
    }
    mCellData.clear();
    if (!mPanel || Object().ChildCount() == 0) return Log::Error("{}: no scroll area or no slot", Place());

    // The first child is both the pattern and the first slot.
    auto& pattern = Object().Child(0);
    mCellData.push_back({&pattern, 0});
    // Slots must cover three times the scroll area. At 600 with slots of 250, spacing included,
    // 1800 is needed, which gives 8 slots.
    const float size = SizeOf(mCellData.front()), needed = 3 * mPanel->Rect().Size()[axis];
    if (size <= 0) Log::Error("{}: slots without a size cannot be scrolled", Place());
    for (float total = size; size > 0 && total < needed; total += size)
        mCellData.push_back({&pattern.Copy(&Object()), int(mCellData.size())});
    for (const auto& slot : mCellData) {
        slot.object->SetActive(true);
        if (initCallBack) initCallBack(*slot.object);
    }
}

void InfiniteScrollView::Show(Slot& slot, int index) const {
    slot.index = index;
    slot.object->SetName(std::to_string(index));
}

void InfiniteScrollView::SetLengthAndPosition(int count, bool resetPosition) {
    // Nothing can be laid out before Initialize has made slots.
    if (mCellData.empty()) return;
    mMaxDataLen = count;
    mPanel->StopMovement();
    int first = 0;
    if (resetPosition) {
        Rect().SetAnchoredPosition({0, 0});
        mCellData.front().object->Rect().SetAnchoredPosition({0, 0});
    } else {
        auto& front = mCellData.front();
        // With 8 slots on items 20 to 27 and a new count of 24, the first becomes 16, and the
        // front slot moves back by 4 of its sizes. A larger count leaves the first at 20. With
        // fewer items than slots it is 0.
        first = std::max(0, std::min(mCellData.back().index + 1, count) - int(mCellData.size()));
        // What comes before a list that became shorter keeps its room.
        SetStart(front, first == 0 ? 0 : StartOf(front) - float(front.index - first) * SizeOf(front));
    }
    length = 0;
    for (auto& slot : mCellData) {
        Show(slot, first++);
        // Slots past the end keep their number but are hidden until the list grows.
        slot.object->SetActive(slot.index < count);
    }
    // The length below is read from these places, so they have to be set before it.
    UpdatePosition();
    for (const auto& slot : mCellData)
        if (slot.index < count) length = StartOf(slot) + SizeOf(slot) - spacing;
    SetLength(length);
}

void InfiniteScrollView::RefreshAllCells() {
    // Slots past the end are skipped, as they have no item to show.
    if (!mCellChangeCallBack) return;
    for (const auto& slot : mCellData)
        if (slot.index < mMaxDataLen) mCellChangeCallBack(slot.index, *slot.object);
}

void InfiniteScrollView::UpdatePosition() {
    // Goes from front to back because each start depends on the one before it.
    for (size_t i = 1; i < mCellData.size(); ++i)
        SetStart(mCellData[i], StartOf(mCellData[i - 1]) + SizeOf(mCellData[i - 1]));
}

/// Keeps as many slots ready before the viewport as behind it.
void InfiniteScrollView::LateUpdate() {
    if (mCellData.size() < 2) return;
    const auto view = mPanel->Rect().BoundsIn(Rect());
    const auto area = Rect().Bounds();
    // The view's edges are measured from the content's leading edge, left or top, to match
    // StartOf.
    const float start = axis == 0 ? view.x - area.x : area.Top() - view.Top(), end = start + view.Size()[axis];
    const auto before = [&] { return start - StartOf(mCellData.front()); };
    const auto behind = [&] { return StartOf(mCellData.back()) + SizeOf(mCellData.back()) - end; };

    // Moving a slot shifts the balance by about two sizes. With slots of 100, 500 before and 200
    // behind become 400 and 300. A smaller margin could make the other loop move the slot straight
    // back.
    while (mCellData.back().index < mMaxDataLen - 1 && before() - behind() > 2 * SizeOf(mCellData.front())) {
        const auto& last = mCellData.back();
        const int index = last.index + 1;
        const float place = StartOf(last) + SizeOf(last);
        mCellData.push_back(mCellData.front());
        mCellData.pop_front();
        auto& moved = mCellData.back();
        Show(moved, index);
        SetStart(moved, place);
        if (mCellChangeCallBack) mCellChangeCallBack(index, *moved.object);
        // Measured after the callback, which may have resized the slot. The list's length is thus
        // corrected as further items come into reach.
        length = std::max(length, place + SizeOf(moved) - spacing);
        SetLength(length);
    }
    while (mCellData.front().index > 0 && behind() - before() > 2 * SizeOf(mCellData.back())) {
        const auto& first = mCellData.front();
        const int index = first.index - 1;
        const float place = StartOf(first);
        mCellData.push_front(mCellData.back());
        mCellData.pop_back();
        auto& moved = mCellData.front();
        Show(moved, index);
        // The callback comes before the placing here: the slot must end where the old first one
        // starts, so its final size is needed.
        if (mCellChangeCallBack) mCellChangeCallBack(index, *moved.object);
        SetStart(moved, place - SizeOf(moved));
    }
}

// ---- rows of a grid

void ScrollRow::ChangeItem(int row) {
    // The items are gathered once. Children that are switched off at that moment stay out and do
    // not count in the numbering.
    if (mItems.empty())
        for (auto* child : Object().Children())
            if (child->IsSwitchedOn()) mItems.push_back(child);
    if (!mItemChanged) return;
    // With 4 items in a row, item 1 of row 2 has number 9. The callback's answer decides whether
    // it is shown, so a last row can stay partly empty.
    for (size_t i = 0; i < mItems.size(); ++i)
        mItems[i]->SetActive(mItemChanged(int(i) + row * int(mItems.size()), *mItems[i]));
}

}  // namespace client
