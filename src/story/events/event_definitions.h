#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/event_mating.h"

namespace client {

class ActivityBase;

// What the tables say of single activities, in the coefficient of their row. A broken one is logged where an activity
// is to be shown, and counts as none.

/// The quiz of the moon festival.
struct MoonFesActivityDefinition {
    int TotalQuestionCount = 0, DailyQuestionCount = 0;
    int ParticipationQuestGroupId = 0, CorrectAnswerQuestGroupId = 0;
    std::string RewardItemId;  ///< of a day
    int RewardAmount = 0;

    static std::optional<MoonFesActivityDefinition> Of(const ActivityBase& activity);
    static std::optional<MoonFesActivityDefinition> Parse(const activity_group& row, bool logErrors);
    static bool IsQuestGroup(int groupId);
};

/// More rewards for letting pets go and taking treasures apart.
struct RemoveActivityDefinition {
    static constexpr const char *EventId = "EVENT027", *ActionKey = "Zodi's_Request";

    int PetTransferQuestGroupId = 0, TreasureResolveQuestGroupId = 0;

    static std::optional<RemoveActivityDefinition> Of(const ActivityBase& activity);
    static std::optional<RemoveActivityDefinition> Parse(const activity_group& row, bool logErrors);
    static bool IsQuestGroup(int groupId);
};

/// What the same activity gives for each pet and treasure, by rarity.
struct RemoveActivityRewardDefinition {
    /// Nothing while the activity doesn't run.
    static std::optional<RemoveActivityRewardDefinition> TryGetActive();
    static std::optional<RemoveActivityRewardDefinition> Parse(const activity_group& row);

    int GetPetRewardAmount(int rarity) const;
    /// Empty when there is none for that rarity.
    std::string GetTreasureRewardItemId(int rarity) const;

    std::string PetRewardItemId;

 private:
    std::vector<int> petRewardAmounts;               // from rarity 1; the last one counts for those above
    std::vector<std::string> treasureRewardItemIds;  // the same from rarity 2
};

/// A boss that can be fought a few times a day.
struct NightmareStageActivityDefinition {
    static constexpr const char* ActionKey = "nightmare_stage";

    std::string EventId, StageId, HardStageId, NpcId;
    int QuestGroupId = 0;
    std::array<std::string, 5> QuestIds;
    std::vector<std::string> Coefficient;  ///< all of its values, which the activity's page reads

    const std::string& GetStageId(bool isHard) const { return isHard ? HardStageId : StageId; }
    bool ContainsStage(const std::string& stageId) const { return stageId == StageId || stageId == HardStageId; }

    static std::optional<NightmareStageActivityDefinition> TryGet(const std::string& eventId);
    static bool IsNightmareStageEvent(const std::string& eventId);
    static bool IsQuestGroup(int groupId);
    /// Of the activities that run now.
    static std::vector<NightmareStageActivityDefinition> GetActiveDefinitions();
    static std::optional<NightmareStageActivityDefinition> TryGetActiveByStage(const std::string& stageId);
    static std::optional<NightmareStageActivityDefinition> TryGetActiveByNpc(const std::string& npcId);
};

/// Certain pairs of pets may get a special young while their event runs.
struct EventMatingActivityHelper {
    static constexpr const char* EventId = "EVENT021";

    struct Definition {
        std::string TargetPetId;  ///< empty when none is named
        std::vector<std::string> DisplayPetIds;
        bool ShowAllMaterialShadows = false;
        int QuestGroupId = 0;  ///< 0 for none
    };
    static Definition ParseActivityCoefficient(const std::string& activityId, const std::string& coefficient,
                                               bool logErrors = true);
    static bool IsConfiguredQuestGroup(int groupId);

    /// All pairs in their order, or those with that pet.
    static std::vector<const EVENT_mating*> GetEventMatingList();
    static std::vector<const EVENT_mating*> GetEventMatingList(const std::string& petId);
    /// Empty when the pet is not of the pair.
    static std::string GetPartnerPetId(const EVENT_mating& pair, const std::string& petId);
    /// Null when the two are no such pair, or the event doesn't run.
    static const EVENT_mating* TryGetActiveEventMating(const std::string& leftPetId, const std::string& rightPetId);
};

}  // namespace client
