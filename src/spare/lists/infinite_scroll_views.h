#pragma once

#include "engine/tween/tween.h"
#include "engine/ui/virtual_list.h"
#include "spare/lists/infinite_cell.h"

namespace client::Tessaly {

/// Where a record comes to rest in the viewport.
enum class SnapAlign { Start = 1, Center = 2, End = 3 };
ENUM_NAMES(SnapAlign, Start, Center, End)

/// A list of records, each as large as it says. Records stand in lines, of one cell or, in a grid, of several; a line
/// is as long as its first record. Edits show at the next Refresh.
///
///     view->Add(std::make_shared<InfiniteCellData>(glm::vec2(400, 80), name));      …      view->Refresh();
class InfiniteScrollViewBase : public VirtualList {
    DESCRIBE(InfiniteScrollViewBase, VirtualList, FIELDS(ROW(cellTemplate), snapAlign))

 public:
    using Record = std::shared_ptr<InfiniteCellData>;
    explicit InfiniteScrollViewBase(bool runsToTheRight = false);

    std::function<void(glm::vec2)> onValueChanged;  ///< after the list has scrolled
    std::function<void(InfiniteCell&)> onCellSelected;
    std::function<void()> onRefresh, onRectTransformUpdate;

    /// What each cell is handed when it is made.
    void Initialize(Arg args) { initialArgs = std::move(args); }
    void Refresh();

    const std::vector<Record>& DataList() const { return dataList; }
    void Add(Record data) { Insert(int(dataList.size()), std::move(data)); }
    /// These raise for a place outside the list.
    void Insert(int index, Record data);
    void Remove(int index, bool withRefresh = true);
    void Clear();

    /// Scrolls to a record in so many seconds.
    void Snap(int index, float duration);
    void SnapLast(float duration) { Snap(int(dataList.size()) - 1, duration); }
    void StopSnapping() { snap.Kill(); }

    virtual bool IsAtStart() const;
    virtual bool IsAtEnd() const;

 protected:
    /// How far the list is scrolled, and how much further it goes.
    float Offset() const;
    float Left() const;
    bool AllFits() const { return Offset() + Left() <= 0; }

 private:
    void Created() override;
    void RectChanged() override;
    SceneObject* Pattern() const override { return cellTemplate ? &cellTemplate->Object() : nullptr; }

    void ScrollBy(float distance);
    void Renumber(int from);

    Ref<InfiniteCell> cellTemplate;
    SnapAlign snapAlign = SnapAlign::Start;

    Arg initialArgs;
    std::vector<Record> dataList;
    Tween snap;
};

class VerticalInfiniteScrollView : public InfiniteScrollViewBase {
    DESCRIBE(VerticalInfiniteScrollView, InfiniteScrollViewBase)
};

class HorizontalInfiniteScrollView : public InfiniteScrollViewBase {
    DESCRIBE(HorizontalInfiniteScrollView, InfiniteScrollViewBase)

 public:
    HorizontalInfiniteScrollView() : InfiniteScrollViewBase(true) {}
};

/// It counts as at an end while the first or last record is partly in sight.
class VerticalGridInfiniteScrollView : public InfiniteScrollViewBase {
    DESCRIBE(VerticalGridInfiniteScrollView, InfiniteScrollViewBase, FIELDS(extendVisibleRange))

 public:
    bool IsAtStart() const override;
    bool IsAtEnd() const override;

 private:
    float extendVisibleRange = 0;  ///< so much more of the record must be in sight
};

class HorizontalGridInfiniteScrollView : public InfiniteScrollViewBase {
    DESCRIBE(HorizontalGridInfiniteScrollView, InfiniteScrollViewBase)

 public:
    HorizontalGridInfiniteScrollView() : InfiniteScrollViewBase(true) {}
};

}  // namespace client::Tessaly
