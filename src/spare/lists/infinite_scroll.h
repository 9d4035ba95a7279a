#pragma once

#include <optional>

#include "engine/ui/virtual_list.h"

namespace client {

using namespace engine;

/// Stands beside an InfiniteScroll and fills its rows.
struct IInfiniteScrollSetup {
    /// The rows are there.
    virtual void OnPostSetupItems() = 0;
    /// A row shows another item now. Numbers have no end in either direction, unless the list was given one.
    virtual void OnUpdateItem(int itemNumber, SceneObject& row) = 0;
    /// Before the rows are made.
    virtual void OnRefreshCellToOffset() = 0;

 protected:
    ~IInfiniteScrollSetup() = default;
};

/// A list on the content of a scroll area that runs on in both directions.
class InfiniteScroll : public VirtualList {
    DESCRIBE(InfiniteScroll, VirtualList)

 public:
    InfiniteScroll() { SetRows({}); }

    /// For those who are no component beside it.
    std::function<void(int itemNumber, SceneObject& row)> onUpdateItem;

    /// Makes the rows anew, from the first item on. Comes by itself at the start.
    void ResetView();
    /// Gives the list an end.
    void SetRows(std::optional<int> count);
    /// Puts so many copies of an item into each row that is made from now on.
    void AddCellItem(int count, const Ref<SceneObject>& item);

    using VirtualList::Area;

 private:
    void Started() override {
        if (!areRowsMade) ResetView();
    }
    std::vector<IInfiniteScrollSetup*> Setups() const;

    bool areRowsMade = false;
    std::vector<Ref<SceneObject>> cloneList;
};

/// Runs whichever way the scroll area above it moves.
class JapanInfiniteScroll : public InfiniteScroll {
    DESCRIBE(JapanInfiniteScroll, InfiniteScroll)

 private:
    void Created() override;
};

}  // namespace client
