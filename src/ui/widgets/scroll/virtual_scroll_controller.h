#pragma once

#include <functional>
#include <map>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/virtual_list.h"

namespace engine {
class LayoutGroup;
struct Rectangle;
}  // namespace engine

namespace client {

using namespace engine;

/// What all lists of VirtualScrollController share: which items are in sight, and where their cells lie. The layout
/// group on the content says how cells are arranged: in a row, a column or a grid. It is switched off, and the cells
/// are placed here. The content stretches over the viewport.
class VirtualScrollBase : public Component, public ItemCounter {
    DESCRIBE(VirtualScrollBase, Component,
             FIELDS(layoutGroup, bufferLines, preserveBufferedCells, scrollRect, ROWS(content)))

 public:
    enum class LayoutType { None, Horizontal, Vertical, Grid };

    /// After another dataList, or a change in it: fills all cells anew.
    void ForceRefresh();
    void ScrollToLast();
    /// After another size of the viewport.
    void UpdateSize();
    int Count() const override = 0;
    /// Raises when there is none.
    SceneObject& FirstCell() const { return *Shown().at(0); }

 protected:
    virtual SceneObject& Pattern() const = 0;
    virtual void Fill(SceneObject& cell, int index) = 0;

    /// The cells that are kept at all, or, where they are buffered, those in sight, in order.
    const std::vector<Ref<SceneObject>>& Shown() const { return preserveBufferedCells ? visibleCells : cells; }

 private:
    void Created() override;
    void LateUpdate() override;

    int Axis() const { return isSideways ? 0 : 1; }
    int PerLine() const { return counts[1 - Axis()]; }
    int PoolSize() const { return (counts[Axis()] + bufferLines) * PerLine(); }
    int Lines() const { return (Count() + PerLine() - 1) / PerLine(); }
    glm::vec2 Paddings() const;
    glm::vec2 CellSize(const SceneObject& cell) const;

    /// The sizes of viewport and cell, by which all else goes.
    glm::vec4 Measures() const { return {scrollRect->Viewport().Size(), CellSize(Pattern())}; }
    void CalculateCount();
    void CalculateLayout();
    SceneObject& MakeCell();
    void FillPool();
    void PlaceCell(SceneObject& cell, int index) const;
    void ApplyVisibleRange(bool force);
    void Rotate(int count);
    void OnScrollValueChanged() { ApplyVisibleRange(false); }

    struct Range {
        int first, last;
    };
    Range BufferedRange(const Rectangle& view) const;
    void UpdateBufferedCells(bool refreshData);

    Ref<LayoutGroup> layoutGroup;
    int bufferLines = 1;                 // beyond those in sight
    bool preserveBufferedCells = false;  // a cell stays with its item as long as that is near
    Ref<ScrollArea> scrollRect;
    Ref<RectTransform> content;

    LayoutType layoutType = LayoutType::None;
    bool isSideways = false;  // lines are columns, and the list runs to the right
    glm::vec2 pitch{0, 0}, spacing{0, 0};
    glm::ivec2 counts{1, 1};  // columns and rows that the viewport holds
    std::vector<Ref<SceneObject>> cells;
    int firstLine = -1;  // that the pool shows

    std::map<int, Ref<SceneObject>> retainedCells;  // by the item that each shows
    std::vector<std::map<int, Ref<SceneObject>>::node_type> spareCells;
    std::vector<Ref<SceneObject>> visibleCells;
    bool isUpdating = false;
    glm::vec4 measured{0, 0, 0, 0};
};
ENUM_NAMES(VirtualScrollBase::LayoutType, None, Horizontal, Vertical, Grid)

/// A list of any length with only as many cells as are needed to see it. A screen's list fixes what the cells and the
/// items are:
///
///     class PetScroll : public VirtualScrollController<BeastIcon, Pet> {
///         DESCRIBE(PetScroll, VirtualScrollBase, FIELDS(ROW(cellTemplate)))
///     };
///
///     list->OnCellUpdate = [](BeastIcon& cell, const Pet& pet) { … };
///     list->dataList = pets;      list->ForceRefresh();
template <class Cell, class Data>
class VirtualScrollController : public VirtualScrollBase {
 public:
    Ref<Cell> cellTemplate;
    std::vector<Data> dataList;
    /// Shows an item in a cell, which has shown another one before.
    std::function<void(Cell& cell, const Data& data)> OnCellUpdate;

    int Count() const override { return int(dataList.size()); }
    std::vector<Cell*> Cells() const {
        std::vector<Cell*> shown;
        for (const auto& cell : Shown()) shown.push_back(cell->template Get<Cell>());
        return shown;
    }

 private:
    SceneObject& Pattern() const override { return cellTemplate->Object(); }
    void Fill(SceneObject& cell, int index) override {
        if (OnCellUpdate) OnCellUpdate(*cell.Get<Cell>(), dataList[size_t(index)]);
    }
};

}  // namespace client
