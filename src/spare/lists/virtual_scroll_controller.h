#pragma once

#include "engine/ui/virtual_list.h"

namespace client {

using namespace engine;

/// A long list that keeps what it shows. A screen's list says what its cells and items are:
///
///     class PetScroll : public VirtualScrollController<BeastIcon, std::shared_ptr<Pet>> {
///         DESCRIBE(PetScroll, VirtualList, FIELDS(ROW(cellTemplate)))
///     };
///
///     list->OnCellUpdate = [](BeastIcon& cell, const std::shared_ptr<Pet>& pet) { … };
///     list->dataList = pets;      list->ForceRefresh();
template <class Cell, class Data>
class VirtualScrollController : public VirtualList {
 public:
    VirtualScrollController() {
        SetSource({.count = [this] { return int(dataList.size()); },
                   .fill =
                       [this](SceneObject& cell, int index) {
                           const bool exists = size_t(index) < dataList.size();  // it may have become shorter meanwhile
                           if (exists && OnCellUpdate) OnCellUpdate(*cell.Get<Cell>(), dataList[size_t(index)]);
                       }});
    }

    Ref<Cell> cellTemplate;
    std::vector<Data> dataList;
    /// Shows an item in a cell, which has shown another one before.
    std::function<void(Cell& cell, const Data& data)> OnCellUpdate;

    /// After another dataList, or a change in it.
    void ForceRefresh() { Refresh(); }
    void ScrollToLast() {
        Refresh();
        ScrollTo(Count() - 1);
    }
    /// Those in sight, in order.
    std::vector<Cell*> Cells() const {
        std::vector<Cell*> shown;
        for (const auto* cell : CellsInSight()) shown.push_back(cell->template Get<Cell>());
        return shown;
    }

 private:
    SceneObject* Pattern() const override { return cellTemplate ? &cellTemplate->Object() : nullptr; }
};

}  // namespace client
