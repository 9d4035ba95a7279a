#pragma once

#include "engine/tween/tween.h"
#include "engine/ui/scroll_area.h"
#include "ui/widgets/infinite_scroll/infinite_cell.h"

namespace client::Tessaly {

/// Where a record comes to rest in the viewport.
enum class SnapAlign { Start = 1, Center = 2, End = 3 };
ENUM_NAMES(SnapAlign, Start, Center, End)

struct Padding {
    int top = 0, bottom = 0, left = 0, right = 0;
    RECORD(Padding, top, bottom, left, right)
};

/// A list of any length in a scroll area: a fixed number of cells shows the records in sight, each as large as it says.
/// Records stand in lines, of one cell or, in a grid, of several; a line is as long as its first record. Edits show at
/// the next Refresh.
///
///     view->Add(std::make_shared<InfiniteCellData>(glm::vec2(400, 80), name));      …      view->Refresh();
class InfiniteScrollViewBase : public Component {
    DESCRIBE(InfiniteScrollViewBase, Component,
             FIELDS(cellPoolSize, extendVisibleRange, cellTemplate, OPTIONAL(scrollRect), snapAlign, padding))

 public:
    using Record = std::shared_ptr<InfiniteCellData>;

    std::function<void(glm::vec2)> onValueChanged;  ///< after the player has scrolled
    std::function<void(InfiniteCell&)> onCellSelected;
    std::function<void()> onRefresh, onRectTransformUpdate;
    bool isAtStart = true, isAtEnd = true;

    /// Makes the cells; comes by itself with the first use.
    void Initialize(Arg args = {});
    bool IsInitialized() const { return isInitialized; }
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

 protected:
    InfiniteScrollViewBase(bool isHorizontal) : axis(isHorizontal ? 0 : 1) {}

    /// How far apart lines are, and cells in a line.
    virtual glm::vec2 Spacing() const = 0;
    virtual int CellsPerLine() { return 1; }

 private:
    void RectChanged() override;
    void OnValueChanged(glm::vec2 position);

    RectTransform& Content() const { return *scrollRect->Content(); }
    float ViewLength() const;
    float Offset() const;
    glm::vec2 PlaceAt(float offset) const;
    int LineCount();
    float LineLength(int line);
    void MeasureLines();
    void LayOut();
    Task<> LayOutLater();
    void RefreshCellVisibility();
    void SetupCell(int index);
    void RecycleCell(int index);
    glm::vec2 PositionOf(int index);

    const int axis;  // 0 for a list that scrolls sideways

    int cellPoolSize = 20;
    float extendVisibleRange = 0;  // cells are kept ready so far beyond the edges
    Ref<InfiniteCell> cellTemplate;
    Ref<ScrollArea> scrollRect;
    SnapAlign snapAlign = SnapAlign::Start;
    Padding padding;

    bool isInitialized = false, isPoolTooSmall = false;
    std::vector<Record> dataList;
    std::vector<Ref<InfiniteCell>> cellList;  // for each record the cell that shows it, if any
    std::vector<Ref<InfiniteCell>> cellPool;
    std::vector<float> lineStarts;  // and where the last line ends; empty after an edit
    Tween snap;
};

class VerticalInfiniteScrollView : public InfiniteScrollViewBase {
    DESCRIBE(VerticalInfiniteScrollView, InfiniteScrollViewBase, FIELDS(spacing))

 public:
    VerticalInfiniteScrollView() : InfiniteScrollViewBase(false) {}
    float spacing = 0;

 private:
    glm::vec2 Spacing() const override { return {0, spacing}; }
};

class HorizontalInfiniteScrollView : public InfiniteScrollViewBase {
    DESCRIBE(HorizontalInfiniteScrollView, InfiniteScrollViewBase, FIELDS(spacing))

 public:
    HorizontalInfiniteScrollView() : InfiniteScrollViewBase(true) {}
    float spacing = 0;

 private:
    glm::vec2 Spacing() const override { return {spacing, 0}; }
};

class VerticalGridInfiniteScrollView : public InfiniteScrollViewBase {
    DESCRIBE(VerticalGridInfiniteScrollView, InfiniteScrollViewBase, FIELDS(spacing, columeCount))

 public:
    VerticalGridInfiniteScrollView() : InfiniteScrollViewBase(false) {}
    glm::vec2 spacing{0, 0};
    int columeCount = 1;

 private:
    glm::vec2 Spacing() const override { return spacing; }
    int CellsPerLine() override { return columeCount = std::max(columeCount, 1); }
};

class HorizontalGridInfiniteScrollView : public InfiniteScrollViewBase {
    DESCRIBE(HorizontalGridInfiniteScrollView, InfiniteScrollViewBase, FIELDS(spacing, rowCount))

 public:
    HorizontalGridInfiniteScrollView() : InfiniteScrollViewBase(true) {}
    glm::vec2 spacing{0, 0};
    int rowCount = 1;

 private:
    glm::vec2 Spacing() const override { return spacing; }
    int CellsPerLine() override { return rowCount = std::max(rowCount, 1); }
};

}  // namespace client::Tessaly
