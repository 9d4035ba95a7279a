/*
 * Gives a scroll area an endless list from a fixed number of rows. MakeRows copies the prototype
 * and fills the rows; Update then compares the content's offset with currentItemNo and carries
 * rows from one end to the other. ShowItem places a row by its item number and lets the setups and
 * the callback fill it. itemList stays in screen order, so its front shows currentItemNo.
 */
#include "ui/widgets/scroll/infinite_scroll.h"

#include "core/scene_extensions.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"

namespace client {

REGISTER(InfiniteScroll)

void InfiniteScroll::Started() {
    if (isRunStart) MakeRows();
}

ScrollArea* InfiniteScroll::Area() const {
    auto* above = Object().GetAbove<ScrollArea>();
    return above ? above : scrollRectTarget.Get();
}

float InfiniteScroll::ItemScale() const {
    // Without a prototype this is 0, which keeps Update from dividing the list into rows.
    return itemPrototype ? itemPrototype->SizeDelta()[Axis()] + spacing : 0;
}

float InfiniteScroll::Offset() const {
    const auto place = Rect().AnchoredPosition();
    // Scrolling forward moves the content left or up, so both directions give a growing offset.
    return Axis() == 0 ? -place.x : place.y;
}

std::vector<IInfiniteScrollSetup*> InfiniteScroll::Setups() const {
    std::vector<IInfiniteScrollSetup*> setups;
    for (auto* component : Object().Components())
        if (auto* setup = dynamic_cast<IInfiniteScrollSetup*>(component)) setups.push_back(setup);
    return setups;
}

void InfiniteScroll::ShowItem(int itemNumber, SceneObject& row) {
    // With a leading space of 20 and a pitch of 110, item 3 stands at 350; upright that is y =
    // -350.
    const float place = LeadingSpace() + ItemScale() * float(itemNumber);
    row.Rect().SetAnchoredPosition(Axis() == 0 ? glm::vec2(place, 0) : glm::vec2(0, -place));
    for (auto* setup : Setups()) setup->OnUpdateItem(itemNumber, row);
    if (onUpdateItem) onUpdateItem(itemNumber, row);
}

void InfiniteScroll::MakeRows() {
    if (auto* area = Area()) {
        area->isHorizontal = Axis() == 0;
        area->isVertical = Axis() == 1;
        area->SetContent(&Rect());
    }
    // This comes before the copying, so what a setup changes in the prototype reaches the rows.
    for (auto* setup : Setups()) setup->OnRefreshCellToOffset();
    auto& pattern = itemPrototype->Object();
    pattern.SetActive(false);
    for (int i = 0; i < instantateItemCount; ++i) {
        auto& row = pattern.Copy(&Object());
        row.SetName(std::to_string(i));
        row.SetActive(true);
        itemList.push_back(&row);
        ShowItem(i, row);
    }
    for (auto* setup : Setups()) setup->OnPostSetupItems();
    if (ItemScale() <= 0) Log::Error("{}: rows without a size cannot be scrolled", Place());
}

void InfiniteScroll::ResetView() {
    currentItemNo = 0;
    Rect().SetAnchoredPosition({0, 0});
    // The list is emptied before the rows are destroyed, and MakeRows starts with a fresh one.
    for (const auto& row : std::exchange(itemList, {}))
        if (row) row->Destroy();
    MakeRows();
}

void InfiniteScroll::Update() {
    const float pitch = ItemScale();
    if (itemList.empty() || pitch <= 0) return;
    // Computed anew at each call, since the loops below change currentItemNo.
    const auto scrolled = [&] { return Offset() - pitch * float(currentItemNo); };
    const int count = int(itemList.size());
    // With a pitch of 100, 9 rows and no leading space, an offset of 250 sends the first row to
    // the end as item 9. The rest is 150, so the loop stops, and the row returns only below 100.
    // This gap prevents flickering to and fro.
    while (scrolled() > 2 * pitch + (currentItemNo == 0 ? LeadingSpace() : 0)) {
        std::ranges::rotate(itemList, itemList.begin() + 1);
        ShowItem(currentItemNo++ + count, *itemList.back());
    }
    while (scrolled() < 0) {
        std::ranges::rotate(itemList, itemList.end() - 1);
        ShowItem(--currentItemNo, *itemList.front());
    }
}

void InfiniteScroll::AddCellItem(int count, const Ref<SceneObject>& item) {
    if (count < 2) return;
    auto& pattern = itemPrototype->Object();
    Extensions::CloseAllChildren(pattern);
    while (int(cloneList.size()) < count) cloneList.push_back(&item->Copy(&pattern));
    // Clones are kept for later calls: after 5, a call for 3 leaves two of them inactive.
    for (int i = 0; i < int(cloneList.size()); ++i) cloneList[size_t(i)]->SetActive(i < count);
}

}  // namespace client
