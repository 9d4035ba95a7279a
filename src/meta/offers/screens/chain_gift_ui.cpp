/*
 * Lists the packs of a chain in their order and scrolls to the one whose turn it is. ShowActivity
 * sets the time and draws the rows; a server packet about the chain's progress draws them again,
 * and a change of the player's amounts updates just the balance. ShowNext reads the rows, so it
 * has to follow Refresh.
 */
#include "app/config.h"
#include "core/number_tools.h"
#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/template_rows.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/offers/screens/gift_item.h"
#include "net/mud_client_mgr.h"
#include "story/events/screens/activity_page.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

/// Packs that are sold one after the other. It shows in the list of activities, and opens from the hub, where its
/// activity may be missing.
class ChainGiftUI : public ActivityPage {
    DESCRIBE(ChainGiftUI, ActivityPage, FIELDS(currentMobi, leftTime, timeGroup, ROW(giftItemPrefab), scrollFocus))

 private:
    void InitOnceEvents() override;
    std::shared_ptr<ActivityBase> ActivityOf(const Arg& argument) const override;
    void ShowActivity() override;
    void OnByteChange(const DataPacket::CPropByte& packet);
    void Refresh();
    void ShowMobi();
    void ShowNext();

    Ref<Label> currentMobi, leftTime;
    Ref<SceneObject> timeGroup;
    Ref<GiftItem> giftItemPrefab;
    Ref<ScrollFocusController> scrollFocus;
    TemplateRows<GiftItem> giftItems{giftItemPrefab};
    Subscriptions subscriptions{this};
};
REGISTER(ChainGiftUI)

void ChainGiftUI::InitOnceEvents() {
    subscriptions.Listen<&ChainGiftUI::OnByteChange>(CommonServices::ClientManager().CPropByte);
    subscriptions.Listen<&ChainGiftUI::ShowMobi>(amountsChanged);
}

std::shared_ptr<ActivityBase> ChainGiftUI::ActivityOf(const Arg&) const {
    constexpr const char* id = Config::GameValues::ChainGiftEvent;
    const auto known = Player().activityData->GetActivityById(id);
    return known ? known : std::make_shared<ActivityBase>(boost::json::array{id, 0, 0, 0, 0, boost::json::array()});
}

void ChainGiftUI::ShowActivity() {
    // The whole length of the activity, whenever the player looks.
    const auto seconds = Activity().timeStampActivityEnd - Activity().timeStampActivityStart;
    // An activity without a positive length has no time to tell, so the whole group is hidden.
    timeGroup->SetActive(seconds > 0);
    leftTime->SetText(TimeHelper::FormatTime(double(seconds), true));
    Refresh();
    ShowNext();
}

void ChainGiftUI::OnByteChange(const DataPacket::CPropByte& packet) {
    // Packets for other properties arrive here too. The check for an open page is needed although
    // Refresh has its own, because ShowNext has none.
    if (!IsOpen() || packet.propId != int(CPropByteType::ChainPack)) return;
    Refresh();
    ShowNext();
}

void ChainGiftUI::Refresh() {
    if (!IsOpen()) return;
    ShowMobi();
    auto packs = Rows<chain_pack>();
    // Sorted by number, since the rows appear in the order of this list and the chain is read
    // along it.
    std::ranges::sort(packs, {}, &chain_pack::num);
    std::vector<Task<>> pictures;
    giftItems.Fill(packs, [&](GiftItem& item, const chain_pack* pack) {
        pictures.push_back(item.RefreshUIAsync(*pack, Player().chainPack));
    });
    Track(All(std::move(pictures)), "連鎖禮包內容圖示");
}

void ChainGiftUI::ShowMobi() {
    currentMobi->SetText(UnitConverter::NumUnitToString(Player().mobi));
}

/// Brings the pack that can be bought into the middle.
void ChainGiftUI::ShowNext() {
    // The loop doesn't stop at a match: if several rows called themselves next, the last would get
    // the focus. With none the list stays where it is.
    for (size_t i = 0; i < giftItems.Size(); ++i)
        if (giftItems[i].IsNext()) scrollFocus->Focus(&giftItems[i].Object().Rect(), false);
}

}  // namespace client
