/*
 * Shows the list of activities and, beside it, the page of the chosen one. Choose starts an
 * opening, which lowers a curtain, removes the old page, loads the new one and raises the curtain
 * again. Each opening is a run that ends when another begins or ShowNothing is called, so the code
 * checks its run after waiting and leaves the page alone once it is over. The list is locked
 * during an opening, and ShowList decides whether that opening survives new data.
 */
#include "story/events/screens/activity_list_ui.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "story/events/activity_data.h"
#include "story/events/screens/activity_pages.h"
#include "story/events/screens/activity_pref.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(ActivityListUI)

void ActivityListUI::InitOnceEvents() {
    subscriptions.Listen<&ActivityListUI::Refresh>(NotifyKey::CActivityCtl);
}

// Clears the remains of an earlier visit first. An opening left over from it would make Choose
// ignore the first activity.
void ActivityListUI::OnShow(const Arg& activityId) {
    ShowNothing();
    InsertCloseAction([this] { ClosePage(); });
    ShowList(activityId.To<std::string>());
}

/// The list does not scroll while another screen covers it.
void ActivityListUI::OnDisplay() {
    Mark(nowActivity, false);
}

// ---- the list

ActivityListUI::Activities ActivityListUI::Listed() {
    // Hides one activity while it isn't active, and another once its day is past 7: day 7 is still
    // listed, day 8 is not. The size is checked first, as the day is the third value.
    const auto isHidden = [](const ActivityBase& activity) {
        constexpr size_t dayNow = 2;
        constexpr int64_t days = 7;
        const auto& info = activity.activityInfoData;
        return (activity.activityId == Config::GameValues::Meow_Flag && !activity.IsActivityActive()) ||
               (activity.activityId == Config::GameValues::Eight_Day_Challenge && info && info->size() > dayNow &&
                info->at(dayNow) > days);
    };
    Activities activities;
    for (const auto& [id, activity] : Player().activityData->All())
        if (activity->Row().banner_order > 0 && !isHidden(*activity)) activities.push_back(activity);
    // Stable, so activities of which neither comes before the other keep the order in which the
    // data holds them.
    std::ranges::stable_sort(activities, [](const auto& a, const auto& b) { return ActivityData::IsBefore(*a, *b); });
    return activities;
}

void ActivityListUI::ShowList(const std::string& firstId) {
    // Mark pairs rows with activities by index, so this list and the rows have to be replaced
    // together.
    listed = Listed();
    emptyGroup->SetActive(listed.empty());
    rows.Fill(listed, [this](ActivityPref& row, const std::shared_ptr<ActivityBase>& activity) {
        loading.Track(row.SetDataAsync(activity), activity->activityId);
        Extensions::On(*row.button, [this, activity] { Choose(activity); });
    });
    const auto isListed = [this](const std::string& id) {
        return std::ranges::count(listed, id, &ActivityBase::activityId) > 0;
    };
    // What the player has just chosen still opens. Otherwise a new list begins with its first page.
    if (isOpening && isListed(nowActivity)) return Mark(nowActivity, false);
    // The activity being opened is gone from the list. Its run has to end here, or Choose below
    // would return at once.
    if (isOpening) ShowNothing();
    if (!firstId.empty() && !isListed(firstId))
        Log::Error("[ActivityListUI] 找不到指定活動頁：activityId={}，請確認活動資料已開啟且 bannerOrder > 0。",
                   firstId);
    const auto first = firstId.empty() ? listed.begin() : std::ranges::find(listed, firstId, &ActivityBase::activityId);
    // Choosing the activity whose page already stands only marks its row, so filling the list
    // again doesn't reload it.
    first == listed.end() ? ShowNothing() : Choose(*first);
}

void ActivityListUI::Mark(const std::string& activityId, bool glides) {
    for (size_t i = 0; i < rows.Size(); ++i) {
        const bool isChosen = listed[i]->activityId == activityId;
        rows[i].SetSelected(isChosen);
        if (isChosen) scrollFocus->Focus(&rows[i].Object().Rect(), !glides);
    }
}

// ---- the page

void ActivityListUI::Choose(std::shared_ptr<ActivityBase> activity) {
    if (isOpening) return;
    // Glides only when a page is already open; the first choice jumps to its row.
    Mark(activity->activityId, bool(page));
    // The id alone is not enough, as it stays set after the page was closed or failed to load.
    if (activity->activityId == nowActivity && page) return;
    const auto key = ActivityPageKeyOf(*activity);
    const auto address = ActivityPageOf(key);
    if (!address.empty()) return loading.Track(Open(activity, address), "page");
    if (!key.empty()) return ShowPopupText("無對應的dialogue event key");
    ShowNothing();
    Log::Error("沒有顯示此活動的資料, 活動ID : {}", activity->activityId);
}

/// No finger reaches the list meanwhile, for one page comes after the other.
void ActivityListUI::SetOpening(bool isOn) {
    isOpening = isOn;
    activityBannerPref->Object().Parent()->GetOrAdd<CanvasGroup>().SetBlocksPointers(!isOn);
}

// The old page is removed only once the curtain covers it. The wait ends when loading is done or
// after 5 seconds, whichever comes first; the curtain then rises either way, and a slower page may
// still arrive. A run that is over returns without unlocking the list, because the lock may by
// then belong to the next opening.
Task<> ActivityListUI::Open(std::shared_ptr<ActivityBase> activity, std::string address) {
    constexpr double longestWait = 5;  // behind the curtain
    const auto opening = openings.Begin();
    SetOpening(true);
    nowActivity = activity->activityId;
    co_await MoveCurtain(true);
    if (!opening) co_return;
    ClosePage();
    const auto load = Load(activity, address, opening);
    co_await HoldsWithin(longestWait, [load] { return load.IsDone(); });
    if (!opening) co_return;
    SetOpening(false);
    co_await MoveCurtain(false);
}

Task<> ActivityListUI::Load(std::shared_ptr<ActivityBase> activity, std::string address, Generation::Run opening) {
    try {
        const auto loaded = co_await UI().LoadWithClone<UIBase>(address, target, Arg(activity));
        // The clone exists even though nobody wants it any more, so it has to be removed here;
        // page must not point to it.
        if (!opening) co_return Discard(loaded);
        if (!loaded) throw std::runtime_error("活動頁載入失敗：" + address);
        // Set before the wait for readiness, so that ClosePage can remove a page that is still
        // preparing itself.
        page = loaded;
        if (auto* slow = dynamic_cast<IActivityListLoadReady*>(loaded.Get()))
            co_await slow->WaitActivityListReady(loaded->Token());
        // Sorted again, as the page may have made or changed canvases while it got ready.
        if (opening) SortPage();
    } catch (const OperationCancelled&) {  // another one came
    } catch (const std::exception& error) {
        Log::Error("[ActivityListUI] 活動頁載入失敗：activityId={}, address={}, exception={}", activity->activityId,
                   address, error.what());
        if (opening) ClosePage();
    }
}

void ActivityListUI::ShowNothing() {
    // The run ends before the page is closed, so that a load still under way discards its result
    // instead of setting page again.
    openings.End();
    SetOpening(false);
    ClosePage();
    MoveCurtain(false).Forget();
}

void ActivityListUI::ClosePage() {
    // Emptied before the page is closed, so whatever runs during closing finds no page, and a
    // second call does nothing.
    Discard(std::exchange(page, nullptr));
}

void ActivityListUI::Discard(const Ref<UIBase>& loaded) {
    if (!loaded) return;
    auto& object = loaded->Object();
    object.SetActive(false);
    loaded->Close();
    object.Destroy();
}

// Ends a fade that is still running, so that lowering and raising don't pull against each other.
// The curtain catches pointers from the start and lets them through only when it has fully risen.
// Unscaled time keeps it moving while the game's time stands still.
Task<> ActivityListUI::MoveCurtain(bool isDown) {
    SortPage();
    Tween::KillTarget(*DarkInImage);
    DarkInImage->SetTarget(true);
    auto move = TweenAlpha(*DarkInImage, isDown ? 1 : 0, isDown ? 0.1f : 0.2f);
    move.SetEase(Ease::OutCubic).SetUnscaled();
    if (!isDown) move.OnComplete([this] { DarkInImage->SetTarget(false); });
    co_await move;
}

void ActivityListUI::SortPage() {
    // Both the curtain and the root of the list need a Canvas of their own, as the results are
    // used without a check.
    drawOrder.Apply(*target, *DarkInImage->Get<Canvas>(), *activityListDisplayRoot->Get<Canvas>());
}

}  // namespace client
