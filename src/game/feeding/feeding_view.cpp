#include "game/feeding/feeding_view.h"

#include "engine/scene/register.h"
#include "game/feeding/egg_feed_module_board_bg.h"
#include "game/feeding/traning_item_data.h"

namespace client {

REGISTER(FeedingView)

Task<> FeedingView::Begin(std::shared_ptr<const HatchData>) {
    co_return;
}

void FeedingView::Show(const HatchData& box, const TraningItemData* food) {
    board->Refresh(box, food);
}

void FeedingView::Leave() {}

}  // namespace client
