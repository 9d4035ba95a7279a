/*
 * Turns a request to save time into a number of tickets and hands that number to the caller's
 * Action. OnShow copies the request and starts a deadline from its seconds; RefreshLimit then
 * derives how many tickets may be chosen, again whenever a second passes or the owned amount
 * changes. The count's handler redraws the times. A film skips all this and closes the dialog at
 * once.
 */
#include "meta/inventory/screens/comn_ui_use_item.h"

#include "core/popup_text.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/item.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "ui/system/advertisement_ui.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(ComnUI_UseItem)

void ComnUI_UseItem::OnShow(const Arg& obj) {
    const auto* given = obj.As<ComnUI_UseItemData>();
    if (!given || given->type == UseItemType::mobiType) return Close();
    data = *given;
    if (data.type == UseItemType::adType) {
        WatchFilm(data);
        return Close();
    }
    end = Deadline(std::max(data.nowTimer, 0));
    itemIcon->SetItem(data.itemGuid, data.totalCount, {.amountSpent = CanSelectAmount() ? 0 : data.needValue});
    itemIcon->SetRarity(ItemData(data.itemGuid).Rarity());
    contentTxt->SetText(Text(data.content));
    countAdjust->Object().SetActive(CanSelectAmount());
    countAdjust->updateHandler = [this] { RefreshPreviewTime(); };
    countAdjust->SetCount(1, 1, 1);
    RefreshLimit();
}

void ComnUI_UseItem::InitOnceEvents() {
    subscriptions.Listen<&ComnUI_UseItem::OnAmounts>(amountsChanged);
}

void ComnUI_UseItem::OnAmounts() {
    data.totalCount = Player().packetData->AmountOf(data.itemGuid);
    itemIcon->SetAmount(data.totalCount, false);
    RefreshLimit();
}

/// A film that ends too early changes nothing.
void ComnUI_UseItem::WatchFilm(const ComnUI_UseItemData& wanted) {
    // Holds its own copy of the action, because the dialog closes while the film is still to be
    // watched.
    const auto reward = [action = wanted.Action] {
        if (action) action({});
        ShowPopupText(Text("sync00021"));
    };
    WatchAdvertisement(AdvertisementRewardEnum::NONE, {.onRewarded = reward}).Forget();
}

void ComnUI_UseItem::Update() {
    if (shownSeconds != end.SecondsLeft()) RefreshLimit();
}

/// One that is needed only in part counts, too.
int ComnUI_UseItem::CalculateMaxSelectableCount() const {
    if (data.cdTimer < 1) return 0;
    // Rounds up: with 125 seconds left and 60 per ticket, 124 / 60 + 1 is 3, while 120 seconds
    // give 2. At 0 seconds the formula would still give 1, hence the test below.
    const int needed = (end.SecondsLeft() - 1) / data.cdTimer + 1;
    return end.SecondsLeft() < 1 ? 0 : std::min(needed, data.totalCount);
}

void ComnUI_UseItem::RefreshLimit() {
    shownSeconds = end.SecondsLeft();
    const int most = CanSelectAmount() ? CalculateMaxSelectableCount() : data.needValue;
    // A fixed price pins both limits to needValue, and the button stays grey while the player owns
    // less. With a free choice the least is 1, or 0 when none can be used.
    const int least = CanSelectAmount() ? std::min(most, 1) : most;
    countAdjust->SetLimits(least, most);
    btn->SetInteractable(shownSeconds > 0 && most > 0 && most <= data.totalCount);
}

void ComnUI_UseItem::RefreshPreviewTime() {
    const int saved = CanSelectAmount() ? countAdjust->Count() * data.cdTimer : 0;
    // The last ticket may save more than is left: 3 of 60 seconds against 125 show 0 left and 180
    // saved.
    TimeLeft->SetText(TimeHelper::FormatTime(std::max(shownSeconds - saved, 0), true));
    MinusTime->SetText(TimeHelper::FormatTime(saved, true));
}

void ComnUI_UseItem::UseTickets() {
    // Action and count are copied before Close, so the call needs nothing of the dialog any more.
    const auto use = [action = data.Action, tickets = countAdjust->Count()] {
        if (action) action(tickets);
    };
    Close();
    use();
}

}  // namespace client
