#pragma once

#include <functional>

#include "engine/base/describe.h"
#include "engine/scene/component.h"

namespace engine {
class ScrollArea;
}

namespace client {

using namespace engine;

/// Stands beside an InfiniteScroll and fills its rows.
struct IInfiniteScrollSetup {
    /// The rows are there.
    virtual void OnPostSetupItems() = 0;
    /// A row shows another item now. Numbers have no end in either direction.
    virtual void OnUpdateItem(int itemNumber, SceneObject& row) = 0;
    /// Before the rows are made.
    virtual void OnRefreshCellToOffset() = 0;

 protected:
    ~IInfiniteScrollSetup() = default;
};

/// A list without end on the content of a scroll area: the row that leaves at one end comes in again at the other.
class InfiniteScroll : public Component {
 public:
    enum class Direction { Vertical = 0, Horizontal = 1 };

 private:
    DESCRIBE(InfiniteScroll, Component,
             FIELDS(OPTIONAL(scrollRectTarget), itemPrototype, instantateItemCount, direction, spaceLeft, spaceTop,
                    spaceBottom, spacing, isRunStart))

 public:
    /// For those who are no component beside it.
    std::function<void(int itemNumber, SceneObject& row)> onUpdateItem;

    Ref<ScrollArea> scrollRectTarget;  ///< when there is none above
    int instantateItemCount = 9;
    Direction direction = Direction::Vertical;
    float spaceLeft = 0, spaceTop = 0, spaceBottom = 0, spacing = 0;
    bool isRunStart = true;

    /// Makes the rows anew, from the first item on.
    void ResetView();
    /// Puts so many copies of an item into each row that is made from now on.
    void AddCellItem(int count, const Ref<SceneObject>& item);

    /// From one row to the next.
    float ItemScale() const;
    ScrollArea* Area() const;

 private:
    void Started() override;
    void Update() override;

    int Axis() const { return direction == Direction::Horizontal ? 0 : 1; }
    float LeadingSpace() const { return direction == Direction::Horizontal ? spaceLeft : spaceTop; }
    /// How far the list is scrolled.
    float Offset() const;
    void MakeRows();
    void ShowItem(int itemNumber, SceneObject& row);
    std::vector<IInfiniteScrollSetup*> Setups() const;

    Ref<RectTransform> itemPrototype;
    std::vector<Ref<SceneObject>> itemList;  // from the first row to the last
    int currentItemNo = 0;                   // that the first row shows
    std::vector<Ref<SceneObject>> cloneList;
};
ENUM_NAMES(InfiniteScroll::Direction, Vertical, Horizontal)

}  // namespace client
