#pragma once

#include <algorithm>
#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <map>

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
/// cells are direct children of its content.
///
///     list->SetSource({.count = [&] { return pets.size(); }, .fill = [&](SceneObject& cell, int i) { … }});
///     list->Refresh();
class VirtualList : public Component, public ItemCounter {
    DESCRIBE(VirtualList, Component,
             FIELDS(pattern, cellSize, spacing, padding, columns, isSideways, OPTIONAL(spareLines),
                    OPTIONAL(loadRange)))

 public:
    struct Source {
        std::function<int()> count;
        std::function<void(SceneObject& cell, int index)> fill;
        /// Along the way of scrolling, asked once for each line at a refresh; none: the cell size.
        std::function<float(int index)> length;
        /// After each refresh, also without rows, and whenever scrolling brought or took cells.
        std::function<void()> updated;
    };
    void SetSource(Source newSource) { source = std::move(newSource); }

    /// Fills every visible cell anew, before it returns.
    void Refresh();
    /// The same at the next layout; several calls are one.
    void RefreshLater() { isStale = true; }
    /// Shows a changed number of rows, and fills only those that come into sight.
    void RefreshNew();

    void ScrollTo(int index);
    /// Null for a cell out of sight.
    SceneObject* Cell(int index) const;
    int Count() const override { return count; }

    /// What is set here shows with the next refresh, which comes by itself.
    void SetPattern(SceneObject* newPattern);
    void SetCellSize(glm::vec2 size) { Set(cellSize, size); }
    glm::vec2 CellSize() const;
    void SetColumns(int perLine) { Set(columns, std::max(perLine, 1)); }
    int Columns() const { return columns; }
    void SetPadding(glm::vec4 edges) { Set(padding, edges); }
    void SetSpacing(glm::vec2 distance) { Set(spacing, distance); }
    /// Keeps the cells within that rectangle ready, in place of the viewport and some lines around it.
    void SetLoadRange(RectTransform* area) { Set(loadRange, Ref<RectTransform>(area)); }

 private:
    struct Line {
        float start, length;
    };
    struct Range {
        float from, to;  // from the content's leading edge
        friend bool operator==(const Range&, const Range&) = default;
    };

    void Created() override;
    void Enabled() override { isStale = true; }  // shown again, it is laid out anew
    void LateUpdate() override;

    template <class T>
    void Set(T& field, T value) {
        field = value;
        isStale = true;
    }
    ScrollArea* Area() const;
    RectTransform& Content() const;
    int Lines() const { return (count + columns - 1) / columns; }
    Line LineAt(int line) const;
    void Measure();
    Range Seen() const;
    /// The first and the last cell to show; the last one is lower when there is none.
    std::pair<int, int> CellsIn(const Range& range) const;
    /// Whether cells came or went.
    bool ShowVisible(bool fillAll);
    void ShowRows(bool fillAll);
    /// Shows what scrolling, or another size of the viewport, brought into sight.
    void Follow();
    SceneObject& TakeCell();
    void Place(SceneObject& cell, int index) const;

    Ref<SceneObject> pattern;
    glm::vec2 cellSize{0, 0};  ///< 0: the template's own
    glm::vec2 spacing{0, 0};
    glm::vec4 padding{0, 0, 0, 0};  ///< left, right, top, bottom
    int columns = 1;                ///< cells per line
    bool isSideways = false;
    int spareLines = 1;  ///< kept ready on both sides
    Ref<RectTransform> loadRange;

    Source source;
    int count = 0;
    std::vector<Line> lines;  // when they differ in length
    std::map<int, Ref<SceneObject>> cells;
    std::vector<Ref<SceneObject>> unused;
    bool isStale = false, isUpdating = false;
    Range shown{-1, -1};
};

}  // namespace engine
