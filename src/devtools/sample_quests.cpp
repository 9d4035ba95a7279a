/*
 * Shows daily quests and milestones in their different states. Quest builds an item from a table
 * row of the wanted group, with a chosen state and count. Created gives four of them to the rows,
 * then builds one list of three milestones that the bar and the cells share.
 */
#include "engine/scene/register.h"
#include "story/quests/widgets/challenge_acc_item.h"
#include "story/quests/widgets/reward_bar.h"
#include "story/quests/widgets/scroll_quest_item.h"

namespace client {
namespace {

/// Quests and what they bring, in each of their states: `./play --screen SampleQuestsUI`.
class SampleQuestsUI : public Component {
    DESCRIBE(SampleQuestsUI, Component, FIELDS(COUNT(rows, 4), bar, COUNT(cells, 3)), OPERATIONS(OnBack))

 private:
    static std::shared_ptr<QuestItem> Quest(QuestType group, size_t place, int state, int count) {
        // The place counts within the group's own rows, not within the whole table, so the group
        // needs more than that many rows.
        const auto kinds = Rows<quest_data>([&](const quest_data& row) { return row.ui_group == int(group); });
        return std::make_shared<QuestItem>(boost::json::array{kinds.at(place)->quest_id, state, count});
    }
    void Created() override {
        rows[0]->SetData(*Quest(QuestType::U_DAILY, 0, QuestItem::Open, 0));
        rows[1]->SetData(*Quest(QuestType::U_DAILY, 1, QuestItem::Complete, 99));
        rows[2]->SetData(*Quest(QuestType::U_DAILY, 2, QuestItem::Claimed, 99));
        const auto locked = Quest(QuestType::U_DAILY, 3, QuestItem::Open, 0);
        rows[3]->SetData(*locked);
        rows[3]->SetLock(locked->RequireValue());

        QuestData::QuestList milestones;
        // The list's size before the push serves as the place, so the three states get places 0, 1
        // and 2.
        for (const int state : {QuestItem::Claimed, QuestItem::Complete, QuestItem::Open})
            milestones.push_back(Quest(QuestType::U_DAILY_OK, milestones.size(), state, 0));
        // Puts the progress halfway between the second and third milestones: if they required 40
        // and 60, it would be 50. It has to be set before the bar and the cells get the list.
        milestones.back()->curValue = (milestones[1]->RequireValue() + milestones[2]->RequireValue()) / 2;
        bar->SetData(milestones);
        for (size_t i = 0; i < cells.size(); ++i) cells[i]->Init(*milestones[i]);
    }
    void OnBack() { Object().Destroy(); }

    std::vector<Ref<ScrollQuestItem>> rows;
    Ref<RewardBar> bar;
    std::vector<Ref<ChallengeAccItem>> cells;
};
REGISTER(SampleQuestsUI)

}  // namespace
}  // namespace client
