/*
 * Switches the mall between its pages. A toggle that turns on has panels turn to its index, and
 * the show callback activates that page alone and returns its refresh as a task. Opening the gift
 * park sets hasSeenOffers; hiding or closing the mall then marks the limited-time offers as read
 * and notifies the listeners. Toggles, pages and MallType must keep the same numbering.
 */
#include "meta/shop/screens/mall_ui.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "meta/inventory/screens/token_info.h"
#include "meta/shop/mall_data.h"
#include "meta/shop/screens/gift_park_panel.h"
#include "notices/notice_item.h"
#include "router/ui_arguments.h"

namespace client {

REGISTER(MallPanel)
REGISTER(MallUI)

void MallUI::InitOnceEvents() {
    panels->show = [this](int type) { return ShowPanel(size_t(type)); };
    for (size_t i = 0; i < tabToggles.size(); ++i)
        Extensions::On(*tabToggles[i], [this, i](bool isOn) {
            if (isOn) panels->TurnTo(int(i));
        });
    giftParkNotice->RegisterNotice({{NoticeId::NoticeMall}});
    moonCardNotice->RegisterNotice({{NoticeId::NoticeMoonCardClaimable}});
}

void MallUI::OnShow(const Arg& obj) {
    const auto args = obj.To<MallArgs>();
    mobiInfo->SetData(PlayerData::mobiId);
    giftPark->OpenTab(args.GiftParkOpenToggleIndex);
    Extensions::SetOnly(tabToggles, size_t(args.type));
    loading.Track(panels->Open(int(args.type)), "panel");
}

/// Other things may be on sale by now.
void MallUI::OnDisplay() {
    loading.Track(panels->Open(panels->Shown()), "panel");
}

// The gift park gets its tab before the toggle starts the turn. A type without a toggle makes at()
// throw.
void MallUI::SwitchPanel(MallType type, int giftParkTab) {
    Log::Info("[MallUI] SwitchPanel: {}", int(type));
    giftPark->OpenTab(giftParkTab);
    tabToggles.at(size_t(type))->SetOn(true);
}

Task<> MallUI::ShowPanel(size_t type) {
    // Or-ing keeps the flag when the player goes on to another page, so the offers still count as
    // seen on leaving.
    hasSeenOffers |= type == size_t(MallType::GiftPark);
    for (size_t i = 0; i < pages.size(); ++i) pages[i]->Object().SetActive(i == type);
    return pages.at(type)->Refresh();
}

void MallUI::OnClose() {
    Leave();
    Notify(NotifyKey::CheckUiQueueFlag);
}

/// What is sold for a limited time is no news any more.
void MallUI::Leave() {
    // Reading also clears the flag, so a hide followed by a close does the work below once.
    if (!std::exchange(hasSeenOffers, false)) return;
    Player().MallData->MarkCurrentLimitTimeItemNoticesAsRead();
    constexpr int all = -1;
    Notify(NotifyKey::UpdateMallData, all);
    RefreshNotices({NoticeId::NoticeMall});
}

}  // namespace client
