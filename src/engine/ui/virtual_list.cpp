/*
 * Keeps cells only for the items in or near view and reuses those that leave it. A refresh takes
 * over the pending source, counts, measures the content, then places and fills cells; scrolling
 * repeats just the last step, once the seen range differs from the one shown. While cells are
 * being changed, isUpdating turns a nested refresh into a stale mark, which LateUpdate() picks up.
 * Distances along the way of scrolling run from the content's leading edge, with isSideways
 * choosing the axis.
 */
#include "engine/ui/virtual_list.h"

#include <algorithm>

#include "engine/base/log.h"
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
    if (auto* own = Pattern()) own->SetActive(false);
}

void VirtualList::SetPattern(SceneObject* newPattern) {
    if (pattern == Ref<SceneObject>(newPattern)) return;
    pattern = newPattern;
    if (pattern) pattern->SetActive(false);
    DropCells();
}

void VirtualList::DropCells() {
    isStale = true;
    // The members are emptied before the first cell goes, so nothing set off by Destroy() can find
    // a half-cleared list.
    for (const auto& [index, cell] : std::exchange(cells, {}))
        if (cell) cell->Destroy();
    for (const auto& cell : std::exchange(unused, {}))
        if (cell) cell->Destroy();
}

glm::vec2 VirtualList::CellSize() const {
    const auto* own = Pattern();
    return cellSize == glm::vec2(0) && own ? own->Rect().Size() : cellSize;
}

int VirtualList::FittingColumns() const {
    if (columns > 0) return columns;
    const int across = isSideways;  // lines run across the way of scrolling
    const auto* area = Area();
    // One spacing is added because n cells have only n - 1 gaps: 320 wide, padding 10 on both
    // sides, cells of 90 and spacing 10 give 310 / 100, so 3 columns.
    const float room = (area ? area->Viewport() : Content()).Size()[across] - padding[2 * across] -
                       padding[2 * across + 1] + spacing[across];
    return std::max(1, static_cast<int>(room / std::max(CellSize()[across] + spacing[across], 1.0f)));
}

void VirtualList::Refresh() {
    ShowRows(true);
}

void VirtualList::RefreshNew() {
    // A full refresh that is still due must be done here, since ShowRows() clears its mark.
    ShowRows(isStale);
}

void VirtualList::ShowRows(bool fillAll) {
    // Whoever fills a cell may well want another refresh: it comes after this one.
    isStale = isUpdating;
    if (isUpdating) return;
    if (nextSource) source = std::exchange(nextSource, nullptr);
    const auto used = source;  // also when what it calls refreshes the list with another one
    count = source->count ? std::max(source->count(), 0) : 0;
    // Must precede Measure() and ShowVisible(), which group the items into lines by it.
    perLine = FittingColumns();
    if (!Pattern() && count > 0) Log::Error("{}: a list without a template for its cells", Place());
    if (!source->isEndless) Measure();
    ShowVisible(fillAll);
    if (used->updated) used->updated();
}

void VirtualList::LateUpdate() {
    // A resized viewport can change how many columns fit, which moves every item to another line,
    // so following the scroll would not do.
    if (isStale || FittingColumns() != perLine) return Refresh();
    Follow();
}

void VirtualList::Follow() {
    if (isUpdating) return;  // it comes after that
    const auto used = source;
    if (Seen() != shown && ShowVisible(false) && used->updated) used->updated();
}

float VirtualList::LengthOf(int index) {
    if (!source->key) return source->length(index);
    // A single lookup finds the key or reserves its entry; only a new key costs a call to length.
    const auto [known, isNew] = lengths.try_emplace(source->key(index));
    if (isNew) known->second = source->length(index);
    return known->second;
}

void VirtualList::Measure() {
    const float leading = isSideways ? padding.x : padding.z, gap = spacing[!isSideways];
    const int number = Lines();
    auto& content = Content();
    glm::vec2 size = content.Size();
    // Lengths may depend on the extent across, as with wrapped text, so another width makes the
    // remembered ones useless.
    if (std::exchange(measuredAcross, size[isSideways]) != size[isSideways]) lengths.clear();
    lines.clear();
    float start = leading;
    // Without a length function lines stays empty, and LineAt() computes even lines instead.
    // Otherwise the first item of a line speaks for the whole line.
    for (int line = 0; source->length && line < number; ++line) {
        lines.push_back({start, LengthOf(line * perLine)});
        start = lines.back().End() + gap;
    }
    // No gap follows the last line: three lines of 50 with gap 10 and padding 5 at both ends start
    // at 5, 65 and 125, and make 180.
    const float length = (number > 0 ? LineAt(number - 1).End() : leading) + (isSideways ? padding.y : padding.w);
    if (std::exchange(size[!isSideways], length) == length) return;
    content.SetSize(size);
    // Done before ShowVisible() reads the seen range, which would otherwise lie beyond content
    // that became shorter.
    if (auto* area = Area()) area->KeepInside();
}

VirtualList::Line VirtualList::LineAt(int line) const {
    if (!lines.empty()) return lines[static_cast<size_t>(line)];
    const float length = CellSize()[!isSideways], gap = spacing[!isSideways];
    return {(isSideways ? padding.x : padding.z) + float(line) * (length + gap), length};
}

VirtualList::Line VirtualList::LineOf(int index) const {
    return LineAt(index / perLine);
}

VirtualList::Range VirtualList::Seen() const {
    const auto& content = Content();
    const auto* area = Area();
    const auto seen = (loadRange ? *loadRange : area ? area->Viewport() : content).BoundsIn(content);
    const auto whole = content.Bounds();
    // Since y grows upwards, the distance down is top minus top: a view whose top lies 120 below
    // the content's, 400 high, sees 120 to 520.
    const float from = isSideways ? seen.x - whole.x : whole.Top() - seen.Top();
    return {from, from + (isSideways ? seen.width : seen.height)};
}

std::pair<int, int> VirtualList::CellsIn(const Range& range) const {
    const int number = Lines(), spare = loadRange ? 0 : spareLines;
    if (number == 0 && !source->isEndless) return {0, -1};
    int first, last;
    if (lines.empty()) {
        const float start = LineAt(0).start, step = std::max(LineAt(0).length + spacing[!isSideways], 1.0f);
        // Lines of 100 without gaps, seen from 250 to 600, give 2 to 5: a line that starts just at
        // 600 is not in sight. One spare line makes that 1 to 6.
        first = static_cast<int>(std::floor((range.from - start) / step)) - spare;
        last = static_cast<int>(std::ceil((range.to - start) / step)) - 1 + spare;
    } else {
        // The first line that ends after the range begins, and below the last one that starts
        // before it ends. Both searches rely on lines standing in order.
        first = static_cast<int>(std::ranges::upper_bound(lines, range.from, {}, &Line::End) - lines.begin()) - spare;
        last =
            static_cast<int>(std::ranges::lower_bound(lines, range.to, {}, &Line::start) - lines.begin()) - 1 + spare;
    }
    if (source->isEndless) return {first * perLine, (last + 1) * perLine - 1};
    // These limits let a view wholly past either end yield a last cell below the first, so nothing
    // is shown.
    first = std::clamp(first, 0, number);
    last = std::clamp(last, -1, number - 1);
    // The last line may be part full: 10 items in lines of 4 end at index 9, not 11.
    return {first * perLine, std::min((last + 1) * perLine, count) - 1};
}

bool VirtualList::ShowVisible(bool fillAll) {
    isUpdating = true;
    shown = Seen();
    const auto [first, last] = CellsIn(shown);
    // Marks where the cells that leave now begin, so that those already waiting are not told
    // again.
    const size_t before = unused.size();
    bool hasChanged = std::erase_if(cells, [&, first = first, last = last](const auto& entry) {
                          const auto& [index, cell] = entry;
                          if (cell && index >= first && index <= last) return false;
                          if (cell) unused.push_back(cell);
                          return true;
                      }) > 0;
    // A copy, because a listener may drop the cells and so empty unused during the loop.
    for (const auto& cell : std::vector(unused.begin() + static_cast<ptrdiff_t>(before), unused.end())) {
        cell->SetActive(false);
        if (source->left) GuardListener(this, [&] { source->left(*cell); });
    }
    for (int index = first; index <= last && Pattern(); ++index) {
        const auto known = cells.find(index);
        const bool isNew = known == cells.end() || !known->second;
        const Ref<SceneObject> cell = isNew ? &TakeCell() : known->second;
        if (isNew) {
            // Later items lie over earlier ones.
            const auto next = cells.upper_bound(index);
            const auto* above = next == cells.end() ? nullptr : next->second.Get();
            // A cell goes just before the next later one. Taking it from a lower place moves that
            // one down by one: from 2, with the later cell at 5, it goes to 4.
            cell->SetIndex(above ? above->Index() - (cell->Index() < above->Index()) : Content().Object().ChildCount());
            cells[index] = cell;
        }
        // Kept cells are placed again too, as a new measurement may have moved their lines.
        Put(*cell, index);
        if ((isNew || fillAll) && source->fill) GuardListener(this, [&] { source->fill(*cell, index); });
        // Switched on only after filling, so a reused cell does not appear with its former item.
        // Filling may also have destroyed it, hence the check.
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
    auto& own = *Pattern();
    if (own.IsSwitchedOn()) own.SetActive(false);
    auto& cell = own.Copy(&Content().Object());
    // With both anchors in the upper left corner, the size delta is the size itself and positions
    // count from that corner, as Put() needs.
    cell.Rect().SetAnchors({0, 1}, {0, 1});
    if (source->made) GuardListener(this, [&] { source->made(cell); });
    return cell;
}

void VirtualList::Put(SceneObject& cell, int index) const {
    const Line line = LineOf(index);
    const glm::vec2 pitch = CellSize() + spacing;
    glm::vec2 size = CellSize(), corner(padding.x, padding.z);
    size[!isSideways] = line.length;
    corner[!isSideways] = line.start;
    corner[isSideways] += float(index % perLine) * pitch[isSideways];
    auto& rect = cell.Rect();
    rect.SetSizeDelta(size);
    // The position is that of the pivot, with y negative downwards: a cell of 100 by 40 at corner
    // (10, 50) with a centred pivot goes to (60, -70).
    rect.SetAnchoredPosition({corner.x + size.x * rect.Pivot().x, -corner.y - size.y * (1 - rect.Pivot().y)});
}

SceneObject* VirtualList::CellOf(int index) const {
    const auto cell = cells.find(index);
    return cell == cells.end() ? nullptr : cell->second.Get();
}

std::vector<SceneObject*> VirtualList::CellsInSight() const {
    std::vector<SceneObject*> inSight;
    const auto* area = Area();
    auto view = (area ? area->Viewport() : Content()).BoundsIn(Content());
    constexpr float hair = 0.5f;  // far down a long list places are no more exact
    view = Rectangle::Between(view.LowerLeft() + hair, view.UpperRight() - hair);
    // Spare cells and those of a load range exist out of sight too, so each is tested against the
    // viewport.
    for (const auto& [index, cell] : cells)
        if (cell && cell->Rect().BoundsIn(Content()).Overlaps(view)) inSight.push_back(cell.Get());
    return inSight;
}

void VirtualList::ScrollTo(int index) {
    // Positions below need the current count and lines.
    if (isStale) Refresh();
    auto* area = Area();
    if (!area || count == 0) return;
    // With the first one comes what stands above it.
    const float start = index <= 0 ? 0 : LineOf(std::min(index, count - 1)).start;
    const float spare = Content().Size()[!isSideways] - area->Viewport().Size()[!isSideways];
    if (spare <= 0) return;
    const float part = std::clamp(start / spare, 0.0f, 1.0f);
    // Vertically 1 is the top: for a start of 300, content of 1000 and a view of 400, the part is
    // 300 / 600 and the position 1 - 0.5.
    area->SetPosition(isSideways ? glm::vec2(part, area->Position().y) : glm::vec2(area->Position().x, 1 - part));
    // Brings the cells in now instead of at the next LateUpdate(), so a caller can ask CellOf()
    // right away.
    Follow();
}

}  // namespace engine
