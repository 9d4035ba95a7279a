/*
 * Adapts VirtualList to callers that supply a length and a callback per slot. Initialize installs
 * the source, and SetLengthAndPosition then sets the length and fills the slots.
 */
#include "spare/lists/infinite_scroll_view.h"

#include "engine/scene/register.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"

namespace client {

REGISTER(InfiniteScrollView)
REGISTER(InfiniteVerticalScroll)
REGISTER(InfiniteHorizontalScroll)
REGISTER(ScrollRow)

void InfiniteScrollView::Initialize(std::function<void(SceneObject&)> initCallBack) {
    if (auto* layout = Get<LineLayout>()) {
        // The spacing is taken over before the layout is switched off, as the list places its
        // slots itself.
        SetSpacing(glm::vec2(layout->Spacing()));
        layout->SwitchOn(false);
    }
    if (Object().ChildCount() > 0) SetPattern(&Object().Child(0));
    SetSource({.count = [this] { return mMaxDataLen; },
               .fill =
                   [this](SceneObject& slot, int index) {
                       // Looked up at each fill, so the delegate can also be set after Initialize.
                       if (mCellChangeCallBack) mCellChangeCallBack(index, slot);
                   },
               .made = std::move(initCallBack)});
}

void InfiniteScrollView::SetLengthAndPosition(int count, bool resetPosition) {
    mMaxDataLen = count;
    if (auto* area = Area()) area->StopMovement();
    Refresh();
    if (resetPosition) ScrollTo(0);
}

void ScrollRow::ChangeItem(int row) {
    // Collected while the list is empty, from children switched on at that moment. Later calls
    // must not collect again, since the callback's result hides items. With 4 items, row 2 covers
    // indices 8 to 11.
    if (mItems.empty())
        for (auto* child : Object().Children())
            if (child->IsSwitchedOn()) mItems.push_back(child);
    if (!mItemChanged) return;
    for (size_t i = 0; i < mItems.size(); ++i)
        mItems[i]->SetActive(mItemChanged(int(i) + row * int(mItems.size()), *mItems[i]));
}

}  // namespace client
