/*
 * Keeps the state and count of a player's quests and moves them from open to complete to claimed.
 * CountQuests is called when a player has done something: it raises the open quests that ask for
 * that deed and completes those that reach their number. Claim pays out complete ones and, through
 * CountTowardsMilestones, calls CountQuests again for the milestones. Renew runs at login and on a
 * click on "ui_quest", and sets daily and weekly groups back before TellQuests sends the lists.
 * FirstQuests fills the map at birth; the other functions work on the entries it holds.
 */
#include "standin/domains/quests.h"

#include "data/tables/rows/quest_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/activities.h"
#include "standin/domains/collection.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"
#include "story/quests/quest_data.h"

// Daily and other quests.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::QuestItem;
using client::QuestType;

namespace {

struct Quest {
    int state = QuestItem::Open, count = 0;
};
using Quests = std::map<std::string, Quest>;

/// When the player got his latest ones.
struct QuestDay {
    // Read when the object is made, so a fresh QuestDay stands for the current day.
    int number = Today();
    // Days 0 to 2 give week 0, and day 3, the first Sunday, gives (3 + 4) / 7 = 1.
    int Week() const { return (number + 4) / 7; }  // weeks begin on Sundays, and 1970 did on a Thursday
};

constexpr int quizDays = 91, quizAnswers = 92;  // groups of the moon festival

/// Of each group, the first is done, the second half done, the third claimed, and so on. Milestones count the same:
/// half of them are reached, and the first is claimed. Those of the album count what is in it. Whoever has just begun
/// has nothing done yet, and nobody has paid for anything.
Quests FirstQuests(Player& player) {
    Quests quests;
    const auto album = CollectedBy(player);
    // The highest numbers need a pass of their own, since a milestone below depends on its whole
    // group, including rows that come later.
    std::map<int, int> places, highest;
    for (const auto& row : Table<client::quest_data>())
        highest[row.ui_group] = std::max(highest[row.ui_group], row.quest_require);
    for (const auto& row : Table<client::quest_data>()) {
        const bool isForMoney =
            row.ui_group >= int(QuestType::U_FIRST_TOPUP_P1) && row.ui_group <= int(QuestType::U_ACC_RECHARGE);
        if (!player.IsSettled() || isForMoney) {
            quests[row.quest_id] = {};
            continue;
        }
        if (row.quest_action == int(Deed::Collect)) {
            const int collected = row.ui_group == int(QuestType::U_PET_BOOK) ? album.beasts : album.treasures;
            const int count = std::min(collected, row.quest_require);
            quests[row.quest_id] = {count < row.quest_require ? QuestItem::Open : QuestItem::Complete, count};
            continue;
        }
        constexpr int states[] = {QuestItem::Complete, QuestItem::Open, QuestItem::Claimed};
        const int place = places[row.ui_group]++;
        constexpr int tracks[] = {int(QuestType::U_SEVEN_PUNCH),
                                  int(QuestType::U_DUANWU),
                                  int(QuestType::U_NIGHTMARE_STAGE),
                                  int(QuestType::U_EVENT024_2),
                                  quizDays,
                                  quizAnswers};
        const bool isStage = row.quest_action == int(Deed::Points) || std::ranges::count(tracks, row.ui_group) > 0;
        if (isStage) {
            // With milestones at 20, 40, 60, 80 and 100 the count is 50 in the five rows: 20 is
            // claimed, 40 complete, the others open. Which one is claimed depends on the order of
            // the table, as place 0 is the group's first row.
            const int count = highest[row.ui_group] / 2;
            const int reached = place == 0 ? QuestItem::Claimed : QuestItem::Complete;
            quests[row.quest_id] = {count < row.quest_require ? QuestItem::Open : reached, count};
            continue;
        }
        const int state = states[place % 3];
        // Half is rounded down: an open quest that requires 3 starts at 1, one that requires 1 at
        // 0.
        quests[row.quest_id] = {state, state == QuestItem::Open ? row.quest_require / 2 : row.quest_require};
    }
    return quests;
}

/// He is in his fifth day; the quests of the other three are still to come.
bool IsToCome(int group) {
    return group > int(QuestType::U_NEWBIE_D5) && group <= int(QuestType::U_NEWBIE_D8);
}

void TellQuests(Player& player) {
    std::map<int, array> groups;
    for (const auto& [id, quest] : player.Of<Quests>())
        groups[Find(&client::quest_data::quest_id, id)->ui_group].push_back(array{id, quest.state, quest.count});
    for (const auto& [group, rows] : groups)
        if (!IsToCome(group)) player.Send<CQuest>(1, array{group, rows});
}

void BeginAnew(Player& player, QuestType quests, QuestType milestones) {
    for (auto& [id, quest] : player.Of<Quests>())
        if (const int group = Find(&client::quest_data::quest_id, id)->ui_group;
            group == int(quests) || group == int(milestones))
            quest = {};
}

void Renew(Player& player) {
    const QuestDay today;
    auto& last = player.Of<QuestDay>();
    // Unequal days are enough, however many have passed. When a Saturday turns into a Sunday both
    // lines take effect, and storing today at the end keeps a second call on the same day from
    // resetting again.
    if (today.number != last.number) BeginAnew(player, QuestType::U_DAILY, QuestType::U_DAILY_OK);
    if (today.Week() != last.Week()) BeginAnew(player, QuestType::U_WEEKLY, QuestType::U_WEEKLY_OK);
    last = today;
}

/// What a quest that was claimed brings towards the milestones of its kind: the points that it gives, or itself.
void CountTowardsMilestones(Player& player, const client::quest_data& quest) {
    const int group = quest.ui_group;
    constexpr const char* points = "IT00005";
    if (group == int(QuestType::U_DAILY) || group == int(QuestType::U_WEEKLY)) {
        // The amount of points is the number of times that the deed counts, so a quest that gives
        // 20 points moves its milestones by 20.
        for (const auto& [item, amount] : RewardOf(quest.quest_reward))
            if (item == points) CountQuests(player, Deed::Points, {group + 1}, amount);
    } else if (group >= int(QuestType::U_NEWBIE_D1) && group <= int(QuestType::U_NEWBIE_D8)) {
        CountQuests(player, Deed::Points, {int(QuestType::U_NEWBIE)});
    } else if (group >= int(QuestType::U_EV1_DAILY) && group <= int(QuestType::U_EV3_WEEKLY) && group % 2 == 0) {
        // In this range an even number is a group of quests and the odd one above it holds its
        // milestones; a claimed milestone therefore counts for nothing further.
        CountQuests(player, Deed::Points, {group + 1});
    }
}

void Claim(Player& player, const SQuest& request) {
    array rewards, changed;
    for (const auto& one : request.data.Json().as_array()) {
        const std::string id(one.as_string());
        const auto quest = player.Of<Quests>().find(id);
        if (quest == player.Of<Quests>().end() || quest->second.state != QuestItem::Complete) continue;
        // Set before the reward is given, so an id that stands twice in the request is skipped the
        // second time.
        quest->second.state = QuestItem::Claimed;
        const auto* row = Find(&client::quest_data::quest_id, id);
        for (const auto& [item, amount] : RewardOf(row->quest_reward)) {
            constexpr const char* passPoints = "IT00006";
            item == passPoints ? EarnPassPoints(player, row->ui_group, amount) : player.Give(item, amount);
            rewards.insert(rewards.end(), {boost::json::value(item), amount});
        }
        changed.push_back(array{row->ui_group, id, quest->second.state, quest->second.count});
    }
    if (changed.empty()) return;
    player.Send<CQuest>(3, changed);
    // A second loop, so that the client hears of the claims before CountQuests sends the
    // milestones that they move.
    for (const auto& quest : changed) {
        const auto& row = *Find(&client::quest_data::quest_id, std::string(quest.at(1).as_string()));
        CountTowardsMilestones(player, row);
        if (row.ui_group == int(QuestType::U_DAILY)) Count(player, 39);
    }
    player.Send<CReward>(rewards);
}

}  // namespace

void CountQuests(Player& player, Deed deed, const std::vector<int>& groups, int times) {
    array changed;
    for (auto& [id, quest] : player.Of<Quests>()) {
        const auto& row = *Find(&client::quest_data::quest_id, id);
        const bool isMeant = groups.empty() || std::ranges::count(groups, row.ui_group) > 0;
        if (quest.state != QuestItem::Open || row.quest_action != int(deed) || !isMeant) continue;
        // A quest at 4 of 5 that counts 3 more stops at 5 and is complete; from then on the test
        // above passes over it.
        quest.count = std::min(quest.count + times, row.quest_require);
        if (quest.count == row.quest_require) quest.state = QuestItem::Complete;
        changed.push_back(array{row.ui_group, id, quest.state, quest.count});
    }
    if (!changed.empty()) player.Send<CQuest>(3, changed);
}

void RenewDailyQuests(Player& player) {
    // QuestDay stays as it is, so Renew still resets these quests when the day changes.
    BeginAnew(player, QuestType::U_DAILY, QuestType::U_DAILY_OK);
    TellQuests(player);
}

void AddQuests(Game& game) {
    const auto tell = [](Player& player) {
        Renew(player);
        TellQuests(player);
    };
    game.AtBirth([](Player& player) {
        player.Of<QuestDay>() = {};
        // The map has to be filled before Login is counted, as CountQuests raises entries that
        // exist and adds none.
        player.Of<Quests>() = FirstQuests(player);
        CountQuests(player, Deed::Login);
    });
    game.AtLogin(tell);
    game.On<SClick>("ui_quest", [tell](Player& player, const SClick&) { tell(player); });
    enum { ClaimRewards = 2 };
    game.On<SQuest>(ClaimRewards, Claim);
}

}  // namespace standin
