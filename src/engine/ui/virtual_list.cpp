#include "engine/ui/virtual_list.h"

#include <algorithm>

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

void VirtualList::Disabled() {
    isStale = true;  // shown again, it is laid out anew
}

void VirtualList::SetPattern(SceneObject* newPattern) {
    if (pattern == Ref<SceneObject>(newPattern)) return;
    pattern = newPattern;
    if (pattern) pattern->SetActive(false);
    for (const auto& [index, cell] : std::exchange(cells, {}))
        if (cell) cell->Destroy();
    for (const auto& cell : std::exchange(unused, {}))
        if (cell) cell->Destroy();
    isStale = true;
}

void VirtualList::SetCellSize(glm::vec2 size) {
    cellSize = size;
    isStale = true;
}

void VirtualList::SetColumns(int perLine) {
    columns = std::max(perLine, 1);
    isStale = true;
}

void VirtualList::SetPadding(glm::vec4 edges) {
    padding = edges;
    isStale = true;
}

void VirtualList::Refresh() {
    isStale = false;
    count = source.count ? std::max(source.count(), 0) : 0;
    if (pattern && cellSize == glm::vec2(0)) cellSize = pattern->Rect().Size();
    MeasureLines();
    ShowVisible(true);
    if (source.updated) source.updated();
}

void VirtualList::RefreshNew() {
    count = source.count ? std::max(source.count(), 0) : 0;
    MeasureLines();
    ShowVisible(false);
    if (source.updated) source.updated();
}

void VirtualList::LateUpdate() {
    if (isStale) return Refresh();
    const auto place = Content().AnchoredPosition();
    if ((isSideways ? place.x : place.y) != shownAt) ShowVisible(false);
}

float VirtualList::LineLength(int line) const {
    return source.length ? source.length(line * columns) : isSideways ? cellSize.x : cellSize.y;
}

void VirtualList::MeasureLines() {
    ends.clear();
    const float gap = isSideways ? spacing.x : spacing.y;
    float end = isSideways ? padding.x : padding.z;
    if (source.length)
        for (int line = 0; line < Lines(); ++line) ends.push_back(end += LineLength(line) + (line > 0 ? gap : 0));
    else if (count > 0)
        end += float(Lines()) * (LineLength(0) + gap) - gap;
    const float length = end + (isSideways ? padding.y : padding.w);
    auto& content = Content();
    glm::vec2 size = content.Size();
    if (size[!isSideways] != length) {
        size[!isSideways] = length;
        content.SetSize(size);
        if (auto* area = Area()) area->KeepInside();
    }
}

float VirtualList::LineStart(int line) const {
    const float gap = isSideways ? spacing.x : spacing.y;
    if (!ends.empty()) return ends[size_t(line)] - LineLength(line);
    return (isSideways ? padding.x : padding.z) + float(line) * (LineLength(0) + gap);
}

void VirtualList::ShowVisible(bool fillAll) {
    auto& content = Content();
    shownAt = isSideways ? content.AnchoredPosition().x : content.AnchoredPosition().y;

    // The part of the content that the viewport shows, counted from the leading edge.
    const auto* area = Area();
    const auto seen = (area ? area->Viewport() : content).BoundsIn(content);
    const auto whole = content.Bounds();
    const float from = isSideways ? seen.x - whole.x : whole.Top() - seen.Top();
    const float to = from + (isSideways ? seen.width : seen.height);
    int first = 0, last = -1;
    if (count > 0 && !ends.empty()) {
        first = int(std::ranges::upper_bound(ends, from) - ends.begin());
        last = int(std::ranges::lower_bound(ends, to) - ends.begin());
    } else if (count > 0) {
        const float step = std::max(LineLength(0) + (isSideways ? spacing.x : spacing.y), 1.0f);
        const float start = isSideways ? padding.x : padding.z;
        first = int(std::floor((from - start) / step));
        last = int(std::floor((to - start) / step));
    }
    first = std::max(first - spareLines, 0) * columns;
    last = std::min((last + spareLines + 1) * columns, count) - 1;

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
    }
    for (int index = first; index <= last && pattern; ++index) {
        auto& cell = cells[index];
        const bool isNew = !cell;
        while (!cell && !unused.empty()) {
            cell = unused.back();
            unused.pop_back();
        }
        if (!cell) {
            cell = &pattern->Copy(&content.Object());
            cell->Rect().SetAnchors({0, 1}, {0, 1});
        }
        auto& rect = cell->Rect();
        const int line = index / columns, place = index % columns;
        glm::vec2 size = cellSize;
        size[!isSideways] = LineLength(line);
        const float across = isSideways ? padding.z + float(place) * (cellSize.y + spacing.y)
                                        : padding.x + float(place) * (cellSize.x + spacing.x);
        const glm::vec2 corner = isSideways ? glm::vec2(LineStart(line), across) : glm::vec2(across, LineStart(line));
        rect.SetSizeDelta(size);
        rect.SetAnchoredPosition({corner.x + size.x * rect.Pivot().x, -corner.y - size.y * (1 - rect.Pivot().y)});
        if ((isNew || fillAll) && source.fill) source.fill(*cell, index);
        cell->SetActive(true);
    }
}

SceneObject* VirtualList::Cell(int index) const {
    const auto cell = cells.find(index);
    return cell == cells.end() ? nullptr : cell->second.Get();
}

void VirtualList::ScrollTo(int index) {
    auto* area = Area();
    if (!area || count == 0) return;
    if (isStale) Refresh();
    const float start = LineStart(std::clamp(index, 0, count - 1) / columns);
    const glm::vec2 view = area->Viewport().Size(), whole = Content().Size();
    const float spare = whole[!isSideways] - view[!isSideways];
    if (spare <= 0) return;
    const float part = std::clamp(start / spare, 0.0f, 1.0f);
    area->SetPosition(isSideways ? glm::vec2(part, area->Position().y) : glm::vec2(area->Position().x, 1 - part));
    ShowVisible(false);
}

}  // namespace engine
