/*
 * Gathers the quests of an event from the player's data or from the tables, and shows them in rows
 * or as rewards along a bar. The functions that show them set up rows and cells and return a task
 * for the pictures, which a page can wait for. Rows and cells are matched to quests by index, so
 * the order of a list decides what appears where.
 */
#include "story/events/screens/event_quests.h"

#include "core/number_tools.h"
#include "data/state/data_center.h"
#include "engine/task/combine.h"
#include "engine/ui/slider.h"
#include "story/quests/widgets/challenge_acc_item.h"

namespace client {

QuestData::QuestList QuestsToCome(int group) {
    QuestData::QuestList quests;
    for (const auto* row : Rows<quest_data>([group](const quest_data& row) { return row.ui_group == group; }))
        quests.push_back(std::make_shared<QuestItem>(row->quest_id));
    return quests;
}

QuestData::QuestList EventQuests(int group) {
    auto quests = Player().questData->GetQuestItems(group);
    // Quests that were sent keep their order; only those from the tables are sorted by what they
    // require.
    if (!quests.empty()) return quests;
    quests = QuestsToCome(group);
    std::ranges::stable_sort(quests, {}, &QuestItem::RequireValue);
    return quests;
}

std::vector<QuestData::QuestList> QuestChains(int group, bool withTargets) {
    using Deed = std::pair<int, std::string>;
    // Runs parallel to `chains`: the deed at a place is what the chain there counts. Rows with
    // deeds A, B, A give the chains A, A and B, in the order in which the deeds first appear.
    std::vector<Deed> deeds;
    std::vector<QuestData::QuestList> chains;
    for (const auto* row : Rows<quest_data>([group](const quest_data& row) { return row.ui_group == group; })) {
        const auto quest = Player().questData->GetQuestData(row->quest_id);
        // Skipped before a chain is made, so no chain is ever empty.
        if (!quest) continue;
        // Without targets the second part is equal for all, and the action alone decides.
        const Deed deed{row->quest_action, withTargets ? row->quest_target : ""};
        const auto place = size_t(std::ranges::find(deeds, deed) - deeds.begin());
        // find gives the end for a new deed, which is the place where it is about to be added.
        if (place == deeds.size()) {
            deeds.push_back(deed);
            chains.emplace_back();
        }
        chains[place].push_back(quest);
    }
    for (auto& chain : chains) std::ranges::stable_sort(chain, {}, &QuestItem::RequireValue);
    return chains;
}

Task<> ShowEventQuest(ScrollQuestItem& row, const QuestItem& quest, QuestClaim claim) {
    auto pictures = row.SetDataAsync(quest, std::move(claim));
    if (!quest.curValue) row.SetLock(quest.RequireValue());
    return pictures;
}

Task<> ShowEventQuests(const std::vector<Ref<ScrollQuestItem>>& rows, const QuestData::QuestList& quests,
                       const std::vector<int>& claimedGroups) {
    std::vector<Task<>> pictures;
    for (size_t i = 0; i < rows.size(); ++i) {
        // Spare rows are hidden, and quests beyond the last row are left out.
        rows[i]->Object().SetActive(i < quests.size());
        if (i < quests.size()) pictures.push_back(ShowEventQuest(*rows[i], *quests[i], {.groups = claimedGroups}));
    }
    return All(std::move(pictures));
}

Task<> ShowEventRewards(const std::vector<Ref<ChallengeAccItem>>& cells, ScrollBar& bar, QuestData::QuestList quests,
                        int count) {
    // Sorts its own copy, so the caller's list stays as it is. The milestones for the bar and the
    // cells below both follow this order.
    std::ranges::stable_sort(quests, {}, &QuestItem::RequireValue);
    std::vector<int> required;
    for (const auto& quest : quests) required.push_back(quest->RequireValue());
    // Progress is shown by the size of the bar, so its position stays at 0, set without telling
    // listeners.
    bar.SetValueSilently(0);
    bar.SetSize(MathUtility::CalculateSegmentedProgress(count, required));

    std::vector<Task<>> pictures;
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Object().SetActive(i < quests.size());
        if (i < quests.size()) pictures.push_back(cells[i]->InitAsync(*quests[i]));
    }
    return All(std::move(pictures));
}

int HighestCount(const QuestData::QuestList& quests) {
    int highest = 0;
    // A quest without a count adds 0: counts of 3, none and 7 give 7, and an empty list gives 0.
    for (const auto& quest : quests) highest = std::max(highest, quest->curValue.value_or(0));
    return highest;
}

}  // namespace client
