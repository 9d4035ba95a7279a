/*
 * Fills the fields that activity pages share and turns the tabs inside a page. OnShow resets the
 * gate, looks the activity up, fills the head, calls the derived page's ShowActivity and lets the
 * gate complete last, so loads tracked on the way hold the curtain. The tabs keep one current
 * page: a tap goes through Choose, which may fade, and ends in Open, which switches the objects
 * and raises the event.
 */
#include "story/events/screens/activity_page.h"

#include "core/control_bindings.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(ActivityPage)

std::shared_ptr<ActivityBase> ActivityPage::ActivityOf(const Arg& argument) const {
    // The argument lends its id and no more: the page shows what the player's data holds under
    // that id now, which may be null.
    const auto* given = argument.As<ActivityBase>();
    return given ? Player().activityData->GetActivityById(given->activityId) : nullptr;
}

void ActivityPage::OnShow(const Arg& argument) {
    gate.Reset(std::string(Type().name));
    if (aloneGroup) aloneGroup->SetActive(!IsInList());
    activity = ActivityOf(argument);
    if (!activity) {
        Log::Error("[{}] ActivityListUI 未傳入 ActivityBase", Type().name);
        // Nothing will be tracked, so whoever waits for the gate is released here. A page inside
        // the list stays for the list to remove.
        gate.CompleteNow();
        if (!IsInList()) Close();
        return;
    }
    ShowHead();
    try {
        ShowActivity();
    } catch (const std::exception& error) {  // the rest of the page stands
        Log::Error("[{}] 活動頁顯示失敗：activityId={}, {}", Type().name, activity->activityId, error.what());
    }
    gate.CompleteWhenIdle();
}

void ActivityPage::ShowHead() {
    if (titleText) titleText->SetText(activity->name);
    if (descriptionText) descriptionText->SetText(activity->activity_des);
    ShowDates(TimeHelper::GetActivityDateTimeByTimestamp(activity->timeStampActivityStart),
              TimeHelper::GetActivityDateTimeByTimestamp(activity->timeStampActivityEnd));
    if (bannerImage) Track(WithoutResult(bannerImage->ShowAsync(activity->PageBannerAddress())), "banner");
}

void ActivityPage::ShowDates(const std::string& from, const std::string& to) {
    if (startTimeText) startTimeText->SetText(from);
    if (endTimeText) endTimeText->SetText(to);
}

// ---- tabs

namespace {

void SetAlpha(const std::vector<Ref<SceneObject>>& objects, float alpha) {
    for (const auto& object : objects)
        if (object) object->GetOrAdd<CanvasGroup>().SetAlpha(alpha);
}

}  // namespace

void PageTabs::Add(const Ref<Toggle>& toggle, std::vector<Ref<SceneObject>> objects) {
    const size_t added = pages.size();
    toggles.push_back(toggle);
    pages.push_back(std::move(objects));
    Extensions::On(*toggle, [this, added](bool isOn) {
        if (isOn) Choose(added);
    });
}

void PageTabs::ShowNow(size_t next) {
    // A fade cut off halfway would leave its objects partly transparent, hence the full alpha for
    // every page before the switch.
    turning.Kill();
    for (const auto& objects : pages) SetAlpha(objects, 1);
    Open(next);
}

void PageTabs::Choose(size_t chosen) {
    // The tap has already flipped the toggle, so a refused tap must set the toggles back to the
    // current page.
    if (turning.IsRunning() || chosen == page) return Extensions::SetOnly(toggles, page);
    if (seconds <= 0) return Open(chosen);
    const auto leaving = OnlyOn(page, chosen), coming = OnlyOn(chosen, page);
    // Set before the fade starts, so Page() and refused taps already refer to the page that is
    // coming.
    page = chosen;
    turning = Tween::Sequence(owner);
    turning.Append(Tween::Make(owner, seconds, [leaving](float part) { SetAlpha(leaving, 1 - part); }));
    // Between the two fades: the old objects regain full alpha for their next showing, and the new
    // ones become transparent before Open activates them, or they would flash up.
    turning.AppendCallback([this, chosen, leaving, coming] {
        SetAlpha(leaving, 1);
        SetAlpha(coming, 0);
        Open(chosen);
    });
    turning.Append(Tween::Make(owner, seconds, [coming](float part) { SetAlpha(coming, part); }));
}

void PageTabs::Open(size_t next) {
    page = next;
    Extensions::SetOnly(toggles, page);
    const auto& shown = pages.at(page);
    // Asks whether the shown page holds the object, not which page is being walked; otherwise a
    // later page that shares an object would switch it off again.
    for (const auto& objects : pages)
        for (const auto& object : objects) object->SetActive(std::ranges::count(shown, object) > 0);
    opened(page);
}

PageTabs::Objects PageTabs::OnlyOn(size_t one, size_t other) const {
    // With pages {A, S} and {B, S}, going from the first to the second fades A out and B in, while
    // S is left alone.
    Objects objects = pages[one];
    std::erase_if(objects, [&](const auto& object) { return std::ranges::count(pages[other], object) > 0; });
    return objects;
}

}  // namespace client
