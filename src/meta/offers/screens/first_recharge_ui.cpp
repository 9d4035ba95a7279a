/*
 * Runs the page of a first payment offer, inside the list of activities or as a screen of its own.
 * ShowActivity hides the content, fills the stages and reveals them when their pictures are there;
 * a change of the quests fills them again without hiding. An offer that is over is announced, and
 * the page closes unless it is in the list.
 */
#include "meta/offers/screens/first_recharge_ui.h"

#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/canvas.h"
#include "meta/offers/first_recharge_data.h"
#include "meta/offers/screens/first_recharge_item.h"
#include "router/ui_arguments.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(FirstRechargeUI)
REGISTER(FirstRecharge690UI)
REGISTER(FirstRecharge1690UI)
REGISTER(DragonBoatRechargeUI)

void FirstRechargeUI::InitOnceEvents() {
    subscriptions.Listen<&FirstRechargeUI::Refresh>(NotifyKey::RefreshQuestList);
}

std::shared_ptr<ActivityBase> FirstRechargeUI::ActivityOf(const Arg& argument) const {
    const auto* offer = argument.As<FirstRechargeArgs>();
    return offer ? Player().activityData->GetActivityById(offer->eventId) : ActivityPage::ActivityOf(argument);
}

void FirstRechargeUI::OnShow(const Arg& argument) {
    ActivityPage::OnShow(argument);
    // The page may no longer be open after the base class has handled the argument, so this is
    // checked before the activity is read.
    if (IsOpen()) LeaveIfOver();
}

void FirstRechargeUI::ShowActivity() {
    SetContentVisible(false);
    Track(AppearWith(ShowStages()), "首儲獎勵圖示");
}

Task<> FirstRechargeUI::AppearWith(Task<> pictures) {
    const auto run = appearing.Begin();
    co_await std::move(pictures);
    // Checked after the wait, because OnClose can end the run while the pictures still load; a
    // late picture must not reveal a closed page.
    if (run) SetContentVisible(true);
}

void FirstRechargeUI::SetContentVisible(bool isVisible) {
    contentCanvasGroup->SetAlpha(isVisible ? 1 : 0);
    contentCanvasGroup->SetInteractable(isVisible);
}

void FirstRechargeUI::Refresh() {
    if (!IsOpen()) return;
    ShowStages().Forget();
    LeaveIfOver();
}

/// An offer of which nothing is left goes, and its button in the hub with it. The list keeps it as long as it likes.
void FirstRechargeUI::LeaveIfOver() {
    const auto id = Activity().activityId;
    if (FirstRechargeData::IsActive(id)) return;
    Log::Warning("[FirstRechargeUI] 活動不可顯示，關閉 MainUI 直開活動 UI。eventId:{}", id);
    Notify(NotifyKey::RefreshFirstRecharge, FirstRechargeData::TypeOf(id), id);
    if (!IsInList()) Close();
}

Task<> FirstRechargeUI::ShowStages() {
    const auto type = FirstRechargeData::TypeOf(Activity().activityId);
    const bool isPaid = FirstRechargeData::checkIsBuy(type), isSignIn = type == QuestType::U_SEVEN_PUNCH;
    // The sign-in offer keeps its button after payment and covers it with the mask; the others
    // lose the button.
    buttonCharge->SetActive(isSignIn || !isPaid);
    buttonChargeMask->SetActive(isSignIn && isPaid);

    const auto stages = FirstRechargeData::GetQuestItemList(type, Activity());
    std::vector<Task<>> pictures;
    // The number of slots is fixed. With 3 stages, slots 0 to 2 are filled and later ones hidden;
    // stages beyond the last slot are not shown.
    for (size_t i = 0; i < firstRechargeItem.size(); ++i) {
        firstRechargeItem[i]->Object().SetActive(i < stages.size());
        if (i < stages.size()) pictures.push_back(firstRechargeItem[i]->SetDataAsync(*stages[i]));
    }
    return All(std::move(pictures));
}

void FirstRechargeUI::GoToShop() {
    LeaveForShop().Forget();
}

Task<> FirstRechargeUI::LeaveForShop() {
    // Taken before the wait, as the page can be gone when the shop is up. It is tested first so
    // that IsInList isn't called on a page that no longer exists.
    const CancelToken life(this);
    co_await UI().ShowNextWithUITransition(UIType::MallUI, MallArgs{MallType::CoinMine});
    if (!life.IsCancelled() && !IsInList()) Close();
}

void FirstRechargeUI::OnClose() {
    appearing.End();
    ActivityPage::OnClose();
    if (!IsInList()) Notify(NotifyKey::CheckUiQueueFlag);
}

}  // namespace client
