#include "engine/ui/virtual_list.h"

#include "engine/scene/binding.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/scroll_area.h"

namespace engine {

REGISTER(VirtualList)

ScrollArea* VirtualList::Area() const {
    return Object().GetAbove<ScrollArea>();
}

RectTransform& VirtualList::Content() const {
    auto* area = Area();
    return area && area->Content() ? *area->Content() : Rect();
}

void VirtualList::Created() {
    if (pattern) pattern->SetActive(false);
}

void VirtualList::SetPattern(SceneObject* newPattern) {
    if (pattern == Ref<SceneObject>(newPattern)) return;
    Set(pattern, Ref<SceneObject>(newPattern));
    if (pattern) pattern->SetActive(false);
    for (const auto& [index, cell] : std::exchange(cells, {}))
        if (cell) cell->Destroy();
    for (const auto& cell : std::exchange(unused, {}))
        if (cell) cell->Destroy();
}

glm::vec2 VirtualList::CellSize() const {
    return cellSize == glm::vec2(0) && pattern ? pattern->Rect().Size() : cellSize;
}

void VirtualList::Refresh() {
    ShowRows(true);
}

void VirtualList::RefreshNew() {
    ShowRows(isStale);
}

void VirtualList::ShowRows(bool fillAll) {
    // Whoever fills a cell may well want another refresh: it comes after this one.
    isStale = isUpdating;
    if (isUpdating) return;
    count = source.count ? std::max(source.count(), 0) : 0;
    Measure();
    ShowVisible(fillAll);
    if (source.updated) source.updated();
}

void VirtualList::LateUpdate() {
    if (isStale) return Refresh();
    Follow();
}

void VirtualList::Follow() {
    if (Seen() != shown && ShowVisible(false) && source.updated) source.updated();
}

void VirtualList::Measure() {
    const float gap = isSideways ? spacing.x : spacing.y;
    const int number = Lines();
    lines.clear();
    float start = isSideways ? padding.x : padding.z;
    for (int line = 0; source.length && line < number; ++line) {
        lines.push_back({start, source.length(line * columns)});
        start += lines.back().length + gap;
    }
    float end = isSideways ? padding.x : padding.z;
    if (number > 0) end = LineAt(number - 1).start + LineAt(number - 1).length;
    auto& content = Content();
    glm::vec2 size = content.Size();
    const float length = end + (isSideways ? padding.y : padding.w);
    if (std::exchange(size[!isSideways], length) == length) return;
    content.SetSize(size);
    if (auto* area = Area()) area->KeepInside();
}

VirtualList::Line VirtualList::LineAt(int line) const {
    if (!lines.empty()) return lines[static_cast<size_t>(line)];
    const float length = CellSize()[!isSideways], gap = spacing[!isSideways];
    return {(isSideways ? padding.x : padding.z) + float(line) * (length + gap), length};
}

VirtualList::Range VirtualList::Seen() const {
    const auto& content = Content();
    const auto* area = Area();
    const auto seen = (loadRange ? *loadRange : area ? area->Viewport() : content).BoundsIn(content);
    const auto whole = content.Bounds();
    const float from = isSideways ? seen.x - whole.x : whole.Top() - seen.Top();
    return {from, from + (isSideways ? seen.width : seen.height)};
}

std::pair<int, int> VirtualList::CellsIn(const Range& range) const {
    const int number = Lines();
    if (number == 0) return {0, -1};
    int first, last;
    if (lines.empty()) {
        const float start = LineAt(0).start, step = std::max(LineAt(0).length + spacing[!isSideways], 1.0f);
        first = static_cast<int>(std::floor((range.from - start) / step));
        last = static_cast<int>(std::ceil((range.to - start) / step)) - 1;
    } else {
        const auto end = [](const Line& line) { return line.start + line.length; };
        first = static_cast<int>(std::ranges::upper_bound(lines, range.from, {}, end) - lines.begin());
        last = static_cast<int>(std::ranges::lower_bound(lines, range.to, {}, &Line::start) - lines.begin()) - 1;
    }
    const int spare = loadRange ? 0 : spareLines;
    first = std::clamp(first - spare, 0, number);
    last = std::clamp(last + spare, -1, number - 1);
    return {first * columns, std::min((last + 1) * columns, count) - 1};
}

bool VirtualList::ShowVisible(bool fillAll) {
    isUpdating = true;
    shown = Seen();
    const auto [first, last] = CellsIn(shown);
    bool hasChanged = false;
    for (auto cell = cells.begin(); cell != cells.end();) {
        if (cell->second && cell->first >= first && cell->first <= last) {
            ++cell;
            continue;
        }
        if (cell->second) {
            cell->second->SetActive(false);
            unused.push_back(cell->second);
        }
        cell = cells.erase(cell);
        hasChanged = true;
    }
    for (int index = first; index <= last && pattern; ++index) {
        auto& kept = cells[index];
        const bool isNew = !kept;
        if (isNew) kept = &TakeCell();
        const auto cell = kept;  // the call below may do anything
        Place(*cell, index);
        if ((isNew || fillAll) && source.fill) GuardListener(this, [&] { source.fill(*cell, index); });
        if (isNew && cell) cell->SetActive(true);
        hasChanged = hasChanged || isNew;
    }
    isUpdating = false;
    return hasChanged;
}

SceneObject& VirtualList::TakeCell() {
    while (!unused.empty()) {
        const auto cell = unused.back();
        unused.pop_back();
        if (cell) return *cell;
    }
    if (pattern->IsSwitchedOn()) pattern->SetActive(false);
    auto& cell = pattern->Copy(&Content().Object());
    cell.Rect().SetAnchors({0, 1}, {0, 1});
    return cell;
}

void VirtualList::Place(SceneObject& cell, int index) const {
    const Line line = LineAt(index / columns);
    const glm::vec2 pitch = CellSize() + spacing;
    glm::vec2 size = CellSize(), corner(padding.x, padding.z);
    size[!isSideways] = line.length;
    corner[!isSideways] = line.start;
    corner[isSideways] += float(index % columns) * pitch[isSideways];
    auto& rect = cell.Rect();
    rect.SetSizeDelta(size);
    rect.SetAnchoredPosition({corner.x + size.x * rect.Pivot().x, -corner.y - size.y * (1 - rect.Pivot().y)});
}

SceneObject* VirtualList::Cell(int index) const {
    const auto cell = cells.find(index);
    return cell == cells.end() ? nullptr : cell->second.Get();
}

void VirtualList::ScrollTo(int index) {
    if (isStale) Refresh();
    auto* area = Area();
    if (!area || count == 0) return;
    const float start = LineAt(std::clamp(index, 0, count - 1) / columns).start;
    const float spare = Content().Size()[!isSideways] - area->Viewport().Size()[!isSideways];
    if (spare <= 0) return;
    const float part = std::clamp(start / spare, 0.0f, 1.0f);
    area->SetPosition(isSideways ? glm::vec2(part, area->Position().y) : glm::vec2(area->Position().x, 1 - part));
    Follow();
}

}  // namespace engine
