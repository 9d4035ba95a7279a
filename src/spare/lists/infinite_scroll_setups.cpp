/*
 * Offers ready-made setups for InfiniteScroll: one gives it an end and several items per row, the
 * other repeats a few banners for ever. Both are called by the list and turn its row numbers into
 * their own indices.
 */
#include "spare/lists/infinite_scroll_setups.h"

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"

namespace client {

REGISTER(ScrollItem)
REGISTER(ItemControllerLimited)
REGISTER(BannerItemLoop)
REGISTER(BannerItem)

void ScrollItem::UpdateItem(int itemNumber, SceneObject&) {
    constexpr Color colors[] = {{1, 1, 1}, {0.9f, 0.9f, 1}};
    // Endless lists have negative numbers, and -1 % 2 is -1 in C++, which would index before the
    // colours.
    const int number = std::abs(itemNumber);
    if (uiText) uiText->SetText(Format("{0:00}", itemNumber + 1));
    if (uiBackground) uiBackground->SetColor(colors[number % 2]);
    if (uiIcon) uiIcon->Show(Format("Resources/icon{0:000}.png", number % 30 + 1));
}

// ---- a list with an end

int ItemControllerLimited::Rows() const {
    const int perRow = std::max(cell, 1);
    // Rounds up, so 10 items at 3 per row need 4 rows. A cell below 1 counts as 1.
    return (max + perRow - 1) / perRow;
}

void ItemControllerLimited::OnRefreshCellToOffset() {
    auto& list = *Get<InfiniteScroll>();
    if (itemPrototype) list.AddCellItem(cell, itemPrototype);
    list.SetRows(Rows());
}

void ItemControllerLimited::OnPostSetupItems() {
    auto* area = Get<InfiniteScroll>()->Area();
    if (area && area->movement == ScrollMovement::Unrestricted) area->movement = ScrollMovement::Elastic;
}

void ItemControllerLimited::OnUpdateItem(int rowNumber, SceneObject& row) {
    // With 10 items at 3 per row, row 3 begins at item 9, which is shown, while places 10 and 11
    // are hidden.
    int item = rowNumber * std::max(cell, 1);
    for (auto* place : row.GetAllBelow<ScrollItem>(Among::All)) {
        place->Object().SetActive(item < max);
        if (item < max) place->UpdateItem(item, place->Object());
        ++item;
    }
}

void ItemControllerLimited::OnRefreshCount(int count) {
    max = count;
    auto& list = *Get<InfiniteScroll>();
    list.SetRows(Rows());
    list.Refresh();
}

void ItemControllerLimited::OnResetView(int count) {
    // Must come before ResetView, which calls OnRefreshCellToOffset and there works out the rows
    // from max.
    max = count;
    Get<InfiniteScroll>()->ResetView();
}

// ---- a list that runs in a circle

void BannerItemLoop::OnUpdateItem(int itemNumber, SceneObject& row) {
    if (bannerList.empty()) return;
    const int count = int(bannerList.size());
    // The added count brings negative remainders into range: with 3 banners, item -1 gives 2 and
    // item 4 gives 1.
    if (auto* image = row.Get<Image>()) image->SetSprite(bannerList[size_t((itemNumber % count + count) % count)]);
}

void BannerItemLoop::OnPostSetupItems() {
    if (auto* area = Get<InfiniteScroll>()->Area()) area->movement = ScrollMovement::Unrestricted;
}

}  // namespace client
