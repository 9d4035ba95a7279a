/*
 * Fills a wardrobe cell for a piece of clothing, and the panel that shows an item with its sources
 * or stands empty.
 */
#include "collection/screens/fashion_items.h"

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "notices/notice_item.h"

namespace client {

REGISTER(FashionItem)
REGISTER(FashionGrid)
REGISTER(FashionInfoPage)

Task<> FashionItem::SetData(const FashionData& piece) {
    Object().SetName(piece.item->IT_ID);
    // The cell may have shown another piece before, whose notice must not stay on it.
    notice->DeregisterNotice();
    notice->RegisterNotice({{NoticeId::NoticeFashion, piece.item->IT_ID}});
    lockObj->SetActive(!Player().fashionBase->IsOwned(piece.item->IT_ID));
    // Name, notice and lock are set by now; the returned task stands for picture and rarity
    // together.
    return All({item->SetItemAsync(piece.item->IT_ID), item->SetRarityAsync(piece.item->IT_RANK)});
}

void FashionInfoPage::OnShow(const ItemBase& item) {
    icon->SetItem(item.gid);
    icon->SetRarity(item.rank);
    titleSecond->SetText(item.name);
    ShowSources(resourceGroup, sources, item.src);
}

void FashionInfoPage::SetEmpty() {
    icon->SetEmpty(false);
    icon->SetRarity(0);
    titleSecond->SetText({});
    resourceGroup->SetActive(false);
}

}  // namespace client
