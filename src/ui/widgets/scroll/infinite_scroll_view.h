#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "engine/scene/component.h"

namespace engine {
class ScrollArea;
}

namespace client {

using namespace engine;

/// A list of any length on the content of a scroll area, shown by a fixed number of slots, which may differ in size.
/// The content's first child is the pattern of the slots, and a layout group beside the list says how far apart they
/// are. The content grows as the player scrolls on.
///
///     list->SetDelegate([](int index, SceneObject& slot) { … });
///     list->Initialize();
///     list->SetLengthAndPosition(count, true);      list->RefreshAllCells();
class InfiniteScrollView : public Component {
    DESCRIBE(InfiniteScrollView, Component)

 public:
    explicit InfiniteScrollView(int scrollAxis = 1) : axis(scrollAxis) {}

    /// Makes the slots; each is handed over once.
    void Initialize(const std::function<void(SceneObject& slot)>& initCallBack = {});
    void SetDelegate(std::function<void(int index, SceneObject& slot)> changeCallBack) {
        mCellChangeCallBack = std::move(changeCallBack);
    }
    /// Another length, from the first item on or where the player is.
    void SetLengthAndPosition(int count, bool resetPosition);
    void RefreshAllCells();
    /// Puts the slots one after another again, after a change of their sizes.
    void UpdatePosition();

 private:
    void LateUpdate() override;

    struct Slot {
        Ref<SceneObject> object;
        int index;
    };
    /// To the next slot.
    float SizeOf(const Slot& slot) const;
    /// From the list's beginning.
    float StartOf(const Slot& slot) const;
    void SetStart(const Slot& slot, float start) const;
    void SetLength(float length) const;
    void Show(Slot& slot, int index) const;

    const int axis;  // 0 for a list that runs to the right, 1 for one that runs down
    Ref<ScrollArea> mPanel;
    std::deque<Slot> mCellData;
    int mMaxDataLen = 0;
    float spacing = 0, length = 0;
    std::function<void(int, SceneObject&)> mCellChangeCallBack;
};

class InfiniteVerticalScroll : public InfiniteScrollView {
    DESCRIBE(InfiniteVerticalScroll, InfiniteScrollView)

 public:
    InfiniteVerticalScroll() : InfiniteScrollView(1) {}
};

class InfiniteHorizontalScroll : public InfiniteScrollView {
    DESCRIBE(InfiniteHorizontalScroll, InfiniteScrollView)

 public:
    InfiniteHorizontalScroll() : InfiniteScrollView(0) {}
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
