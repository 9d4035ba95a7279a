/*
 * Reads the comma-separated coefficients of activity rows into typed definitions, and answers from
 * them which quest groups, rewards, stages and pet pairs belong to an event. Most definitions go
 * through a CoefficientReader: a Parse or TryGet reads its values by position, and one fault makes
 * the whole result empty. The coefficient of the mating event is read leniently instead, keeping
 * whatever could be understood. Questions about quest groups look at the table alone, whether or
 * not the activity runs, while those with "Active" in their name also ask the player's activity
 * data.
 */
#include "story/events/event_definitions.h"

#include <boost/algorithm/string/trim.hpp>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/quest_data.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "story/events/activity_data.h"
#include "story/events/event_models.h"

namespace client {

namespace {

const activity_group* RowOf(const std::string& eventId) {
    return Find<activity_group>(eventId);
}

// Blanks around the commas are dropped, so "1, 2" reads like "1,2".
std::vector<std::string> TokensOf(const std::string& coefficient) {
    auto values = Split(coefficient, ',');
    for (auto& value : values) boost::trim(value);
    return values;
}

/// Reads one coefficient. The first fault is told, once, and nothing after it counts.
class CoefficientReader {
 public:
    // The reader keeps a view of the owner's name and a reference to the row, so both must outlive
    // it. An unset coefficient is a fault from the start.
    CoefficientReader(std::string_view of, const activity_group& from, bool logs)
        : owner(of), row(from), logErrors(logs), values(TokensOf(from.activity_coefficient)) {
        if (IsInvalid(row.activity_coefficient)) Fail("activity_coefficient 為空");
    }

    // Reading may go on after this fails: places past the end give empty text, and the faults that
    // follow stay silent.
    void Need(size_t least) {
        if (values.size() < least)
            Fail("activity_coefficient 欄位不足", Format("expected={0}, actual={1}", least, values.size()));
    }
    int Positive(size_t index, std::string_view fault = "activity_coefficient 數值格式錯誤") {
        const auto number = ToNumber<int>(TextAt(index));
        if (!number || *number <= 0) Fail(fault, "token=" + TextAt(index));
        // A value that isn't a number becomes 0, so a definition can still be filled in. It
        // doesn't get out, because the reader is no longer good.
        return number.value_or(0);
    }
    std::string Id(size_t index, std::string_view what) {
        if (IsInvalid(TextAt(index))) Fail("activity_coefficient 缺少 " + std::string(what));
        return TextAt(index);
    }
    // Once set to false, isGood stays so. That keeps later faults, often mere results of the
    // first, out of the log.
    void Fail(std::string_view fault, const std::string& details = {}) {
        if (isGood && logErrors)
            Log::Error("[{}] {}：activityId={}, {}{}value={}", owner, fault, row.activity_id, details,
                       details.empty() ? "" : ", ", row.activity_coefficient);
        isGood = false;
    }

    // The verdict on everything read so far. Ask it after the last check, as each check may still
    // turn it.
    explicit operator bool() const { return isGood; }
    const std::vector<std::string>& All() const { return values; }
    /// Empty past the end.
    std::string TextAt(size_t index) const { return index < values.size() ? values[index] : std::string(); }

 private:
    std::string_view owner;
    const activity_group& row;
    bool logErrors, isGood = true;
    std::vector<std::string> values;
};

}  // namespace

std::optional<MoonFesActivityDefinition> MoonFesActivityDefinition::Parse(const activity_group& row, bool logErrors) {
    CoefficientReader values("MoonFesActivityDefinition", row, logErrors);
    values.Need(6);
    // Values in braces are read from left to right, so the fault that gets logged is the leftmost
    // one. Place 4 is an item id, the others are numbers above 0.
    const MoonFesActivityDefinition read{values.Positive(0), values.Positive(1), values.Positive(2),
                                         values.Positive(3), values.TextAt(4),   values.Positive(5)};
    if (read.RewardItemId.empty()) values.Fail("activity_coefficient 缺少每日獎勵物品");
    // One group for both kinds of quest would make them impossible to tell apart by group.
    if (read.ParticipationQuestGroupId == read.CorrectAnswerQuestGroupId)
        values.Fail("兩種任務使用相同群組", Format("questGroupId={0}", read.CorrectAnswerQuestGroupId));
    return values ? std::optional(read) : std::nullopt;
}

std::optional<MoonFesActivityDefinition> MoonFesActivityDefinition::Of(const ActivityBase& activity) {
    if (activity.activityId == MoonFesData::EventId) return Parse(activity.Row(), true);
    Log::Error("[MoonFesActivityDefinition] 活動 ID 不符：expected={}, actual={}", MoonFesData::EventId,
               activity.activityId);
    return std::nullopt;
}

bool MoonFesActivityDefinition::IsQuestGroup(int groupId) {
    const auto* row = RowOf(MoonFesData::EventId);
    // Parsed without logging, since this is a mere question about some group, and a faulty row
    // simply answers no.
    const auto known = row ? Parse(*row, false) : std::nullopt;
    return known && (groupId == known->ParticipationQuestGroupId || groupId == known->CorrectAnswerQuestGroupId);
}

std::optional<RemoveActivityDefinition> RemoveActivityDefinition::Parse(const activity_group& row, bool logErrors) {
    CoefficientReader values("RemoveActivityDefinition", row, logErrors);
    values.Need(2);
    const RemoveActivityDefinition read{values.Positive(0, "幻獸轉移任務群組格式錯誤"),
                                        values.Positive(1, "祕寶分解任務群組格式錯誤")};
    if (read.PetTransferQuestGroupId == read.TreasureResolveQuestGroupId)
        values.Fail("兩種任務使用相同群組", Format("questGroupId={0}", read.PetTransferQuestGroupId));
    return values ? std::optional(read) : std::nullopt;
}

std::optional<RemoveActivityDefinition> RemoveActivityDefinition::Of(const ActivityBase& activity) {
    if (activity.activityId == EventId) return Parse(activity.Row(), true);
    Log::Error("[RemoveActivityDefinition] 活動 ID 不符：expected={}, actual={}", EventId, activity.activityId);
    return std::nullopt;
}

bool RemoveActivityDefinition::IsQuestGroup(int groupId) {
    const auto* row = RowOf(EventId);
    // Besides the id, the row's page has to be the right one before its numbers are taken for
    // quest groups.
    const auto known = row && ActionKeyOf(*row) == ActionKey ? Parse(*row, false) : std::nullopt;
    return known && (groupId == known->PetTransferQuestGroupId || groupId == known->TreasureResolveQuestGroupId);
}

std::optional<RemoveActivityRewardDefinition> RemoveActivityRewardDefinition::Parse(const activity_group& row) {
    // The previews ask for every pet that is touched: a fault is worth one line.
    static std::string lastLoggedInvalidCoefficient;
    CoefficientReader values("RemoveActivityRewardDefinition", row,
                             lastLoggedInvalidCoefficient != row.activity_coefficient);
    const auto fail = [&](const std::string& reason) {
        values.Fail("EVENT027 加碼表單無法使用，已保留原始獎勵", "reason=" + reason);
    };
    // Checks that the id has a row in item_data, and returns it either way; the caller relies on
    // the reader's verdict.
    const auto item = [&](size_t index, std::string_view what) {
        const auto id = values.TextAt(index);
        if (!Find<item_data>(id)) fail(Format("{0}格式錯誤：token={1}", what, id));
        return id;
    };

    RemoveActivityRewardDefinition read;
    // Two leading values, the pet item, 1 to 5 amounts and 1 to 4 treasure items: at least 5
    // values, at most 12. The leading two are the quest groups that RemoveActivityDefinition
    // reads.
    if (const auto count = values.All().size(); count < 5 || count > 12)
        fail(Format("欄位數量錯誤：expected=5～12, actual={0}", count));
    read.PetRewardItemId = item(2, "玩家幻獸加碼道具");
    // Amounts run until the first value that isn't a number, and all after it are items. So
    // "11,12,A,5,10,B,C" gives the pet item A, the amounts 5 and 10, and the treasure items B and
    // C. A number behind B would be looked up as an item id. The loop ends at the first fault.
    for (size_t i = 3; values && i < values.All().size(); ++i) {
        const auto amount = ToNumber<int>(values.All()[i]);
        if (amount && read.treasureRewardItemIds.empty()) {
            read.petRewardAmounts.push_back(*amount);
            if (*amount < 0) fail("玩家幻獸加碼數量格式錯誤：token=" + values.All()[i]);
        } else {
            read.treasureRewardItemIds.push_back(item(i, "祕寶加碼道具"));
        }
    }
    // Neither list may be empty, because the getters take the last entry at size() - 1.
    const auto isBetween = [](size_t count, size_t most) { return count >= 1 && count <= most; };
    if (!isBetween(read.petRewardAmounts.size(), 5)) fail("玩家幻獸加碼數量不足或過多");
    if (!isBetween(read.treasureRewardItemIds.size(), 4)) fail("祕寶加碼道具不足或過多");

    // A good coefficient clears the memory, so the same fault is told again if it comes back
    // later.
    lastLoggedInvalidCoefficient = values ? "" : row.activity_coefficient;
    return values ? std::optional(read) : std::nullopt;
}

std::optional<RemoveActivityRewardDefinition> RemoveActivityRewardDefinition::TryGetActive() {
    const auto activity = Player().activityData->GetActivityById(RemoveActivityDefinition::EventId);
    return activity && activity->IsActivityActive() ? Parse(activity->Row()) : std::nullopt;
}

int RemoveActivityRewardDefinition::GetPetRewardAmount(int rarity) const {
    if (rarity < 1 || rarity > 5) return 0;
    // Rarities beyond the list get its last amount: with 5 and 10, rarity 1 gives 5, and 2 to 5
    // give 10.
    return petRewardAmounts[std::min(size_t(rarity - 1), petRewardAmounts.size() - 1)];
}

std::string RemoveActivityRewardDefinition::GetTreasureRewardItemId(int rarity) const {
    if (rarity < 2 || rarity > 5) return {};
    // Treasures start at rarity 2, which takes the first item. With two items, rarities 3 to 5
    // share the second.
    return treasureRewardItemIds[std::min(size_t(rarity - 2), treasureRewardItemIds.size() - 1)];
}

// Known by the page it opens, not by a fixed id, so several activities can be of this kind.
bool NightmareStageActivityDefinition::IsNightmareStageEvent(const std::string& eventId) {
    const auto* row = RowOf(eventId);
    return row && ActionKeyOf(*row) == ActionKey;
}

std::optional<NightmareStageActivityDefinition> NightmareStageActivityDefinition::TryGet(const std::string& eventId) {
    if (!IsNightmareStageEvent(eventId)) {
        Log::Error("[噩夢關卡] 活動類型不符：eventId={}", eventId);
        return std::nullopt;
    }
    // The row can be dereferenced here because IsNightmareStageEvent has just found it.
    CoefficientReader values("噩夢關卡", *RowOf(eventId), true);
    // The hard stage stands at place 12, the last one read, hence 13 values.
    values.Need(13);
    NightmareStageActivityDefinition read{.EventId = eventId,
                                          .StageId = values.Id(0, "stageId"),
                                          .HardStageId = values.Id(12, "hardStageId"),
                                          .NpcId = values.Id(4, "npcId"),
                                          .Coefficient = values.All()};
    if (read.StageId == read.HardStageId) values.Fail("困難關卡未設定或與簡單關卡重複", "stageId=" + read.StageId);
    // The first quest sets the group and the others must share it: a first quest in group 7 and a
    // second in group 8 make the definition invalid. That way one group id stands for all quests
    // of the activity.
    for (size_t i = 0; values && i < read.QuestIds.size(); ++i) {
        read.QuestIds[i] = values.Id(5 + i, "任務 ID");
        const auto* quest = Find<quest_data>(read.QuestIds[i]);
        if (!quest)
            values.Fail("quest_data 缺少任務設定", "questId=" + read.QuestIds[i]);
        else if (i > 0 && quest->ui_group != read.QuestGroupId)
            values.Fail("同一活動的任務群組不一致", "questId=" + read.QuestIds[i]);
        else
            read.QuestGroupId = quest->ui_group;
    }
    return values ? std::optional(read) : std::nullopt;
}

// Goes through every row of the table that opens this page, so quests are recognised even when
// their activity isn't announced.
bool NightmareStageActivityDefinition::IsQuestGroup(int groupId) {
    for (const auto* row : Rows<activity_group>())
        if (ActionKeyOf(*row) == ActionKey)
            if (const auto known = TryGet(row->activity_id); known && known->QuestGroupId == groupId) return true;
    return false;
}

// Definitions with faults are left out, so one bad row doesn't hide the other running activities.
std::vector<NightmareStageActivityDefinition> NightmareStageActivityDefinition::GetActiveDefinitions() {
    std::vector<NightmareStageActivityDefinition> active;
    for (const auto& [eventId, activity] : Player().activityData->All())
        if (activity->IsActivityActive() && IsNightmareStageEvent(eventId))
            if (auto known = TryGet(eventId)) active.push_back(std::move(*known));
    return active;
}

std::optional<NightmareStageActivityDefinition> NightmareStageActivityDefinition::TryGetActiveByStage(
    const std::string& stageId) {
    // The list is a temporary that lives until the loop ends, so the match can be moved out of it.
    for (auto& known : GetActiveDefinitions())
        if (known.ContainsStage(stageId)) return std::move(known);
    return std::nullopt;
}

std::optional<NightmareStageActivityDefinition> NightmareStageActivityDefinition::TryGetActiveByNpc(
    const std::string& npcId) {
    for (auto& known : GetActiveDefinitions())
        if (known.NpcId == npcId) return std::move(known);
    return std::nullopt;
}

// Faults are told but don't discard the rest. "PT1,PT2,PT3,7" gives the target PT1, the shown pets
// PT2 and PT3, and the group 7. A wrong first value leaves only the target unset.
EventMatingActivityHelper::Definition EventMatingActivityHelper::ParseActivityCoefficient(
    const std::string& activityId, const std::string& coefficient, bool logErrors) {
    const auto tell = [&](const std::string& reason) {
        if (logErrors)
            Log::Error("[EventMatingActivityHelper] {}，activityId={}, activityCoefficient={}", reason, activityId,
                       coefficient);
    };
    const auto isPetId = [](const std::string& token) { return token.size() > 2 && token.starts_with("PT"); };

    Definition read;
    auto values = TokensOf(coefficient);
    if (values.size() == 1 && values[0].empty()) {
        tell("activity_coefficient 為空");
        return read;
    }
    if (isPetId(values[0]))
        read.TargetPetId = values[0];
    else
        tell("第一格必須是共鳴目標 PT：token=" + values[0]);
    // A lone value has already been taken as the target and must not be read again as a group.
    if (values.size() == 1) return read;

    // A number at the end is the group of the event's quests.
    if (const auto group = ToNumber<int>(values.back())) {
        if (*group < 1)
            tell("任務群組必須大於 0：token=" + values.back());
        else
            read.QuestGroupId = *group;
        // The number goes away even when it is too small, so that it isn't checked as a pet below.
        values.pop_back();
    }
    // Looked at after the group is gone: "PT1,0,7" leaves "PT1,0" and shows all shadows. A 0 in
    // last place would have been taken for the group.
    read.ShowAllMaterialShadows = values.size() == 2 && values[1] == "0";
    if (read.ShowAllMaterialShadows) return read;
    for (size_t i = 1; i < values.size(); ++i)
        if (isPetId(values[i]))
            read.DisplayPetIds.push_back(values[i]);
        else
            tell(Format("第 {0} 格不是可顯示 PT：token={1}", i + 1, values[i]));
    return read;
}

bool EventMatingActivityHelper::IsConfiguredQuestGroup(int groupId) {
    const auto* row = RowOf(EventId);
    // Groups count from 1, so anything lower is turned away before the coefficient is read.
    return row && groupId > 0 &&
           ParseActivityCoefficient(EventId, row->activity_coefficient, false).QuestGroupId == groupId;
}

std::vector<const EVENT_mating*> EventMatingActivityHelper::GetEventMatingList() {
    auto pairs = Rows<EVENT_mating>();
    // Stable, so pairs with the same num keep the order in which the table gives them.
    std::ranges::stable_sort(pairs, {}, &EVENT_mating::num);
    return pairs;
}

// The pet may stand on either side of the pair.
std::vector<const EVENT_mating*> EventMatingActivityHelper::GetEventMatingList(const std::string& petId) {
    auto pairs = GetEventMatingList();
    std::erase_if(pairs,
                  [&](const auto* pair) { return pair->mating_pet_01 != petId && pair->mating_pet_02 != petId; });
    return pairs;
}

// Empty when the pet isn't part of the pair. A pet paired with itself is its own partner.
std::string EventMatingActivityHelper::GetPartnerPetId(const EVENT_mating& pair, const std::string& petId) {
    if (pair.mating_pet_01 == petId) return pair.mating_pet_02;
    return pair.mating_pet_02 == petId ? pair.mating_pet_01 : std::string();
}

const EVENT_mating* EventMatingActivityHelper::TryGetActiveEventMating(const std::string& leftPetId,
                                                                       const std::string& rightPetId) {
    if (!Player().activityData->IsActive(EventId)) return nullptr;
    // The order of the two pets doesn't matter: left A and right B also find a pair stored as B
    // and A. Among several matches the lowest num wins.
    for (const auto* pair : GetEventMatingList(leftPetId))
        if (GetPartnerPetId(*pair, leftPetId) == rightPetId) return pair;
    return nullptr;
}

}  // namespace client
