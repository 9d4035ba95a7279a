/*
 * Builds a list, endless unless given a row count, on top of VirtualList. Components beside it
 * that implement IInfiniteScrollSetup prepare it, fill each row and finish it, in the order
 * ResetView calls them.
 */
#include "spare/lists/infinite_scroll.h"

#include "core/scene_extensions.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"

namespace client {

REGISTER(InfiniteScroll)
REGISTER(JapanInfiniteScroll)

std::vector<IInfiniteScrollSetup*> InfiniteScroll::Setups() const {
    std::vector<IInfiniteScrollSetup*> setups;
    for (auto* component : Object().Components())
        if (auto* setup = component->As<IInfiniteScrollSetup>()) setups.push_back(setup);
    return setups;
}

// No count means endless, whereas a count of 0 means a list without rows.
void InfiniteScroll::SetRows(std::optional<int> count) {
    SetSource({.count = [count] { return count.value_or(0); },
               .fill =
                   [this](SceneObject& row, int itemNumber) {
                       for (auto* setup : Setups()) setup->OnUpdateItem(itemNumber, row);
                       if (onUpdateItem) onUpdateItem(itemNumber, row);
                   },
               .isEndless = !count});
}

void InfiniteScroll::ResetView() {
    // Set first, so that Started does not repeat a reset that somebody asked for earlier.
    areRowsMade = true;
    if (auto* area = Area()) {
        area->isHorizontal = IsSideways();
        area->isVertical = !IsSideways();
        area->SetContent(&Rect());
    }
    // Setups may change the row pattern and the row count here, so this has to precede dropping
    // and remaking the cells.
    for (auto* setup : Setups()) setup->OnRefreshCellToOffset();
    Rect().SetAnchoredPosition({0, 0});
    DropCells();
    Refresh();
    for (auto* setup : Setups()) setup->OnPostSetupItems();
}

void InfiniteScroll::AddCellItem(int count, const Ref<SceneObject>& item) {
    if (count < 2) return;
    auto& row = *Pattern();
    Extensions::CloseAllChildren(row);
    while (int(cloneList.size()) < count) cloneList.push_back(&item->Copy(&row));
    // Copies are kept for reuse: going from 5 to 3 hides the last two.
    for (int i = 0; i < int(cloneList.size()); ++i) cloneList[size_t(i)]->SetActive(i < count);
}

void JapanInfiniteScroll::Created() {
    InfiniteScroll::Created();
    // Read now, since ResetView later writes the list's direction back to the area.
    if (const auto* area = Area()) SetSideways(area->isHorizontal);
}

}  // namespace client
