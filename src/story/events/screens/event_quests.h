#pragma once

#include <vector>

#include "story/quests/quest_data.h"
#include "story/quests/widgets/scroll_quest_item.h"

namespace engine {
class ScrollBar;
}

namespace client {

class ChallengeAccItem;

/// What the tables know of a group that the server has not sent, in their order.
QuestData::QuestList QuestsToCome(int group);
/// The quests of an event, as its page lists them: those that the server has sent, else all that the tables know.
QuestData::QuestList EventQuests(int group);

/// What the server has sent of a group, in chains that count the same, the easiest quest first. With targets, a chain
/// also counts it of the same things.
std::vector<QuestData::QuestList> QuestChains(int group, bool withTargets = false);

/// One of them in a row, which is locked while the server has not sent it.
Task<> ShowEventQuest(ScrollQuestItem& row, const QuestItem& quest, QuestClaim claim = {});
/// As many as the page has rows for. A tap claims all that can be claimed in these groups.
Task<> ShowEventQuests(const std::vector<Ref<ScrollQuestItem>>& rows, const QuestData::QuestList& quests,
                       const std::vector<int>& claimedGroups);

/// The rewards for all that the player has done in an event, the first one to reach first, and how far he has come. The
/// bar has as many parts of the same length as there are rewards.
Task<> ShowEventRewards(const std::vector<Ref<ChallengeAccItem>>& cells, ScrollBar& bar, QuestData::QuestList quests,
                        int count);
/// The highest that the server has counted in any of them.
int HighestCount(const QuestData::QuestList& quests);

}  // namespace client
