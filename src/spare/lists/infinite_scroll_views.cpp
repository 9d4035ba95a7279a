/*
 * Shows a list of records, each with its own cell size, through reused cells. The source set in
 * the constructor reads dataList directly, so edits change the records first and Refresh brings
 * the cells into line. Positions are measured as an offset from the start along the running axis,
 * which lets scrolling, edits and snapping share the same code for both directions.
 */
#include "spare/lists/infinite_scroll_views.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"

namespace client::Tessaly {

REGISTER(InfiniteCell)
REGISTER(InfiniteScrollViewBase)
REGISTER(VerticalInfiniteScrollView)
REGISTER(HorizontalInfiniteScrollView)
REGISTER(VerticalGridInfiniteScrollView)
REGISTER(HorizontalGridInfiniteScrollView)

InfiniteScrollViewBase::InfiniteScrollViewBase(bool runsToTheRight) {
    SetSideways(runsToTheRight);
    SetSource({.count = [this] { return int(dataList.size()); },
               .fill =
                   [this](SceneObject& cell, int index) {
                       const bool exists = size_t(index) < dataList.size();  // it may have been removed meanwhile
                       if (exists) cell.Get<InfiniteCell>()->SetCellData(dataList[size_t(index)]);
                   },
               .length = [this](int index) { return dataList[size_t(index)]->cellSize[!IsSideways()]; },
               .made =
                   [this](SceneObject& object) {
                       auto& cell = *object.Get<InfiniteCell>();
                       // onCellSelected is read when a cell is chosen, so it may be set after the
                       // cells are made.
                       cell.onSelected = [this](InfiniteCell& chosen) {
                           if (onCellSelected) onCellSelected(chosen);
                       };
                       // Nobody waits for this task, so a cell may get its first record before a
                       // longer Initialize has finished.
                       cell.Initialize(initialArgs).Forget();
                   },
               .left = [](SceneObject& cell) { cell.Get<InfiniteCell>()->OnRecycle(); }});
}

void InfiniteScrollViewBase::Created() {
    VirtualList::Created();
    Area()->changed.Add([view = Ref<InfiniteScrollViewBase>(this)](glm::vec2 position) {
        if (!view) return;
        // Follow comes before the listener, which therefore runs after the view has dealt with the
        // new position.
        view->Follow();
        if (view->onValueChanged) view->onValueChanged(position);
    });
}

void InfiniteScrollViewBase::RectChanged() {
    if (onRectTransformUpdate) onRectTransformUpdate();
}

void InfiniteScrollViewBase::Refresh() {
    VirtualList::Refresh();
    if (onRefresh) onRefresh();
}

// ---- where it stands

float InfiniteScrollViewBase::Offset() const {
    // Scrolling on moves the content left, to negative x, or up, to positive y. The sign is turned
    // so that the offset grows either way.
    const auto place = Content().AnchoredPosition();
    return IsSideways() ? -place.x : place.y;
}

float InfiniteScrollViewBase::Left() const {
    // Serves as a vector index: 0 for x when sideways, 1 for y otherwise. Content of 1000 in a
    // viewport of 400 at offset 150 has 450 left.
    const int axis = !IsSideways();
    return Content().Size()[axis] - Area()->Viewport().Size()[axis] - Offset();
}

bool InfiniteScrollViewBase::IsAtStart() const {
    return Offset() <= 0.001f;
}

bool InfiniteScrollViewBase::IsAtEnd() const {
    return Left() <= 0.001f;
}

bool VerticalGridInfiniteScrollView::IsAtStart() const {
    // The grid counts as at its start while still within the first row. With a range of 20 and
    // cells 80 high, offset 60 is the last that passes.
    return AllFits() || Offset() + extendVisibleRange <= DataList().front()->cellSize.y;
}

bool VerticalGridInfiniteScrollView::IsAtEnd() const {
    return AllFits() || Left() + extendVisibleRange <= DataList().back()->cellSize.y;
}

void InfiniteScrollViewBase::ScrollBy(float distance) {
    Content().SetAnchoredPosition(Content().AnchoredPosition() +
                                  (IsSideways() ? glm::vec2(-distance, 0) : glm::vec2(0, distance)));
}

// ---- edits

void InfiniteScrollViewBase::Renumber(int from) {
    for (size_t i = size_t(from); i < dataList.size(); ++i) dataList[i]->index = int(i);
}

void InfiniteScrollViewBase::Insert(int index, Record data) {
    // An index equal to the size is allowed and appends. Insert does not refresh, so the caller
    // has to.
    if (index < 0 || index > int(dataList.size())) throw std::out_of_range("no such place in the list");
    dataList.insert(dataList.begin() + index, std::move(data));
    Renumber(index);
}

// The scroll correction needs the record's line and so runs before the erase. If lines start at
// 200 and 300 and the offset is 250, the content goes back by 100. It never goes back further than
// the offset itself. Without withRefresh the caller has to refresh later.
void InfiniteScrollViewBase::Remove(int index, bool withRefresh) {
    if (index < 0 || index >= int(dataList.size())) throw std::out_of_range("no such record in the list");
    // What follows a record that was scrolled past keeps its place on the screen.
    if (index + 1 < Count() && Columns() == 1 && LineOf(index).start < Offset())
        ScrollBy(-std::min(LineOf(index + 1).start - LineOf(index).start, Offset()));
    dataList.erase(dataList.begin() + index);
    Renumber(index);
    if (withRefresh) Refresh();
}

void InfiniteScrollViewBase::Clear() {
    // A running snap or leftover momentum would move the content again after it is put back to the
    // start.
    StopSnapping();
    Area()->StopMovement();
    ScrollBy(-Offset());
    dataList.clear();
    Refresh();
}

// ---- snapping

void InfiniteScrollViewBase::Snap(int index, float duration) {
    // Both counts matter, as the index is used for LineOf and for dataList.
    if (index < 0 || index >= std::min(Count(), int(dataList.size()))) return;
    const int axis = !IsSideways();
    const float room = Area()->Viewport().Size()[axis], spare = room - dataList[size_t(index)]->cellSize[axis];
    // For a cell of 100 at 600 in a viewport of 400, spare is 300: the offset becomes 600 for the
    // start, 450 for the centre and 300 for the end.
    float offset = LineOf(index).start;
    if (snapAlign == SnapAlign::Center) offset -= spare / 2;
    if (snapAlign == SnapAlign::End) offset -= spare;
    // The inner max keeps the upper bound from going below 0 when the content is shorter than the
    // viewport, which clamp does not allow.
    offset = std::clamp(offset, 0.0f, std::max(Content().Size()[axis] - room, 0.0f));
    if (offset == Offset()) return;

    StopSnapping();
    Area()->StopMovement();
    if (duration <= 0) {
        ScrollBy(offset - Offset());
        return Follow();
    }
    const glm::vec2 place = IsSideways() ? glm::vec2(-offset, 0) : glm::vec2(0, offset);
    snap = TweenAnchoredPosition(Content(), place, duration).SetEase(Ease::Linear);
}

}  // namespace client::Tessaly
