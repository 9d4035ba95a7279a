/*
 * Lists ways to shorten a wait and keeps their prices in step with the time left. OnShow turns the
 * given seconds into a deadline, and each Refresh asks that deadline again, so a change in owned
 * amounts also brings the time-based price up to date. Each row picks one of three forms by its
 * itemGuid and takes its limits from the args table, then runs the action supplied by the caller.
 */
#include "game/eggs/screens/egg_cd02_ui.h"

#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "data/state/data_center.h"
#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(EggCd02UIItem)
REGISTER(EggCd02UI)

namespace {

int ArgOf(const std::string& key) {
    const auto* row = Find<args>(key);
    // A key without a row counts as 0, so callers can't tell it from a real 0.
    return row ? row->args_value : 0;
}

}  // namespace

void EggCd02UIItem::Show(const EggCd02UIType& way, int secondsLeft) {
    const auto use = InLanguage("使用", "Use");
    if (way.itemGuid == EggCd02UIType::advertisement) {
        const int left = Player().adSyncCount;
        itemIcon->SetEmpty(false);
        itemIcon->icon->Show("Icon/play.png");
        titleSource->SetText(Text("sync00012"));
        Offer(InLanguage("觀看廣告", "Watch"), fmt::format("{} / {}", left, ArgOf("ad_day_times_01")), left > 0);
    } else if (way.itemGuid == PlayerData::mobiId) {
        // Each minute begun is paid in full: 61 seconds give 120 / 60 = 2 minutes, 60 give 1 and 0
        // give 0. The division must come before the price is multiplied in.
        const int cost = (secondsLeft + 59) / 60 * ArgOf("1m_sub_mobi_01");
        itemIcon->SetItem(way.itemGuid);
        titleSource->SetText(Text("sync00011"));
        Offer(use, UnitConverter::NumUnitToString(cost), Player().mobi >= cost);
    } else {
        const int owned = Player().packetData->AmountOf(way.itemGuid);
        itemIcon->SetItem(way.itemGuid);
        titleSource->SetText(Text(ItemData(way.itemGuid).Description()));
        // At least one must be owned even if the needed count is 0, as it is when its row is
        // missing.
        Offer(use, std::to_string(owned), owned > 0 && owned >= ArgOf(way.needCountId));
    }
    Extensions::On(*comnBtnCost, way.Action);
}

void EggCd02UIItem::Offer(const std::string& label, const std::string& cost, bool canBeUsed) {
    comnBtnText->SetText(label);
    comnBtnCostText->SetText(cost);
    comnBtnCost->SetInteractable(canBeUsed);
}

void EggCd02UIItem::ResetItemBtn() {
    comnBtnCost->SetInteractable(false);
}

std::string EggCd02UI::GetParsedTimeTextFromSeconds(int64_t seconds) {
    // Hours aren't wrapped into days and seconds are dropped: 3725 gives "01:02", 90000 gives
    // "25:00", and the last minute reads "00:00".
    return seconds > 0 ? fmt::format("{:02}:{:02}", seconds / 3600, seconds / 60 % 60) : "";
}

void EggCd02UI::InitOnceEvents() {
    subscriptions.Listen<&EggCd02UI::Refresh>(amountsChanged);
}

void EggCd02UI::OnShow(const Arg& obj) {
    args = obj.To<EggCd02UIArgs>();
    // Set before Refresh, which reads the time left from it.
    end = Deadline(args.seconds);
    Refresh();
    auto& countdown = Countdown::On(*cdTime, GetParsedTimeTextFromSeconds);
    if (args.seconds < 1) return cdTime->SetText("");
    countdown.ShowFor(args.seconds, [this] { Refresh(); });
}

void EggCd02UI::Refresh() {
    const int left = end.SecondsLeft();
    items.Fill(args.ways, [&](EggCd02UIItem& item, const auto& way) {
        item.Show(way, left);
        // Must follow Show, which sets the button anew. The first test separates a wait that has
        // run out from a screen opened with no wait, whose buttons stay as Show left them.
        if (args.seconds > 0 && left < 1) item.ResetItemBtn();
    });
}

}  // namespace client
