/*
 * Shows the quests of an event day by day, and the rewards for its overall progress. A day stands
 * for a quest group named in the activity's coefficient, and counts as opened once the player's
 * data holds quests of that group. ShowActivity opens the latest such day; OpenDay keeps the
 * choice in `currentClickDay`, from which Refresh draws marks, quests and rewards, also when quest
 * news comes in.
 */
#include "story/events/screens/eight_day_ui.h"

#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "core/rect_extensions.h"
#include "data/state/data_center.h"
#include "engine/base/split_reader.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "net/mud_client_mgr.h"
#include "story/events/screens/event_quests.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(EightDayUI)

void EightDayUI::InitOnceEvents() {
    subscriptions.Listen<&EightDayUI::Refresh>(CommonServices::ClientManager().CQuest);
    for (size_t i = 0; i < dayToggleList.size(); ++i)
        Extensions::On(*dayToggleList[i], [this, day = int(i) + 1](bool isOn) {
            // The toggle that is switched off reports too, and must not open its day again.
            if (isOn) OpenDay(day);
        });
}

void EightDayUI::ShowActivity() {
    const auto place = size_t(Today() - 1);
    Extensions::SetOnly(dayToggleList, place);
    dayScrollFocus->Focus(&dayToggleList.at(place)->Object().Rect(), true);
    OpenDay(Today());
}

int EightDayUI::GroupOf(int day) const {
    // Days count from 1 and entries from 0, so the first entry is passed over: in "9,101,102" day
    // 1 has group 101.
    return SplitReader(Activity().Row().activity_coefficient, ',').Number(size_t(day));
}

const QuestData::QuestList& EightDayUI::QuestsOf(int day) const {
    return Player().questData->GetQuestItems(GroupOf(day));
}

/// The last one that the server has opened.
int EightDayUI::Today() const {
    // Stops at the first day without quests: with quests for days 1, 2 and 4 it gives 2. With none
    // at all it still gives 1, so the place taken from it is not negative.
    int day = 1;
    while (day < int(dayToggleList.size()) && !QuestsOf(day + 1).empty()) ++day;
    return day;
}

void EightDayUI::OpenDay(int day) {
    currentClickDay = day;
    Refresh();
    // Done here and not in Refresh, so that quest news leaves the list where the player has
    // scrolled it.
    questScrollRect->SetPosition({0, 1});
}

void EightDayUI::Refresh() {
    // The subscription also calls this while the page is closed.
    if (!IsOpen()) return;
    ShowDayMarks();
    ShowQuests();
    ShowRewards();
}

void EightDayUI::ShowDayMarks() {
    for (size_t i = 0; i < dayLockList.size(); ++i) {
        const auto& quests = QuestsOf(int(i) + 1);
        const auto isIn = [](int state) { return [state](const auto& quest) { return quest->state == state; }; };
        dayLockList[i]->SetActive(quests.empty());
        dayRedDotList[i]->SetActive(std::ranges::any_of(quests, isIn(QuestItem::Complete)));
        // all_of is true for an empty list, so without the first test a locked day would also look
        // cleared.
        dayClearList[i]->SetActive(!quests.empty() && std::ranges::all_of(quests, isIn(QuestItem::Claimed)));
    }
}

void EightDayUI::ShowQuests() {
    const int group = GroupOf(currentClickDay);
    const auto& opened = QuestsOf(currentClickDay);
    // A day still locked shows its quests from the tables, so that the player sees what is to
    // come.
    questItems.Fill(opened.empty() ? QuestsToCome(group) : opened,
                    [&](ScrollQuestItem& row, const std::shared_ptr<QuestItem>& quest) {
                        Track(ShowEventQuest(row, *quest, {.groups = {group}}), "八日每日任務獎勵圖示");
                    });
}

void EightDayUI::ShowRewards() {
    const auto& quests = Player().questData->GetQuestItems(QuestType::U_NEWBIE);
    std::vector<Ref<ChallengeAccItem>> cells;
    accItems.Fill(quests, [&](ChallengeAccItem& cell, const auto&) {
        // The cell is not yet in the list, so the list's size is its place from 0.
        const float place = MathUtility::GetSegmentedMilestonePosition(int(cells.size()), int(quests.size()));
        RectTransformExtension::PlaceAcross(cell.Object().Rect(), place);
        cells.push_back(&cell);
    });
    // Pairs the cells with the quests sorted by what they require; above, the cells only get their
    // number and position.
    Track(ShowEventRewards(cells, *accProgress, quests, HighestCount(quests)), "八日累積獎勵圖示");
}

}  // namespace client
