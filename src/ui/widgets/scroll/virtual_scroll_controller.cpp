/*
 * Shows a long list with few cells, which it places itself by the settings of the layout group.
 * Created reads those settings, and CalculateCount turns them into pitch and counts, on which all
 * placing rests. From then on scrolling leads to ApplyVisibleRange, which either rotates a pool
 * line by line or, with preserveBufferedCells, keeps a map from items to cells. The derived list
 * supplies Count, Pattern and Fill. A change of sizes is noticed in LateUpdate, but a change of
 * the data needs ForceRefresh.
 */
#include "ui/widgets/scroll/virtual_scroll_controller.h"

#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(VirtualScrollBase)

void VirtualScrollBase::Created() {
    // Left on, the group would arrange the cells against PlaceCell. It is still read for its
    // spacing, padding and alignment.
    layoutGroup->SwitchOn(false);
    Pattern().SetActive(false);
    if (const auto* grid = layoutGroup->As<GridLayout>()) {
        layoutType = LayoutType::Grid;
        isSideways = grid->IsByColumns();
    } else if (const auto* line = layoutGroup->As<LineLayout>()) {
        layoutType = line->IsColumn() ? LayoutType::Vertical : LayoutType::Horizontal;
        isSideways = !line->IsColumn();
    }
    Log::Info("LayoutGroup使用{}", NameOf(layoutType));
    CalculateCount();
    // The cells made here stay switched off until ApplyVisibleRange gives them items.
    if (!preserveBufferedCells) FillPool();
    measured = Measures();
    scrollRect->changed.Add(&VirtualScrollBase::OnScrollValueChanged, this);
}

void VirtualScrollBase::LateUpdate() {
    if (layoutType != LayoutType::None && Measures() != measured) UpdateSize();
}

// ---- sizes

glm::vec2 VirtualScrollBase::Paddings() const {
    // Padding holds left, right, top and bottom in x, y, z and w.
    const auto padding = layoutGroup->Padding();
    return {padding.x + padding.y, padding.z + padding.w};
}

glm::vec2 VirtualScrollBase::CellSize(const SceneObject& cell) const {
    const auto* grid = layoutGroup->As<GridLayout>();
    return grid ? grid->CellSize() : cell.Rect().Size();
}

// The viewport's room gets one more spacing, as n cells have n - 1 gaps. A grid that runs down,
// with cells of 100, spacing 10 and a viewport of 320 by 500, has a pitch of 110: 330 / 110 gives
// 3 columns, and 510 / 110 = 4.6 is rounded up to 5 rows. Across the list it rounds down, so that
// no column is cut off.
void VirtualScrollBase::CalculateCount() {
    if (layoutType == LayoutType::None) return Log::Error("無設置LayoutGroup，無法計算cell格式");
    spacing = {0, 0};
    if (const auto* grid = layoutGroup->As<GridLayout>())
        spacing = grid->Spacing();
    else
        spacing[Axis()] = layoutGroup->As<LineLayout>()->Spacing();
    pitch = CellSize(Pattern()) + spacing;
    const auto room = scrollRect->Viewport().Size() - Paddings() + spacing;
    counts = {1, 1};
    for (int axis = 0; axis < 2; ++axis) {
        if (pitch[axis] <= 0 || (axis != Axis() && layoutType != LayoutType::Grid)) continue;
        const float fitting = room[axis] / pitch[axis];
        // At least 1, since PerLine is a divisor in Lines and PlaceCell.
        counts[axis] = std::max(1, int(axis == Axis() ? std::ceil(fitting) : std::floor(fitting)));
    }
    if (pitch[Axis()] <= 0) Log::Error("{}: cells without a size cannot be listed", Place());
}

void VirtualScrollBase::CalculateLayout() {
    if (layoutType == LayoutType::None) return Log::Error("無設置LayoutGroup，無法計算content大小");
    const int axis = Axis();
    // The last line has no spacing after it: 10 items at 3 per line make 4 lines, and with a pitch
    // of 110 and spacing 10 that is 430. An empty list still gets the viewport's length below.
    const float length = float(Lines()) * pitch[axis] + Paddings()[axis] - spacing[axis];
    auto size = content->Size();
    size[axis] = std::max(length, scrollRect->Viewport().Size()[axis]);
    content->SetSize(size);
}

void VirtualScrollBase::PlaceCell(SceneObject& cell, int index) const {
    const auto size = CellSize(cell), area = content->Size();
    const glm::vec2 pivot(cell.Rect().Pivot().x, 1 - cell.Rect().Pivot().y);  // from the upper left corner, as places
    const auto padding = layoutGroup->Padding();
    glm::vec2 line{0, 0};
    line[Axis()] = float(index / PerLine());
    line[1 - Axis()] = float(index % PerLine());
    auto place = pitch * line + glm::vec2(padding.x, padding.z) + size * pivot;
    // A single row or column lies where its layout group aligns it.
    const int align = int(layoutGroup->Align());
    // The alignment counts in threes: the remainder tells left, center or right, the quotient top,
    // middle or bottom. 5 is thus right and middle.
    if (layoutType == LayoutType::Vertical && align % 3 == 1) place.x = area.x / 2;
    if (layoutType == LayoutType::Vertical && align % 3 == 2) place.x = area.x - padding.y - size.x * (1 - pivot.x);
    if (layoutType == LayoutType::Horizontal && align / 3 == 1) place.y = area.y / 2;
    if (layoutType == LayoutType::Horizontal && align / 3 == 2) place.y = area.y - padding.w - size.y * (1 - pivot.y);
    cell.Rect().SetSizeDelta(size);
    cell.Rect().SetAnchoredPosition({place.x, -place.y});
}

// ---- what the player sees

void VirtualScrollBase::ForceRefresh() {
    CalculateLayout();
    ApplyVisibleRange(true);
}

void VirtualScrollBase::ScrollToLast() {
    // The content has to grow first, or the end would be that of the old length.
    CalculateLayout();
    auto position = scrollRect->Position();
    position[Axis()] = isSideways ? 1 : 0;
    scrollRect->SetPosition(position);
    ApplyVisibleRange(true);
}

void VirtualScrollBase::UpdateSize() {
    CalculateCount();
    // Noted before the refresh, so that LateUpdate does not take the same change for a new one.
    measured = Measures();
    if (!preserveBufferedCells) FillPool();
    ForceRefresh();
    // Only buffered lists have spare cells. They leave `cells` before they are destroyed, so that
    // it holds none that are gone.
    for (const auto& spare : std::exchange(spareCells, {})) {
        std::erase(cells, spare.mapped());
        spare.mapped()->Destroy();
    }
}

/// Places count from the content's upper left corner.
SceneObject& VirtualScrollBase::MakeCell() {
    auto& cell = Pattern().Copy(&content->Object());
    // Read before the anchors move: once both lie on one point, the size delta alone makes up the
    // size.
    const auto size = cell.Rect().Size();
    cell.Rect().SetAnchors({0, 1}, {0, 1});
    cell.Rect().SetSizeDelta(size);
    cells.push_back(&cell);
    return cell;
}

void VirtualScrollBase::FillPool() {
    if (layoutType == LayoutType::None) return Log::Error("無設置LayoutGroup，無法計算cell數量");
    while (int(cells.size()) < PoolSize()) MakeCell().SetActive(false);
}

void VirtualScrollBase::ApplyVisibleRange(bool force) {
    const int axis = Axis();
    if (pitch[axis] <= 0) return;
    if (preserveBufferedCells) return UpdateBufferedCells(force);
    const float scrolled = isSideways ? -content->AnchoredPosition().x : content->AnchoredPosition().y;
    const int line = std::max(0, int(std::floor(scrolled / pitch[axis])));
    if (line == firstLine && !force) return;
    const int moved = (line - std::exchange(firstLine, line)) * PerLine();
    const bool areSomeKept = !force && std::abs(moved) < int(cells.size());
    if (areSomeKept) Rotate(moved);
    const int end = std::min(Count(), line * PerLine() + PoolSize());  // the viewport may have been larger
    for (int i = 0; i < int(cells.size()); ++i) {
        const int index = line * PerLine() + i, before = i + moved;
        auto& cell = *cells[size_t(i)];
        // `before` is the cell's place ahead of the rotation: in a pool of 18 moved by 3, cell 0
        // was at 3 and is kept, while cell 15 would have been at 18 and is filled anew. The switch
        // must be read before SetActive, as a cell that was off shows no current item.
        const bool isKept = areSomeKept && before >= 0 && before < int(cells.size()) && cell.IsSwitchedOn();
        cell.SetActive(index < end);
        if (index >= end || isKept) continue;
        PlaceCell(cell, index);
        Fill(cell, index);
    }
}

/// Brings cells from one end of the pool to the other, so that the rest can stay where they are.
void VirtualScrollBase::Rotate(int count) {
    // The count must be smaller than the pool, which the caller checks. Sibling order follows the
    // pool: going forward, the moved cells take the last cell's index one after another, each
    // pushing the earlier ones down; going back, they take rising indices from the first cell's
    // on.
    const auto first = count > 0 ? cells.begin() + count : cells.end() + count;
    int place = count > 0 ? cells.back()->Index() : cells.front()->Index();
    std::rotate(cells.begin(), first, cells.end());
    if (count > 0)
        for (auto cell = cells.end() - count; cell != cells.end(); ++cell) (*cell)->SetIndex(place);
    else
        for (auto cell = cells.begin(); cell != cells.begin() - count; ++cell) (*cell)->SetIndex(place++);
}

// ---- cells that stay with their items

/// A line counts as soon as more than a hair of it shows.
VirtualScrollBase::Range VirtualScrollBase::BufferedRange(const Rectangle& view) const {
    constexpr float hair = 0.001f;
    const auto area = content->Bounds();
    const int axis = Axis(), lastLine = std::max(Lines() - 1, 0), spare = std::max(bufferLines, 0);
    const float leading = isSideways ? layoutGroup->Padding().x : layoutGroup->Padding().z;
    const float start = (isSideways ? view.x - area.x : area.Top() - view.Top()) - leading;
    const float end = start + view.Size()[axis], extent = pitch[axis] - spacing[axis];
    const int first = int(std::floor((start - extent + hair) / pitch[axis])) + 1;
    const int last = int(std::ceil((end - hair) / pitch[axis])) - 1;
    // Clamped before the spare lines are added, so that a list pulled past its end keeps its last
    // lines. An empty list gives 0 to -1, and nothing is shown.
    return {PerLine() * std::max(std::clamp(first, 0, lastLine) - spare, 0),
            std::min(Count(), PerLine() * (std::min(std::clamp(last, 0, lastLine) + spare, lastLine) + 1)) - 1};
}

void VirtualScrollBase::UpdateBufferedCells(bool refreshData) {
    // Filling a cell may move the list and lead back here, while the map is being walked through.
    if (isUpdating) return;
    isUpdating = true;
    const ScopeExit done([this] { isUpdating = false; });

    const auto view = scrollRect->Viewport().BoundsIn(*content);
    const auto [first, last] = BufferedRange(view);
    bool hasChanged = refreshData;
    for (auto it = retainedCells.begin(); it != retainedCells.end();) {
        // The iterator moves on first, as extract takes the node out of the map.
        const auto here = it++;
        if (here->first >= first && here->first <= last) continue;
        auto& cell = *here->second;
        if (auto* resources = cell.Get<IRecyclableScrollCell>()) resources->RecycleScrollResources();
        cell.SetActive(false);
        spareCells.push_back(retainedCells.extract(here));
        hasChanged = true;
    }
    for (int index = first; index <= last; ++index) {
        const bool isNew = !retainedCells.contains(index);
        if (isNew && spareCells.empty()) {
            retainedCells[index] = &MakeCell();
        } else if (isNew) {
            // The node is used again under the new key, together with its cell.
            spareCells.back().key() = index;
            retainedCells.insert(std::move(spareCells.back()));
            spareCells.pop_back();
        }
        hasChanged |= isNew;
        if (!isNew && !refreshData) continue;
        auto& cell = *retainedCells[index];
        PlaceCell(cell, index);
        cell.SetActive(true);
        Fill(cell, index);
    }
    // Made anew even when no cell has changed, since a buffered one may have come into sight.
    visibleCells.clear();
    for (const auto& [index, cell] : retainedCells) {
        // Later items lie over earlier ones.
        if (hasChanged) cell->SetIndex(content->Object().ChildCount());
        if (cell->Rect().BoundsIn(*content).Overlaps(view)) visibleCells.push_back(cell);
    }
}

}  // namespace client
