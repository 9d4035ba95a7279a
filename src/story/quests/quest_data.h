#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <unordered_map>

#include "data/tables/rows/quest_data.h"
#include "data/tables/table_row.h"
#include "engine/base/describe.h"
#include "meta/inventory/item_list.h"

namespace client {

/// Groups of quests, by the server's numbers. Those whose names end in _OK are the milestones of a screen's reward bar.
enum class QuestType {
    None = 0,
    U_DAILY = 1,
    U_DAILY_OK = 2,
    U_WEEKLY = 3,
    U_WEEKLY_OK = 4,
    U_SEVEN_PUNCH = 5,
    U_EGG_SEARCH = 6,
    U_PET_BOOK = 10,
    U_GEM_BOOK = 11,
    U_COURSE_BOOK = 12,
    U_GASHA_1 = 30,
    U_GASHA_2 = 31,
    U_GASHA_3 = 32,
    U_NEWBIE = 40,
    U_NEWBIE_D1 = 41,
    U_NEWBIE_D2 = 42,
    U_NEWBIE_D3 = 43,
    U_NEWBIE_D4 = 44,
    U_NEWBIE_D5 = 45,
    U_NEWBIE_D6 = 46,
    U_NEWBIE_D7 = 47,
    U_NEWBIE_D8 = 48,
    U_EV_ONCE = 49,
    U_EV1_DAILY = 50,
    U_EV1_DAILY_OK = 51,
    U_EV1_WEEKLY = 52,
    U_EV1_WEEKLY_OK = 53,
    U_EV2_DAILY = 54,
    U_EV2_DAILY_OK = 55,
    U_EV2_WEEKLY = 56,
    U_EV2_WEEKLY_OK = 57,
    U_EV3_DAILY = 58,
    U_EV3_DAILY_OK = 59,
    U_EV3_WEEKLY = 60,
    U_EV3_WEEKLY_OK = 61,
    U_FIRST_TOPUP_P1 = 70,
    U_FIRST_TOPUP_P2 = 71,
    U_FIRST_TOPUP_P3 = 72,
    U_FIRST_TOPUP_P4 = 73,
    U_ACC_TOPUP = 74,
    U_ACC_CONSUME = 75,
    U_FIRST_TOPUP_ANY = 76,
    U_FIRST_TOPUP_690 = 77,
    U_FIRST_TOPUP_1690 = 78,
    U_ACC_RECHARGE = 79,
    U_DUANWU_DAILY = 80,
    U_DUANWU = 81,
    U_NIGHTMARE_STAGE = 82,
    U_EVENT024_1 = 84,
    U_EVENT024_2 = 85,
    U_SEASON = 101,
    U_SEASON_DAILY = 102,
};
ENUM_NAMES(QuestType, None, U_DAILY, U_DAILY_OK, U_WEEKLY, U_WEEKLY_OK, U_SEVEN_PUNCH, U_EGG_SEARCH, U_PET_BOOK,
           U_GEM_BOOK, U_COURSE_BOOK, U_GASHA_1, U_GASHA_2, U_GASHA_3, U_NEWBIE, U_NEWBIE_D1, U_NEWBIE_D2, U_NEWBIE_D3,
           U_NEWBIE_D4, U_NEWBIE_D5, U_NEWBIE_D6, U_NEWBIE_D7, U_NEWBIE_D8, U_EV_ONCE, U_EV1_DAILY, U_EV1_DAILY_OK,
           U_EV1_WEEKLY, U_EV1_WEEKLY_OK, U_EV2_DAILY, U_EV2_DAILY_OK, U_EV2_WEEKLY, U_EV2_WEEKLY_OK, U_EV3_DAILY,
           U_EV3_DAILY_OK, U_EV3_WEEKLY, U_EV3_WEEKLY_OK, U_FIRST_TOPUP_P1, U_FIRST_TOPUP_P2, U_FIRST_TOPUP_P3,
           U_FIRST_TOPUP_P4, U_ACC_TOPUP, U_ACC_CONSUME, U_FIRST_TOPUP_ANY, U_FIRST_TOPUP_690, U_FIRST_TOPUP_1690,
           U_ACC_RECHARGE, U_DUANWU_DAILY, U_DUANWU, U_NIGHTMARE_STAGE, U_EVENT024_1, U_EVENT024_2, U_SEASON,
           U_SEASON_DAILY)

/// A quest with the player's progress.
struct QuestItem {
    enum State { Open = 0, Complete = 1, Claimed = 2, NoServerData = 3 };

    /// One that the server has not sent.
    explicit QuestItem(const std::string& id);
    /// From the server's [id, state, count].
    explicit QuestItem(const boost::json::array& data);

    std::string questId;
    int state = Open;
    std::optional<int> curValue;  ///< nothing when the server sent none

    // From the table. Name and description are ready to be shown.
    int UiGroupId() const { return row->ui_group; }
    int RequireValue() const { return row->quest_require; }
    std::string Name() const;
    std::string Desc() const;
    /// Where its button leads.
    const std::string& QuestAction() const { return row->quest_navigation; }
    /// The zones that it is about.
    std::vector<std::string> Targets() const;
    const ItemList& Reward() const;

 private:
    void LoadDBData();

    TableRow<quest_data> row;
    mutable std::unique_ptr<ItemList> reward;
};

/// All quests of the player, by group. Lists are sorted as players see them, claimable ones first; milestones keep the
/// server's order.
class QuestData {
 public:
    using QuestList = std::vector<std::shared_ptr<QuestItem>>;

    void CQuest(uint8_t cmd, const boost::json::array& data);
    /// Claims the rewards of those quests.
    static void SQuestReward(const std::vector<std::string>& questIds);

    /// Null when the server has not sent it.
    std::shared_ptr<QuestItem> GetQuestData(const std::string& questId) const;
    bool IsQuestComplete(const std::string& questId) const;

    /// A group of a fixed type, or of an event, which tables number. Screens may keep the list: it fills when the
    /// server sends the group.
    const QuestList& GetQuestItems(int group) const;
    const QuestList& GetQuestItems(QuestType type) const { return GetQuestItems(int(type)); }
    /// All quests that the tables put into that group, sorted.
    QuestList GetUiGroupList(int uiGroup) const;

    std::vector<std::string> Ids() const;
    /// After a lost connection: only these are left.
    void KeepOnly(const std::function<bool(const std::string& questId)>& isThere);

    // The claimable ones.
    std::vector<std::string> GetQuestCompleteStringList(const std::vector<int>& groups) const;
    bool IsQuestCompleteList(const std::vector<int>& groups) const;

    static bool IsBefore(const std::shared_ptr<QuestItem>& a, const std::shared_ptr<QuestItem>& b);
    static bool IsEightDayQuestType(int group) { return group >= 40 && group <= 48; }

 private:
    /// False for a group that nobody knows.
    bool AddAll(int group, const boost::json::array& quests);
    bool Update(const std::string& questId, int state, int curValue);
    void Sort(int group, size_t alreadySorted = 0);
    void OpenSystems(const QuestItem& quest) const;
    static void SyncEggSearchMendalState(const QuestItem& quest);
    static void NotifyGroupsChanged(const std::set<int>& groups);

    mutable std::map<int, QuestList> groups;
    std::unordered_map<std::string, std::shared_ptr<QuestItem>> byId;
};

}  // namespace client
