#pragma once

#include <functional>
#include <map>

#include "engine/scene/component.h"

namespace engine {

class RectTransform;
class ScrollArea;

/// Rows or a grid made from a template, only for what is in sight of a scroll area on the same object or above. The
/// cells are direct children of its content.
///
///     list->SetSource({.count = [&] { return pets.size(); }, .fill = [&](SceneObject& cell, int i) { … }});
///     list->Refresh();
class VirtualList : public Component {
    DESCRIBE(VirtualList, Component,
             FIELDS(pattern, cellSize, spacing, padding, columns, isSideways, OPTIONAL(spareLines)))

 public:
    struct Source {
        std::function<int()> count;
        std::function<void(SceneObject& cell, int index)> fill;
        std::function<float(int index)> length;  ///< along the way of scrolling; none: the cell size
        std::function<void()> updated;           ///< after each refresh, also without rows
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
    int Count() const { return count; }

    void SetPattern(SceneObject* newPattern);
    void SetCellSize(glm::vec2 size);
    glm::vec2 CellSize() const { return cellSize; }
    void SetColumns(int perLine);
    int Columns() const { return columns; }
    void SetPadding(glm::vec4 edges);

 private:
    void Created() override;
    void Disabled() override;
    void Enabled() override { isStale = true; }
    void LateUpdate() override;

    ScrollArea* Area() const;
    RectTransform& Content() const;
    float LineStart(int line) const;
    float LineLength(int line) const;
    int Lines() const { return (count + columns - 1) / std::max(columns, 1); }
    void MeasureLines();
    void ShowVisible(bool fillAll);

    Ref<SceneObject> pattern;
    glm::vec2 cellSize{0, 0};  ///< 0: the template's own
    glm::vec2 spacing{0, 0};
    glm::vec4 padding{0, 0, 0, 0};  ///< left, right, top, bottom
    int columns = 1;                ///< cells per line
    bool isSideways = false;
    int spareLines = 1;  ///< kept ready on both sides

    Source source;
    int count = 0;
    std::vector<float> ends;  // of each line, when they differ in length
    std::map<int, Ref<SceneObject>> cells;
    std::vector<Ref<SceneObject>> unused;
    bool isStale = false;
    float shownAt = -1;
};

}  // namespace engine
