/*
 * Shows a list of records through a fixed pool of cells. Edits keep dataList and cellList in step
 * and drop the measured lineStarts; Refresh then takes all cells back, measures again, sizes the
 * content and hands cells to the lines in sight. Scrolling goes straight to that last step,
 * RefreshCellVisibility. One axis index picks x or y throughout, so the same code serves both
 * directions.
 */
#include "ui/widgets/infinite_scroll/infinite_scroll_views.h"

#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"

namespace client::Tessaly {

REGISTER(InfiniteCell)
REGISTER(InfiniteScrollViewBase)
REGISTER(VerticalInfiniteScrollView)
REGISTER(HorizontalInfiniteScrollView)
REGISTER(VerticalGridInfiniteScrollView)
REGISTER(HorizontalGridInfiniteScrollView)

void InfiniteScrollViewBase::Initialize(Arg args) {
    // Only the first call counts, and the edits and Refresh call this without arguments. Cells
    // that need args must get them before any of those.
    if (isInitialized) return;
    isInitialized = true;
    if (!scrollRect) scrollRect = Get<ScrollArea>();
    scrollRect->changed.Add(&InfiniteScrollViewBase::OnValueChanged, this);
    auto& pattern = cellTemplate->Object();
    pattern.SetActive(false);
    // Loops over a copy of the children, so that destroying one cannot disturb the loop.
    for (auto* child : std::vector(Content().Object().Children()))
        if (child != &pattern) child->Destroy();
    for (int i = 0; i < cellPoolSize; ++i) {
        const Ref<InfiniteCell> cell = pattern.Copy(&Content().Object()).Get<InfiniteCell>();
        // Looks onCellSelected up at each choice, so a handler set after this still gets called.
        cell->onSelected = [this](InfiniteCell& chosen) {
            if (onCellSelected) onCellSelected(chosen);
        };
        cell->Initialize(args).Forget();
        cellPool.push_back(cell);
    }
}

void InfiniteScrollViewBase::OnValueChanged(glm::vec2 position) {
    // Cells come first, so the handler finds isAtStart and isAtEnd up to date.
    RefreshCellVisibility();
    if (onValueChanged) onValueChanged(position);
}

// ---- where everything is

float InfiniteScrollViewBase::ViewLength() const {
    return scrollRect->Viewport().Size()[axis];
}

// How far the list is scrolled, growing towards its end. Sideways the content moves to negative x,
// so x = -120 gives 120; PlaceAt is the inverse.
float InfiniteScrollViewBase::Offset() const {
    const auto place = Content().AnchoredPosition();
    return axis == 0 ? -place.x : place.y;
}

glm::vec2 InfiniteScrollViewBase::PlaceAt(float offset) const {
    return axis == 0 ? glm::vec2(-offset, 0) : glm::vec2(0, offset);
}

int InfiniteScrollViewBase::LineCount() {
    // Rounds up: 7 records at 3 per line give (7 + 2) / 3 = 3 lines.
    const int perLine = CellsPerLine();
    return (int(dataList.size()) + perLine - 1) / perLine;
}

float InfiniteScrollViewBase::LineLength(int line) {
    return dataList[size_t(line * CellsPerLine())]->cellSize[axis];
}

// With top padding 10, spacing 5 and two lines of 80 this gives 10, 95 and 180. The end entry is
// there even for an empty list, so an empty lineStarts means not measured.
void InfiniteScrollViewBase::MeasureLines() {
    if (!lineStarts.empty()) return;
    float start = float(axis == 0 ? padding.left : padding.top);
    for (int line = 0; line < LineCount(); ++line) {
        lineStarts.push_back(start);
        start += LineLength(line) + Spacing()[axis];
    }
    lineStarts.push_back(start);
}

glm::vec2 InfiniteScrollViewBase::PositionOf(int index) {
    const int place = index % CellsPerLine(), across = 1 - axis;
    const float along = lineStarts[size_t(index / CellsPerLine())];
    const float aside = float(place) * (Spacing()[across] + dataList[size_t(index)]->cellSize[across]);
    if (axis == 0) return {along, -aside + float(padding.bottom - padding.top)};
    return {aside + float(padding.left - padding.right), -along};
}

// ---- cells

void InfiniteScrollViewBase::SetupCell(int index) {
    auto& slot = cellList[size_t(index)];
    if (slot) return;
    if (cellPool.empty()) {
        // Logged once in the view's life; a record that finds the pool empty stays without a cell
        // for now.
        if (!std::exchange(isPoolTooSmall, true))
            Log::Error("{}: {} cells are too few for what is in sight", Place(), cellPoolSize);
        return;
    }
    slot = cellPool.back();
    cellPool.pop_back();
    slot->Object().SetActive(true);
    slot->SetCellData(dataList[size_t(index)]);
    slot->Rect().SetAnchoredPosition(PositionOf(index));
}

void InfiniteScrollViewBase::RecycleCell(int index) {
    const auto cell = std::exchange(cellList[size_t(index)], nullptr);
    if (!cell) return;
    cellPool.push_back(cell);
    cell->Object().SetActive(false);
    cell->OnRecycle();
}

void InfiniteScrollViewBase::RefreshCellVisibility() {
    MeasureLines();
    const float start = Offset() - extendVisibleRange, end = Offset() + ViewLength() + extendVisibleRange;
    const int count = int(dataList.size()), perLine = CellsPerLine();
    const auto isInside = [&](int index) {
        const int line = index / perLine;
        return lineStarts[size_t(line)] + LineLength(line) >= start && lineStarts[size_t(line)] <= end;
    };
    // Recycling comes before handing out, or the pool could run dry while cells out of sight still
    // hold records.
    for (int i = 0; i < count; ++i)
        if (cellList[size_t(i)] && !isInside(i)) RecycleCell(i);
    const auto first = std::ranges::lower_bound(lineStarts, start) - lineStarts.begin();
    for (int i = std::max(int(first) - 1, 0) * perLine; i < count && lineStarts[size_t(i / perLine)] <= end; ++i) {
        if (!isInside(i)) continue;
        SetupCell(i);
        // Later records lie over earlier ones.
        if (const auto& cell = cellList[size_t(i)]) cell->Object().SetIndex(Content().Object().ChildCount());
    }
    const float spare = Content().SizeDelta()[axis] - ViewLength();
    if (spare > 0 && dataList.empty()) return;
    // Content that fits the view is at both ends at once. With content 1000 and view 400, spare is
    // 600 and the end counts from offset 599.999.
    isAtStart = spare <= 0 || Offset() <= 0.001f;
    isAtEnd = spare <= 0 || spare - Offset() <= 0.001f;
}

void InfiniteScrollViewBase::LayOut() {
    // Every cell goes back, since its record or place may have changed and SetupCell skips records
    // that already have one.
    for (int i = 0; i < int(cellList.size()); ++i) RecycleCell(i);
    lineStarts.clear();
    MeasureLines();
    auto size = Content().SizeDelta();
    size[axis] = lineStarts.back() + float(axis == 0 ? padding.right : padding.bottom);
    Content().SetSizeDelta(size);
    RefreshCellVisibility();
    if (onRefresh) onRefresh();
}

void InfiniteScrollViewBase::Refresh() {
    Initialize();
    // Without a length no line can be judged in sight properly, so the layout waits for the end of
    // the frame.
    if (ViewLength() > 0) return LayOut();
    LayOutLater().Forget();
}

/// The layout around it has not given it a size yet.
Task<> InfiniteScrollViewBase::LayOutLater() {
    co_await EndOfFrame(this);
    LayOut();
}

void InfiniteScrollViewBase::RectChanged() {
    if (scrollRect && onRectTransformUpdate) onRectTransformUpdate();
}

// ---- edits

void InfiniteScrollViewBase::Insert(int index, Record data) {
    Initialize();
    // Checked before anything changes, so a throw leaves the records as they were.
    if (index < 0 || index > int(dataList.size())) throw std::out_of_range("no such place in the list");
    dataList.insert(dataList.begin() + index, std::move(data));
    cellList.insert(cellList.begin() + index, nullptr);
    for (size_t i = size_t(index); i < dataList.size(); ++i) dataList[i]->index = int(i);
    lineStarts.clear();
}

void InfiniteScrollViewBase::Remove(int index, bool withRefresh) {
    Initialize();
    if (index < 0 || index >= int(dataList.size())) throw std::out_of_range("no such record in the list");
    // The correction below needs the old measures. At offset 500, removing an earlier record of 80
    // with spacing 5 moves the offset to 415, never below 0.
    MeasureLines();
    // What follows a record that was scrolled past keeps its place on the screen.
    if (CellsPerLine() == 1 && lineStarts[size_t(index)] < Offset())
        Content().SetAnchoredPosition(PlaceAt(std::max(Offset() - LineLength(index) - Spacing()[axis], 0.0f)));
    // Before the erase, or the cell would be lost to the pool.
    RecycleCell(index);
    dataList.erase(dataList.begin() + index);
    cellList.erase(cellList.begin() + index);
    for (size_t i = size_t(index); i < dataList.size(); ++i) dataList[i]->index = int(i);
    lineStarts.clear();
    // Several removals can share one layout by passing false, with a Refresh after the last.
    if (withRefresh) Refresh();
}

void InfiniteScrollViewBase::Clear() {
    Initialize();
    // A running snap would otherwise go on moving the content away from the start.
    StopSnapping();
    scrollRect->StopMovement();
    Content().SetAnchoredPosition({0, 0});
    for (int i = 0; i < int(cellList.size()); ++i) RecycleCell(i);
    dataList.clear();
    cellList.clear();
    Refresh();
}

// ---- snapping

void InfiniteScrollViewBase::Snap(int index, float duration) {
    // SnapLast on an empty list passes -1 and ends here.
    if (!isInitialized || index < 0 || index >= int(dataList.size())) return;
    MeasureLines();
    float offset = lineStarts[size_t(index / CellsPerLine())];
    // With view 400, cell 80 and line start 500, spare is 320: Start gives 500, Center 340, End
    // 180. The clamp uses the content size set by the last layout, so Refresh after edits before
    // snapping.
    const float spare = ViewLength() - dataList[size_t(index)]->cellSize[axis];
    if (snapAlign == SnapAlign::Center) offset -= spare / 2;
    if (snapAlign == SnapAlign::End) offset -= spare;
    offset = std::clamp(offset, 0.0f, std::max(Content().Size()[axis] - ViewLength(), 0.0f));
    if (offset == Offset()) return;

    StopSnapping();
    scrollRect->StopMovement();
    if (duration > 0) {
        snap = TweenAnchoredPosition(Content(), PlaceAt(offset), duration).SetEase(Ease::Linear);
    } else {
        Content().SetAnchoredPosition(PlaceAt(offset));
        // The content has jumped, so the cells are matched to the new place at once.
        RefreshCellVisibility();
    }
}

}  // namespace client::Tessaly
