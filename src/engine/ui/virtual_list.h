#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <map>
#include <unordered_map>

#include "engine/scene/component.h"

namespace engine {

class RectTransform;
class ScrollArea;

/// Tells how many items there are, where only those in sight have a row.
struct ItemCounter {
    virtual int Count() const = 0;

 protected:
    ~ItemCounter() = default;
};

/// Rows or a grid made from a template, only for what is in sight of a scroll area on the same object or above. The
/// cells are direct children of its content, in the order of the items.
///
///     list->Show<BeastIcon>(pets, [](BeastIcon& cell, const Pet& pet) { cell.SetPet(pet, true); });
class VirtualList : public Component, public ItemCounter {
    DESCRIBE(VirtualList, Component,
             FIELDS(OPTIONAL(pattern), cellSize, spacing, padding, columns, isSideways, OPTIONAL(spareLines),
                    OPTIONAL(loadRange)))

 public:
    static constexpr int lateOrder = 1;  ///< after the scroll area

    struct Source {
        std::function<int()> count;
        std::function<void(SceneObject& cell, int index)> fill;
        /// Along the way of scrolling, asked once for each line at a refresh; none: the cell size.
        std::function<float(int index)> length;
        /// A number for all that an item's length depends on: what has the same one is not measured again.
        std::function<int64_t(int index)> key;
        /// After each refresh, also without rows, and whenever scrolling brought or took cells.
        std::function<void()> updated;
        /// Once for each cell, and whenever one goes out of sight.
        std::function<void(SceneObject&cell)> made, left;
        /// It runs on at both ends, through indices below 0 too, and leaves the content's size alone.
        bool isEndless = false;
    };
    /// Takes its place with the next refresh, so that a source may also change while it fills a cell.
    void SetSource(Source newSource) { nextSource = std::make_shared<const Source>(std::move(newSource)); }

    /// Shows these items from now on, each in a cell with that component.
    template <class Cell, class Item, class Fill>
    void Show(std::vector<Item> items, Fill fill) {
        const auto kept = std::make_shared<const std::vector<Item>>(std::move(items));
        SetSource({.count = [kept] { return int(kept->size()); },
                   .fill = [kept, fill](SceneObject& cell,
                                        int index) { fill(*cell.Get<Cell>(), (*kept)[static_cast<size_t>(index)]); }});
        Refresh();
    }

    /// Fills every visible cell anew, before it returns.
    void Refresh();
    /// The same at the next layout; several calls are one.
    void RefreshLater() { isStale = true; }
    /// Shows a changed number of rows, and fills only those that come into sight.
    void RefreshNew();

    void ScrollTo(int index);
    /// Null for a cell out of sight.
    SceneObject* CellOf(int index) const;
    /// Those that the player can see at least a part of, in order.
    std::vector<SceneObject*> CellsInSight() const;
    int Count() const override { return count; }

    /// What an item takes along the way of scrolling, from the content's leading edge.
    struct Line {
        float start, length;
        float End() const { return start + length; }
    };
    Line LineOf(int index) const;

    /// What is set here shows with the next refresh, which comes by itself.
    void SetPattern(SceneObject* newPattern);
    void SetCellSize(glm::vec2 size) { Set(cellSize, size); }
    glm::vec2 CellSize() const;
    /// 0: as many as fit.
    void SetColumns(int perLine) { Set(columns, std::max(perLine, 0)); }
    int Columns() const { return perLine; }
    glm::vec4 Padding() const { return padding; }
    void SetPadding(glm::vec4 edges) { Set(padding, edges); }
    void SetSpacing(glm::vec2 distance) { Set(spacing, distance); }
    void SetSideways(bool runsToTheRight) { Set(isSideways, runsToTheRight); }
    bool IsSideways() const { return isSideways; }
    /// Keeps the cells within that rectangle ready, in place of the viewport and some lines around it.
    void SetLoadRange(const Ref<RectTransform>& area) { Set(loadRange, area); }

 protected:
    void Created() override;
    ScrollArea* Area() const;
    RectTransform& Content() const;
    /// What cells are copied from.
    virtual SceneObject* Pattern() const { return pattern.Get(); }
    /// Makes all cells anew at the next refresh, after a change of the pattern.
    void DropCells();
    /// Shows what scrolling, or another size of the viewport, brought into sight.
    void Follow();

 private:
    struct Range {
        float from, to;  // from the content's leading edge
        friend bool operator==(const Range&, const Range&) = default;
    };

    void Enabled() override { isStale = true; }  // shown again, it is laid out anew
    void LateUpdate() override;

    template <class T>
    void Set(T& field, T value) {
        field = value;
        isStale = true;
    }
    int FittingColumns() const;
    int Lines() const { return (count + perLine - 1) / perLine; }
    Line LineAt(int line) const;
    float LengthOf(int index);
    void Measure();
    Range Seen() const;
    /// The first and the last cell to show; the last one is lower when there is none.
    std::pair<int, int> CellsIn(const Range& range) const;
    /// Whether cells came or went.
    bool ShowVisible(bool fillAll);
    void ShowRows(bool fillAll);
    SceneObject& TakeCell();
    void Put(SceneObject& cell, int index) const;

    Ref<SceneObject> pattern;
    glm::vec2 cellSize{0, 0};  ///< 0: the template's own
    glm::vec2 spacing{0, 0};
    glm::vec4 padding{0, 0, 0, 0};  ///< left, right, top, bottom
    int columns = 1;                ///< cells per line; 0: as many as fit
    bool isSideways = false;
    int spareLines = 1;  ///< kept ready on both sides
    Ref<RectTransform> loadRange;

    std::shared_ptr<const Source> source = std::make_shared<const Source>(), nextSource;
    int count = 0, perLine = 1;
    std::vector<Line> lines;                     // when they differ in length
    std::unordered_map<int64_t, float> lengths;  // by the source's keys, for one width of the content
    float measuredAcross = 0;
    std::map<int, Ref<SceneObject>> cells;
    std::vector<Ref<SceneObject>> unused;
    bool isStale = false, isUpdating = false;
    Range shown{-1, -1};
};

}  // namespace engine
