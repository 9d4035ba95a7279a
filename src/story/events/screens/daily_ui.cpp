/*
 * Fills a monthly sign-in calendar with its rewards for signed days, and sends the player's wishes
 * to sign, make up for a missed day or collect. Refresh takes the date, sets the countdown and
 * fills both rows anew from the player's daily data; showing the screen, a new day, the
 * countdown's end, news from DailyBase and a change in `reSigning` all lead there. The date kept
 * in `today` decides which day can be signed and which month a request names, so it has to be set
 * before the rows are filled.
 */
#include "story/events/screens/daily_ui.h"

#include <chrono>

#include "core/color_tool.h"
#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "core/popup_text.h"
#include "core/rect_extensions.h"
#include "data/state/data_center.h"
#include "data/tables/rows/daily_punch.h"
#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "meta/inventory/screens/token_info.h"
#include "story/events/daily_base.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(DailyItem)
REGISTER(AccItem)
REGISTER(DailyUI)

// ---- its parts

void DailyItem::SetData(const daily_punch& row, bool isSigned, int today) {
    dayText->SetText(ToText(row.days));
    itemIcon->SetItem(row.item_id, row.item_amount);
    sign->SetActive(isSigned);
    signBtn->SetInteractable(!isSigned);
    // With today at 10, an unsigned day 7 offers to be made up for, while days 10 and 12 do not.
    reSignBtn->Object().SetActive(!isSigned && row.days < today);
    todayFrame->SetActive(row.days == today);
}

void AccItem::SetData(const daily_punch& row, bool isCollected, bool canCollect) {
    dayText->SetText(Text("400108", row.days));
    itemIcon->SetItem(row.accitem_id, row.accitem_amount);
    // Grey covers both what is already collected and what is not yet reached.
    itemIcon->icon->SetMaterial(canCollect ? nullptr : ColorTool::ColorManager().GrayScaleMaterial);
    signObj->SetActive(isCollected);
    signBtn->SetInteractable(!isCollected);
    highLightFrame->SetActive(canCollect);
}

// ---- the calendar

namespace {

enum SignType { Today = 1, MissedDay = 2 };
constexpr const char* ticket = "IT00020";

std::vector<const daily_punch*> DaysOfMonth(const DateTime::Parts& date) {
    using namespace std::chrono;
    // The last day of the month is its length: February 2024 gives 29, so the rows for days 30 and
    // 31 drop out.
    const int count = int(unsigned((year(date.year) / date.month / last).day()));
    return Rows<daily_punch>([=](const daily_punch& row) { return row.days <= count; });
}

}  // namespace

void DailyUI::InitOnceEvents() {
    subscriptions.Listen<&DailyUI::OnNews>(DailyBase::changed);
    // ShowDays reads whether a payment is pending, so the buttons for missed days change only
    // through this refresh.
    reSigning.changed = [this] { Refresh(); };
}

void DailyUI::OnShow(const Arg& signsIn) {
    mobiInfo->SetData(PlayerData::mobiId, true);
    Refresh();
    // Day n is taken to be row n - 1, which holds while the table lists the days from 1 without
    // gaps. The check keeps a shorter table from being read past its end.
    if (size_t(today.day) <= dailyItems.Size())
        scrollFocus->Focus(&dailyItems[size_t(today.day - 1)].Object().Rect(), false);
    if (signsIn.To<bool>()) AutoSign().Forget();
}

/// Midnight may come while it is open.
void DailyUI::Update() {
    // Refresh stores the new date, so a change of day leads to one refresh and not to one in each
    // frame.
    if (IsDisplayed() && TimeUtility::GetCurrentTimeOffset(false).Split().day != today.day) Refresh();
}

void DailyUI::Refresh() {
    const auto& daily = *Player().dailyData;
    today = TimeUtility::GetCurrentTimeOffset(false).Split();
    Countdown::On(*leftTimeText, [](int64_t seconds) {
        return Text("400107", TimeHelper::FormatTime(double(seconds), true));
    }).ShowUntil(int64_t(daily.TimeSpan) + daily.LeftTime, [this] { Refresh(); });
    ShowDays();
    ShowRewards();
}

void DailyUI::ShowDays() {
    const auto& daily = *Player().dailyData;
    dailyItems.Fill(DaysOfMonth(today), [&](DailyItem& item, const daily_punch* row) {
        item.SetData(*row, daily.IsSigned(row->days), today.day);
        // One pending payment blocks this button on all days.
        item.reSignBtn->SetInteractable(!reSigning.IsPending());
        Extensions::On(*item.signBtn, [this, &item, day = row->days] {
            // Only a press that has sent a request puts the button to rest; one on a future day
            // just shows the popup.
            if (Sign(day)) Rest(item.signBtn).Forget();
        });
        Extensions::On(*item.reSignBtn, [this, day = row->days] { ReSign(day); });
    });
}

void DailyUI::ShowRewards() {
    const auto& daily = *Player().dailyData;
    auto rewards = DaysOfMonth(today);
    // Days without such a reward must go before the places are counted, since a place numbers
    // rewards and not days.
    std::erase_if(rewards, [](const daily_punch* row) { return !IsValid(row->accitem_id); });
    std::vector<int> milestones;
    accItems.Fill(rewards, [&](AccItem& item, const daily_punch* row) {
        // IsCollected asks by place from 0, but Collect takes the number of days. With rewards at
        // 5, 10 and 20 days, the one for 10 has place 1, and 12 signed days reach places 0 and 1.
        const int place = int(milestones.size());
        milestones.push_back(row->days);
        const bool isCollected = daily.IsCollected(place), isReached = daily.SignedDays() >= row->days;
        item.SetData(*row, isCollected, isReached && !isCollected);
        RectTransformExtension::PlaceAcross(item.Object().Rect(),
                                            MathUtility::GetSegmentedMilestonePosition(place, int(rewards.size())));
        Extensions::On(*item.signBtn, [this, &item, days = row->days] {
            Player().dailyData->Collect(days);
            Rest(item.signBtn).Forget();
        });
    });
    // Takes the same milestones as the cells above, in the same order, so that bar and cells
    // agree.
    progressBar->SetSize(MathUtility::CalculateSegmentedProgress(daily.SignedDays(), milestones));
}

// ---- signing in

/// Once the player has seen the calendar.
Task<> DailyUI::AutoSign() {
    constexpr double secondsBefore = 0.5;
    co_await Delay(secondsBefore, DisplayToken());
    // The day is read after the wait, so a refresh at midnight in between makes it sign the new
    // day.
    Sign(today.day);
}

bool DailyUI::Sign(int day) {
    if (day > today.day) ShowPopupText(Text("400106"));
    // Past days end here without a word; they are signed through ReSign.
    if (day != today.day || Player().dailyData->IsSigned(day)) return false;
    DailyBase::SignIn(Today, today.year, today.month, today.day);
    // True means that the request is sent, not that the day is signed; the stamp comes with the
    // refresh after the news.
    return true;
}

Task<> DailyUI::Rest(Ref<ButtonPlus> pressed) {
    // Taken before the wait, so that it belongs to the showing in which the button was pressed and
    // not to a later one.
    const auto display = DisplayToken();
    co_await ButtonExtension::Clear(pressed, 1000);
    if (!display.IsCancelled()) Refresh();
}

/// For a ticket, or for money when he has none. He pays with what he was shown.
void DailyUI::ReSign(int day) {
    const int tickets = Player().punchTicket;
    // The month is kept because a day is only a number: confirmed after the month has turned, 30
    // would name a day in the wrong one.
    const auto confirm = [this, day, hadTicket = tickets > 0, month = today.month, display = DisplayToken()] {
        if (display.IsCancelled() || today.month != month) return;
        if (Player().dailyData->IsSigned(day)) return;  // a late answer
        const bool hasTicket = Player().punchTicket > 0;
        // If the means of payment has changed while the dialog was open, he is asked again. Having
        // confirmed a ticket that is gone by now, he sees the price in money before anything is
        // paid.
        hasTicket == hadTicket ? PayForDay(day) : ReSign(day);
    };
    if (tickets < 1) {
        const int price = Table<ArgsManager>().MissedDayCost();
        return SpendMobi(price, Text("day_sign10003", price), confirm);
    }
    ShowConfirm(ConfirmSpendArgs{.title = Text("day_sign10001"),
                                 .itemId = ticket,
                                 .amountOwned = tickets,
                                 .amountSpent = 1,
                                 .content = Text("day_sign10002"),
                                 .confirm = confirm});
}

/// Once, however often he asks: until the server has answered, no other day can be made up for.
void DailyUI::PayForDay(int day) {
    // The answer waited for is news after which this very day is signed, so news about something
    // else does not pass for it.
    reSigning
        .Pay("missed day " + std::to_string(day), {&DailyBase::SignIn, int(MissedDay), today.year, today.month, day},
             {DailyBase::changed, [](int day) { return Player().dailyData->IsSigned(day); }, day})
        .Forget();
}

void DailyUI::OnNews() {
    // News to a hidden screen can be dropped, since OnShow refreshes in any case.
    if (IsDisplayed()) Refresh();
}

}  // namespace client
