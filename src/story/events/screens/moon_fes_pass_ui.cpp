/*
 * Shows the levels of the moon festival's pass, how far the player has come and how long the event
 * still runs. OnShow loads the levels and the price from the activity's coefficient, and Refresh
 * then draws them, again on each notice about the quiz. Two counts are at work: the right answers
 * move the progress bar and the lock line, while the points of the pass go to the rows and decide
 * where the list is scrolled to.
 */
#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/slider.h"
#include "engine/ui/template_rows.h"
#include "meta/offers/screens/pass_phase_reward_ui.h"
#include "meta/offers/widgets/battle_pass_item.h"
#include "story/events/activity_data.h"
#include "story/events/event_models.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/countdown.h"

namespace client {

/// The moon festival as a pass: what right answers bring, level by level.
class MoonFesPassUI : public UIBase {
    DESCRIBE(MoonFesPassUI, UIBase,
             FIELDS(leftTimeText, correctNumText, maxNumText, ROW(passItem), passScrollbar, buyPassBtn, buyPassText,
                    lockLine, passScrollRect))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    bool UseDefaultBackTransition() const override { return true; }
    void Refresh();
    void ShowReached(int points);
    void ClickBuyPassBtn();

    Ref<Label> leftTimeText, correctNumText, maxNumText, buyPassText;
    Ref<BattlePassItem> passItem;
    Ref<ScrollBar> passScrollbar;
    Ref<ButtonPlus> buyPassBtn;
    Ref<SceneObject> lockLine;  // above the first level that is not reached
    Ref<ScrollArea> passScrollRect;

    std::vector<battle_pass> levels;
    TemplateRows<BattlePassItem> passItems{passItem};
    Subscriptions subscriptions{this};
};
REGISTER(MoonFesPassUI)

void MoonFesPassUI::InitOnceEvents() {
    subscriptions.Listen<&MoonFesPassUI::Refresh>(NotifyKey::RefreshMoonFesUI);
    Extensions::On(*buyPassBtn, [this] { ClickBuyPassBtn(); });
}

void MoonFesPassUI::OnShow(const Arg&) {
    const auto activity = Player().activityData->GetActivityById(MoonFesData::EventId);
    if (!activity) Log::Error("[MoonFesPassUI] 找不到 EVENT008 ActivityBase");
    // The first number picks the list of levels, the second is the price shown on the buy button.
    const SplitReader coefficient(activity ? activity->Row().activity_coefficient : "", ',');
    levels = BattlePassData::GetBattlePassList(coefficient.Number(0));
    if (levels.empty()) Log::Error("[MoonFesPassUI] battle_pass 沒有階段資料：{}", coefficient.Text(0));
    // The highest bp_point is searched for, so this text does not depend on the order of the
    // levels; without levels it is 0.
    const auto last = std::ranges::max_element(levels, {}, &battle_pass::bp_point);
    maxNumText->SetText(ToText(last == levels.end() ? 0 : last->bp_point));
    buyPassText->SetText(ToText(coefficient.Number(1)));
    Countdown::On(*leftTimeText, [](int64_t left) {
        return TimeHelper::SessionFormatTime(double(left));
    }).ShowUntil(activity ? activity->timeStampActivityEnd : 0);
    Refresh();
}

void MoonFesPassUI::Refresh() {
    const int correct = Player().moonFesData->TotalCorrectCount;
    correctNumText->SetText(ToText(correct));
    const auto& points = Player().battlePassData->StateOf(Player().battlePassData->CurrentKind());
    const BattlePassData::PassState pass{.isBuyBattlePass = points.isBuyBattlePass, .exp = points.exp};

    std::vector<int> milestones;
    std::vector<Task<>> pictures;
    // Hidden first, because the method returns early once every level is reached and the line must
    // not remain from an earlier refresh.
    lockLine->SetActive(false);
    passItems.Fill(levels, [&](BattlePassItem& row, const battle_pass& level) {
        // Gathered in the order of the rows, so that an index into milestones is also an index
        // into passItems.
        milestones.push_back(level.bp_point);
        pictures.push_back(row.SetDataAsync(level, pass));
    });
    loading.Track(All(std::move(pictures)), "levels");
    passScrollbar->SetSize(MathUtility::CalculateSegmentedProgress(correct, milestones));
    ShowReached(pass.exp);
    // A level needing exactly the present count is reached. With milestones 10, 20, 30 and 20
    // right answers, the first locked one is index 2, and the line goes to the third row.
    const auto locked = std::ranges::find_if(milestones, [correct](int needed) { return needed > correct; });
    if (locked == milestones.end()) return;
    lockLine->SetActive(true);
    lockLine->SetParent(&passItems[size_t(locked - milestones.begin())].Object(), false);
}

/// Moves the list to the last level that the points of the pass have reached.
void MoonFesPassUI::ShowReached(int points) {
    const auto reached =
        std::ranges::count_if(levels, [points](const auto& level) { return level.bp_point <= points; });
    if (reached == 0) return;
    // The scroll position depends on the size of the content, so the newly filled rows are laid
    // out before it is set.
    LayoutNow(Object());
    // At least one level exists here, as reached is not 0, so the subtraction cannot wrap; the 1
    // keeps a single level from dividing by zero. With 5 levels and 3 reached the position is 1 -
    // 2/4 = 0.5. The count serves as an index, which relies on levels ascending by points.
    const float last = float(std::max<size_t>(levels.size() - 1, 1));
    passScrollRect->SetPosition({0, 1 - float(reached - 1) / last});
}

/// All that the pass brings to those who buy it; it cannot be bought yet.
void MoonFesPassUI::ClickBuyPassBtn() {
    auto preview = BuildPassPhaseRewardArgs(levels);
    // Takes the price from the button's label, which OnShow has filled.
    preview.confirmText = Text("buy_cost_IT00001", buyPassText->Text());
    preview.confirm = [] {};
    UI().Show(UIType::PassPhaseRewardUI, preview).Forget();
}

}  // namespace client
