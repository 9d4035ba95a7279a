/*
 * Turns the server's quest packets into one list per group and an index by quest id. Both hold the
 * same shared QuestItem objects, so a change made through the index shows in the lists as well.
 * CQuest takes each packet in: AddAll creates or replaces quests, Update changes one in place,
 * Sort restores the order, and then the screens and notices of the touched groups are told. The
 * query methods read the same lists and index.
 */
#include "story/quests/quest_data.h"

#include "app/analytics_events.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/state/unlock_data.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "net/mud_server_mgr.h"
#include "story/events/event_definitions.h"
#include "world/maps/world_state.h"

namespace client {

namespace {

// The enumerator's name decides: group 2, U_DAILY_OK, is a milestone, and group 1, U_DAILY, is
// not. Renaming an enumerator can therefore change whether Sort touches its group.
bool IsMilestone(int group) {
    return NameOf(QuestType(group)).ends_with("_OK");
}

bool IsEventGroup(int group) {
    return NightmareStageActivityDefinition::IsQuestGroup(group) ||
           EventMatingActivityHelper::IsConfiguredQuestGroup(group) || RemoveActivityDefinition::IsQuestGroup(group) ||
           MoonFesActivityDefinition::IsQuestGroup(group);
}

// U_NIGHTMARE_STAGE has a name but does not count as fixed. It is accepted only when one of the
// event definitions claims its number.
bool IsKnownGroup(int group) {
    const auto type = QuestType(group);
    const bool isFixed = !NameOf(type).empty() && type != QuestType::None && type != QuestType::U_NIGHTMARE_STAGE;
    return isFixed || IsEventGroup(group);
}

}  // namespace

QuestItem::QuestItem(const std::string& id) : questId(id) {
    LoadDBData();
}

QuestItem::QuestItem(const boost::json::array& data) {
    const ArrayReader row(data);
    questId = row.Get<std::string>(0);
    // A shorter row still gives a quest with its id, but it stays Open and has no count.
    if (row.Size() >= 3) {
        state = row.Get<int>(1);
        curValue = row.Get<int>(2);
    } else {
        Log::Error("任務格式錯誤: id : {} data : {}", questId, boost::json::serialize(data));
    }
    // The table lookup goes by questId, so it has to come after the id is read.
    LoadDBData();
}

void QuestItem::LoadDBData() {
    if (IsInvalid(questId)) return;
    if (const auto* known = Find<quest_data>(questId))
        row = TableRow(known);
    else
        Log::Error("未知任務編號 : {}", questId);
}

std::string QuestItem::Name() const {
    return Text(row->quest_name);
}

std::string QuestItem::Desc() const {
    return Text(row->quest_desc);
}

std::vector<std::string> QuestItem::Targets() const {
    std::string zones = row->quest_target;
    // Spaces go first, so "12, 15" gives "12" and "15" and not a zone id with a blank in front.
    std::erase(zones, ' ');
    return Split(zones, ',');
}

const ItemList& QuestItem::Reward() const {
    // Built on the first call and kept, so later calls return the same list. The reference lives
    // as long as this quest.
    if (!reward) reward = std::make_unique<ItemList>(GetRewardItemData(row->quest_reward));
    return *reward;
}

bool QuestData::IsBefore(const std::shared_ptr<QuestItem>& a, const std::shared_ptr<QuestItem>& b) {
    // Without server data, claimable, open, claimed.
    const auto keyOf = [](const QuestItem& quest) {
        // The smaller key comes first: NoServerData gives -3, Complete -1, Open 0 and Claimed 1.
        // Equal states are ordered by id as text, so "10" stands before "9". The view points into
        // the quest, which outlives the comparison.
        return std::pair(quest.state == QuestItem::Claimed ? 1 : -int64_t(quest.state),
                         std::string_view(quest.questId));
    };
    return keyOf(*a) < keyOf(*b);
}

void QuestData::CQuest(uint8_t cmd, const boost::json::array& data) {
    enum { WholeGroup = 1, OneQuest = 2, Several = 3 };
    Log::Info("server send 成就介面任務資料 cmd : {}, data : {}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    std::set<int> changed;
    if (cmd == WholeGroup) {
        const int group = row.Get<int>(0);
        // AddAll refuses an unknown group before it stores anything, so there is nothing to
        // announce.
        if (!AddAll(group, row.Array(1).Json())) return;
        changed = {group};
        // AddAll has sorted the list already. Most groups need only their notices here; egg search
        // and event groups go on to the general quest list refresh below.
        if (group != int(QuestType::U_EGG_SEARCH) && !IsEventGroup(group)) return NotifyGroupsChanged(changed);
    } else if (cmd == OneQuest) {
        int group, state, curValue;
        std::string questId;
        row.ReadInto(group, questId, state, curValue);
        const auto known = GetQuestData(questId);
        // Read before Update, which writes into this same shared object; afterwards the old state
        // would be gone. A quest not seen before counts as Open.
        const int before = known ? known->state : QuestItem::Open;
        if (!known) {
            boost::json::array one;
            one.push_back(boost::json::array{questId, state, curValue});
            AddAll(group, one);
        }
        // Only a quest that was there before the packet comes this way. A new one has had its
        // systems opened by AddAll.
        if (known && Update(questId, state, curValue)) {
            group = known->UiGroupId();
            if (state == QuestItem::Complete) Player().unlockData->EnqueueUnlockAni(questId, "");
        }
        // Reports the step to Complete, not the state itself. If the server repeats state 1,
        // before is already 1 and nothing is reported again.
        if (group == int(QuestType::U_COURSE_BOOK) && before <= QuestItem::Open && state == QuestItem::Complete)
            AnalyticsEvents::achievementUnlocked(questId);
        changed = {group};
    } else if (cmd == Several) {
        ForEachRow("任務格式錯誤", data, [&](const ArrayReader& quest) {
            int group, state, curValue;
            std::string questId;
            quest.ReadInto(group, questId, state, curValue);
            // Update is false for an unknown id, so the lookup after it cannot give null. Such
            // rows are skipped and their groups are not announced.
            if (Update(questId, state, curValue)) changed.insert(GetQuestData(questId)->UiGroupId());
        });
    } else {
        return;
    }
    // A new state can move a quest anywhere in its list, so these groups are sorted from the
    // start.
    for (const int group : changed) Sort(group);
    Notify(NotifyKey::RefreshQuestList);
    NotifyGroupsChanged(changed);
}

// The first alreadySorted entries must be in order already, and there must be at least that many.
// Only the rest is sorted and then merged in: with 100 old and 20 new quests, 20 are sorted. With
// 0 the whole list is sorted. Milestones return early and keep the order in which they came.
void QuestData::Sort(int group, size_t alreadySorted) {
    const auto found = groups.find(group);
    if (found == groups.end() || IsMilestone(group)) return;
    auto& list = found->second;
    const auto rest = list.begin() + ptrdiff_t(alreadySorted);
    std::ranges::sort(rest, list.end(), IsBefore);
    std::ranges::inplace_merge(list, rest, IsBefore);
}

std::vector<std::string> QuestData::Ids() const {
    std::vector<std::string> ids;
    for (const auto& [id, quest] : byId) ids.push_back(id);
    return ids;
}

// The predicate is asked about each quest in two passes, first to clean up and then to erase, so
// it must answer the same both times. Emptied groups stay in the map, which keeps references from
// GetQuestItems valid. Erasing does not disturb the order, so no sort follows.
void QuestData::KeepOnly(const std::function<bool(const std::string& questId)>& isThere) {
    std::set<int> changed;
    for (auto& [group, quests] : groups) {
        const auto isGone = [&](const auto& quest) { return !isThere(quest->questId); };
        for (const auto& quest : quests) {
            if (!isGone(quest)) continue;
            changed.insert(group);
            // The zones lose this quest's completion mark while its targets can still be read.
            for (const auto& zone : quest->Targets())
                Player().exploreData->SetQuestZoneCompleted(zone, quest->questId, false);
            byId.erase(quest->questId);
        }
        std::erase_if(quests, isGone);
    }
    if (changed.empty()) return;
    Notify(NotifyKey::RefreshQuestList);
    NotifyGroupsChanged(changed);
}

bool QuestData::AddAll(int group, const boost::json::array& quests) {
    if (!IsKnownGroup(group)) {
        Log::Warning("新增Quest錯誤 : {}", group);
        return false;
    }
    // Creates the list when this is the group's first packet.
    auto& list = groups[group];
    size_t sorted = list.size();  // a long list comes in several packets
    ForEachRow("任務格式錯誤", quests, [&](const ArrayReader& row) {
        const auto quest = std::make_shared<QuestItem>(row.Json());
        // Most are new, which needs no look through the whole list.
        const auto same =
            byId.contains(quest->questId) ? std::ranges::find(list, quest->questId, &QuestItem::questId) : list.end();
        if (same == list.end())
            list.push_back(quest);
        else
            *same = quest, sorted = 0;
        byId[quest->questId] = quest;
        Player().loginStream.Name(quest->questId);
        OpenSystems(*quest);
        SyncEggSearchMendalState(*quest);
    });
    Sort(group, sorted);
    return true;
}

// Changes the shared object in place and leaves sorting and notifying to the caller. False means
// that the id is unknown and nothing was changed.
bool QuestData::Update(const std::string& questId, int state, int curValue) {
    const auto quest = GetQuestData(questId);
    if (!quest) return false;
    quest->state = state;
    if (quest->curValue) quest->curValue = curValue;
    Player().loginStream.Name(questId);
    SyncEggSearchMendalState(*quest);
    return true;
}

void QuestData::OpenSystems(const QuestItem& quest) const {
    // Claimed passes as well as Complete, so a quest whose reward was taken long ago still opens
    // its systems.
    if (quest.state <= QuestItem::Open) return;
    auto& unlocks = *Player().unlockData;
    for (const auto& info : unlocks.GetUnlockInfo(quest.questId)) unlocks.SetUnlockIconAniList(info->systemId);
}

void QuestData::SyncEggSearchMendalState(const QuestItem& quest) {
    if (quest.UiGroupId() != int(QuestType::U_EGG_SEARCH)) return;
    // The count can finish a zone before the state does: 5 of 5 is done even while the quest is
    // Open. A required value of 0 is left out, because a missing count is read as 0 and would
    // always reach it.
    const bool isDone = quest.state >= QuestItem::Complete ||
                        (quest.RequireValue() > 0 && quest.curValue.value_or(0) >= quest.RequireValue());
    // Writes false as well as true, so a quest that is no longer done takes its mark back.
    for (const auto& zone : quest.Targets())
        if (IsValid(zone)) Player().exploreData->SetQuestZoneCompleted(zone, quest.questId, isDone);
}

void QuestData::SQuestReward(const std::vector<std::string>& questIds) {
    enum { Claim = 2 };
    // Only asks the server; the quests here keep their state.
    CommonServices::ServerManager().SQuest.SendData(Claim, questIds);
}

std::shared_ptr<QuestItem> QuestData::GetQuestData(const std::string& questId) const {
    const auto found = byId.find(questId);
    return found == byId.end() ? nullptr : found->second;
}

bool QuestData::IsQuestComplete(const std::string& questId) const {
    const auto quest = GetQuestData(questId);
    // Claimed counts too, unlike in IsQuestCompleteList, which looks for quests whose reward is
    // still waiting.
    return quest && quest->state > QuestItem::Open;
}

const QuestData::QuestList& QuestData::GetQuestItems(int group) const {
    // An unknown group gets an empty list here, which is why the map is mutable. Adding other
    // groups to a std::map does not move this list, so the reference stays good and AddAll later
    // fills the same one.
    return groups[group];
}

// The table's group can differ from the one the server sent the quest under, so every list is
// searched. The result is a new list of shared quests and does not grow with later packets.
QuestData::QuestList QuestData::GetUiGroupList(int uiGroup) const {
    QuestList found;
    for (const auto& [group, quests] : groups)
        std::ranges::copy_if(quests, std::back_inserter(found),
                             [&](const auto& quest) { return quest->UiGroupId() == uiGroup; });
    std::ranges::sort(found, IsBefore);
    return found;
}

std::vector<std::string> QuestData::GetQuestCompleteStringList(const std::vector<int>& of) const {
    std::vector<std::string> ids;
    for (const int group : of)
        for (const auto& quest : GetQuestItems(group))
            if (quest->state == QuestItem::Complete) ids.push_back(quest->questId);
    return ids;
}

bool QuestData::IsQuestCompleteList(const std::vector<int>& of) const {
    // One claimable quest in one of the groups is enough; they need not all be complete. No groups
    // gives false.
    return std::ranges::any_of(of, [this](int group) {
        return std::ranges::find(GetQuestItems(group), int(QuestItem::Complete), &QuestItem::state) !=
               GetQuestItems(group).end();
    });
}

// Collects the notices first and refreshes them in one call. Groups of one tell entry add their
// notice once: a change in both 1 and 2 gives a single NoticeQuestDaily. Activity screens with a
// key of their own are notified directly.
void QuestData::NotifyGroupsChanged(const std::set<int>& changed) {
    const auto isAny = [&](auto test) { return std::ranges::any_of(changed, test); };
    const auto has = [&](std::initializer_list<QuestType> types) {
        return std::ranges::any_of(types, [&](QuestType type) { return changed.contains(int(type)); });
    };

    using enum QuestType;
    using enum NoticeId;
    std::vector<NoticeId> notices;
    const auto tell = [&](std::initializer_list<QuestType> types, std::initializer_list<NoticeId> ids) {
        if (has(types)) notices.insert(notices.end(), ids);
    };
    tell({U_DAILY, U_DAILY_OK}, {NoticeQuestDaily});
    tell({U_WEEKLY, U_WEEKLY_OK}, {NoticeQuestWeekly});
    tell({U_COURSE_BOOK}, {NoticeQuestAchievement});
    tell({U_EGG_SEARCH}, {NoticeEggSearchQuest});
    tell({U_PET_BOOK, U_GEM_BOOK}, {NoticeBook});
    tell({U_EV1_DAILY, U_EV1_DAILY_OK, U_EV1_WEEKLY, U_EV1_WEEKLY_OK, U_EV2_DAILY, U_EV2_DAILY_OK, U_EV2_WEEKLY,
          U_EV2_WEEKLY_OK, U_EV3_DAILY, U_EV3_DAILY_OK, U_EV3_WEEKLY, U_EV3_WEEKLY_OK, U_SEASON, U_SEASON_DAILY},
         {NoticeBattlePassQuest});
    tell({U_ACC_TOPUP}, {NoticeTopupTotal});
    tell({U_ACC_CONSUME}, {NoticeChargeTotal});
    tell({U_ACC_RECHARGE}, {NoticeActivityTopupTotal});
    tell({U_FIRST_TOPUP_ANY}, {NoticeFirstRecharge});
    tell({U_FIRST_TOPUP_690}, {NoticeRecharge690});
    tell({U_FIRST_TOPUP_1690}, {NoticeRecharge1690});
    tell({U_SEVEN_PUNCH}, {NoticeSevenDaySignin});
    tell({U_DUANWU_DAILY, U_DUANWU}, {NoticeZongziCoalition});
    tell({U_EVENT024_1, U_EVENT024_2}, {NoticeMeetingMagpieBridge});

    if (has({U_DUANWU_DAILY, U_DUANWU})) Notify(NotifyKey::RefreshZongziCoalitionActivity);
    if (has({U_EVENT024_1, U_EVENT024_2})) Notify(NotifyKey::RefreshMeetingMagpieBridgeQuest);
    if (isAny(NightmareStageActivityDefinition::IsQuestGroup)) {
        Notify(NotifyKey::RefreshNightmareStageActivity);
        notices.push_back(NoticeNightmareStageActivity);
    }
    if (isAny(EventMatingActivityHelper::IsConfiguredQuestGroup)) notices.push_back(NoticeQixiFestival);
    if (isAny(RemoveActivityDefinition::IsQuestGroup)) notices.push_back(NoticeRemoveActivity);
    if (isAny(MoonFesActivityDefinition::IsQuestGroup)) notices.push_back(NoticeMoonFes);
    if (isAny(IsEightDayQuestType)) notices.push_back(NoticeEightDayClick);
    if (!notices.empty()) RefreshNotices(notices);
}

}  // namespace client
