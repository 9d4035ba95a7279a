/*
 * Answers what is left, paid or claimable in an offer by joining the stage ids of its activity
 * with the player's quests. Nothing is cached: the answers come from the player's data at each
 * call, and TypeOf leads from an event id to the group of quests that the other methods ask for.
 */
#include "meta/offers/first_recharge_data.h"

#include "app/config.h"
#include "data/state/data_center.h"
#include "engine/base/split_reader.h"
#include "story/events/activity_data.h"

namespace client {

namespace {

std::vector<std::string> StagesOf(const ActivityBase& activity) {
    return Split(activity.Row().activity_coefficient, ',');
}

const QuestData& Quests() {
    return *Player().questData;
}

}  // namespace

bool FirstRechargeData::IsActive(const std::string& eventId) {
    const auto activity = Player().activityData->GetActivityById(eventId);
    return activity && activity->IsActivityActive() &&
           std::ranges::any_of(StagesOf(*activity), [](const std::string& questId) {
               // A stage whose quest is not known yet counts as open, so the offer stays active
               // until its quests have arrived and all of them are claimed.
               const auto quest = Quests().GetQuestData(questId);
               return !quest || quest->state != QuestItem::Claimed;
           });
}

bool FirstRechargeData::HasClaimed(QuestType type, const std::string& eventId) {
    return IsActive(eventId) && Quests().IsQuestCompleteList({int(type)});
}

bool FirstRechargeData::checkIsBuy(QuestType type) {
    // Relies on the order of the states: Complete and whatever ranks above it mean paid.
    return std::ranges::any_of(Quests().GetQuestItems(type),
                               [](const auto& quest) { return quest->state >= QuestItem::Complete; });
}

QuestData::QuestList FirstRechargeData::GetQuestItemList(QuestType type, const ActivityBase& activity) {
    auto quests = Quests().GetQuestItems(type);
    const auto stages = StagesOf(activity);
    for (const auto& id : stages)
        if (std::ranges::find(quests, id, &QuestItem::questId) == quests.end()) {
            // With stages a, b, c and quests c, x, placeholders for a and b join this local list;
            // the sort then ranks a 0, b 1, c 2 and x 3.
            quests.push_back(std::make_shared<QuestItem>(id));
            quests.back()->state = Placeholder;
        }
    // Quests that the activity doesn't name come last.
    std::ranges::stable_sort(
        quests, {}, [&](const auto& quest) { return std::ranges::find(stages, quest->questId) - stages.begin(); });
    return quests;
}

QuestType FirstRechargeData::TypeOf(const std::string& eventId) {
    if (eventId == Config::GameValues::RechargeEvent690Name) return QuestType::U_FIRST_TOPUP_690;
    if (eventId == Config::GameValues::RechargeEvent1690Name) return QuestType::U_FIRST_TOPUP_1690;
    return eventId == Config::GameValues::SevenDaySignin ? QuestType::U_SEVEN_PUNCH : QuestType::U_FIRST_TOPUP_ANY;
}

}  // namespace client
