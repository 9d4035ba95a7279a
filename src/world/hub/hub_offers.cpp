/*
 * Shows a button for each running offer and opens its screen. Offers() is the one list that ties
 * event, screen, button, dot and notice together. Enabled registers the dots from it, Refresh sets
 * the buttons, and Show opens an entry by number.
 */
#include "world/hub/hub_offers.h"

#include "app/config.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "meta/offers/first_recharge_data.h"
#include "notices/notice_item.h"
#include "router/ui_arguments.h"
#include "story/events/activity_data.h"
#include "ui/framework/ui_manager.h"
#include "world/hub/hub_features.h"

namespace client {

REGISTER(HubOffers)

std::vector<HubOffers::Offer> HubOffers::Offers() const {
    using enum NoticeId;
    using namespace Config::GameValues;
    // The order matters: the Show functions at the end pick entries by position, 0 to 3.
    return {
        {firstRechargeEventName, UIType::FirstRechargeUI, firstRechargeBtn, firstRechargeNotice, NoticeFirstRecharge},
        {RechargeEvent690Name, UIType::Recharge690UI, RechargeBtn690, RechargeNotice690, NoticeRecharge690},
        {RechargeEvent1690Name, UIType::Recharge1690UI, RechargeBtn1690, RechargeNotice1690, NoticeRecharge1690},
        {Config::GameValues::SevenDaySignin, UIType::DragonBoatRechargeUI, SevenDaySignin, SevenDaySigninNotice,
         NoticeSevenDaySignin},
    };
}

void HubOffers::Created() {
    subscriptions.Listen<&HubOffers::Refresh>(NotifyKey::CActivityCtl);
    subscriptions.Listen<&HubOffers::Refresh>(NotifyKey::RefreshSystemTimestamp);
    subscriptions.Listen<&HubOffers::Refresh>(NotifyKey::RefreshFirstRecharge);
}

void HubOffers::Enabled() {
    // Dots are registered only here; the notifications merely switch buttons.
    for (const auto& offer : Offers()) offer.dot->RegisterNotice({{offer.tellsOf}});
    Refresh();
}

void HubOffers::Refresh() {
    for (const auto& offer : Offers()) offer.button->SetActive(FirstRechargeData::IsActive(offer.eventId));
    // The chain gift isn't in the list, since its state comes from the activity data.
    chainGiftBtn->SetActive(Player().activityData->IsActive(Config::GameValues::ChainGiftEvent));
}

void HubOffers::Show(size_t number) {
    // Copied on purpose: the list is a temporary, and a reference into it would dangle after this
    // line.
    const auto offer = Offers()[number];
    UI().Show(offer.screen, FirstRechargeArgs{int(FirstRechargeData::TypeOf(offer.eventId)), offer.eventId}).Forget();
    HubFeatures::PlayClick();
}

void HubOffers::ShowFirstRechargeUI() {
    Show(0);
}
void HubOffers::ShowRecharge690UI() {
    Show(1);
}
void HubOffers::ShowRecharge1690UI() {
    Show(2);
}
void HubOffers::ShowDragonBoatRecharge() {
    Show(3);
}

}  // namespace client
