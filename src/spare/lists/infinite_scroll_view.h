#pragma once

#include "engine/ui/virtual_list.h"

namespace client {

using namespace engine;

/// A list on the content of a scroll area. The content's first child is the pattern of its slots, and a layout group
/// beside the list says how far apart they are.
///
///     list->SetDelegate([](int index, SceneObject& slot) { … });
///     list->Initialize();
///     list->SetLengthAndPosition(count, true);
class InfiniteScrollView : public VirtualList {
    DESCRIBE(InfiniteScrollView, VirtualList)

 public:
    explicit InfiniteScrollView(bool runsToTheRight = false) { SetSideways(runsToTheRight); }

    /// Each slot is handed over once, when it is made.
    void Initialize(std::function<void(SceneObject& slot)> initCallBack = {});
    void SetDelegate(std::function<void(int index, SceneObject& slot)> changeCallBack) {
        mCellChangeCallBack = std::move(changeCallBack);
    }
    /// Another length, from the first item on or where the player is.
    void SetLengthAndPosition(int count, bool resetPosition);
    void RefreshAllCells() { Refresh(); }

 private:
    int mMaxDataLen = 0;
    std::function<void(int, SceneObject&)> mCellChangeCallBack;
};

class InfiniteVerticalScroll : public InfiniteScrollView {
    DESCRIBE(InfiniteVerticalScroll, InfiniteScrollView)
};

class InfiniteHorizontalScroll : public InfiniteScrollView {
    DESCRIBE(InfiniteHorizontalScroll, InfiniteScrollView)

 public:
    InfiniteHorizontalScroll() : InfiniteScrollView(true) {}
};

/// A slot that holds several items, so that a list becomes a grid.
class ScrollRow : public Component {
    DESCRIBE(ScrollRow, Component)

 public:
    /// Shows an item's data in its place; false hides it, as beyond the end.
    std::function<bool(int index, SceneObject& item)> mItemChanged;

    void ChangeItem(int row);

 private:
    std::vector<Ref<SceneObject>> mItems;
};

}  // namespace client
