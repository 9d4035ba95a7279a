#include "standin/domains/activities.h"

#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/battle_pass.h"
#include "engine/base/split_reader.h"
#include "meta/offers/battle_pass_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/beast_master.h"
#include "standin/game.h"
#include "standin/tables.h"
#include "story/quests/quest_data.h"

// Festivals and other activities that are open for a while, and the rewards of those that have no file of their own.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::CPropByteType;
using client::CPropLongType;
using client::CPropStrType;
using client::PassKind;
using client::QuestItem;

namespace {

engine::SplitReader CoefficientOf(const std::string& activityId) {
    const auto* activity = Find(&client::activity_group::activity_id, activityId);
    return {activity ? activity->activity_coefficient : std::string(), ','};
}

// ---- what runs now

/// From so many days on, for eight days.
void TellActivity(Player& player, const std::string& id, int daysUntilThen = -1) {
    const int from = Now() + daysUntilThen * day, until = from + 8 * day;
    player.Send<CActivityCtl>(1, array{id, int(daysUntilThen < 0), from, until, until, array()});
}

void TellActivities(Player& player) {
    for (const auto& row : Table<client::activity_group>())
        if (row.banner_order > 0) TellActivity(player, row.activity_id);
    TellActivity(player, "EP02001");  // of the three bosses, one is there
    TellActivity(player, "EVENT105", 2);
}

// ---- passes

struct Pass {
    int points = 0;
    bool isBought = false;
    std::string general, special;  ///< a flag for each level, "0110"
};
using Passes = std::map<std::string, Pass>;  // by the activity's id

/// "0110" as "6".
std::string Packed(std::string flags) {
    std::string digits;
    while (flags.size() % 4) flags += '0';
    for (size_t i = 0; i < flags.size(); i += 4)
        digits += fmt::format("{:X}", std::stoi(flags.substr(i, 4), nullptr, 2));
    return digits;
}

std::vector<client::battle_pass> LevelsOf(const std::string& activityId) {
    std::vector<client::battle_pass> levels;
    for (const auto& level : Table<client::battle_pass>())
        if (level.bp_group == CoefficientOf(activityId).Number(0)) levels.push_back(level);
    return levels;
}

void Tell(Player& player, const std::string& activityId) {
    const bool isSeason = client::BattlePassData::ResolveKind(activityId) == PassKind::Season;
    const auto& pass = player.Of<Passes>()[activityId];
    player.Send<CPropByte>(isSeason ? CPropByteType::SeasonBattlePass : CPropByteType::BattlePass, int(pass.isBought));
    player.Send<CPropLong>(isSeason ? CPropLongType::SeasonBpExp : CPropLongType::FestivalBpExp, pass.points);
    player.Send<CPropStr>(
        isSeason ? CPropStrType::SeasonGeneralBattlePassRecord : CPropStrType::GeneralBattlePassRecord,
        Packed(pass.general));
    player.Send<CPropStr>(
        isSeason ? CPropStrType::SeasonSpecialBattlePassRecord : CPropStrType::SpecialBattlePassRecord,
        Packed(pass.special));
}

/// All that he has reached; half of it is for those who have bought the pass.
void ClaimLevels(Player& player, const SEvent& request) {
    auto& pass = player.Of<Passes>()[request.event_id];
    std::map<std::string, int> things;
    const auto levels = LevelsOf(request.event_id);
    for (size_t i = 0; i < levels.size() && levels[i].bp_point <= pass.points; ++i) {
        if (std::exchange(pass.general[i], '1') == '0') things[levels[i].bp_item] += levels[i].bp_item_amount;
        if (pass.isBought && std::exchange(pass.special[i], '1') == '0')
            things[levels[i].sbp_item] += levels[i].sbp_item_amount;
    }
    if (things.empty()) return;
    Tell(player, request.event_id);
    player.Reward(things);
}

void BuyPoints(Player& player, const SBuyBpExp& request) {
    const auto pass = player.Of<Passes>().find(request.event_id);
    if (pass == player.Of<Passes>().end() || request.amount < 1) return;
    const int missing = LevelsOf(request.event_id).back().bp_point - pass->second.points;
    if (request.amount > missing ||
        !player.Pay(Money::mobi, request.amount * CoefficientOf(request.event_id).Number(2)))
        return;
    pass->second.points += request.amount;
    Tell(player, request.event_id);
}

// ---- rewards for a player's level

struct LevelRewards {
    std::set<std::string> claimed;
};

void TellLevelReward(Player& player, const std::string& activityId) {
    const bool isClaimed = player.Of<LevelRewards>().claimed.contains(activityId);
    const bool isReached = LevelOf(player) >= CoefficientOf(activityId).Number(0);
    player.Send<CPropByte>(activityId == "EVENT015" ? CPropByteType::Event015 : CPropByteType::Event016,
                           isClaimed   ? QuestItem::Claimed
                           : isReached ? QuestItem::Complete
                                       : QuestItem::Open);
}

void ClaimLevelReward(Player& player, const SEvent& request) {
    const auto goal = CoefficientOf(request.event_id);
    if (LevelOf(player) < goal.Number(0) || !player.Of<LevelRewards>().claimed.insert(request.event_id).second) return;
    TellLevelReward(player, request.event_id);
    player.Reward({{goal.Text(1), goal.Number(2, 1)}});
}

constexpr const char *passes[] = {"EVENT005", "EVENT107"}, *levelGoals[] = {"EVENT015", "EVENT016"};

}  // namespace

void EarnPassPoints(Player& player, int questGroup, int points) {
    for (const char* id : passes) {
        const auto groups = CoefficientOf(id).Text(1);
        const engine::SplitReader types(groups, '_');
        bool isMeant = false;
        for (size_t i = 0; i < types.Size(); ++i) isMeant |= types.Number(i) == questGroup;
        if (!isMeant) continue;
        auto& pass = player.Of<Passes>()[id];
        pass.points = std::min(pass.points + points, LevelsOf(id).back().bp_point);
        Tell(player, id);
    }
}

void TellSeason(Player& player) {
    TellActivity(player, "EVENT103");
}

void AddActivities(Game& game) {
    game.AtBirth([](Player& player) {
        for (const char* id : passes) {
            const std::string none(LevelsOf(id).size(), '0');
            player.Of<Passes>()[id] = {250, false, none, none};
            player.Of<Passes>()[id].general[0] = '1';
        }
    });
    game.AtLogin([](Player& player) {
        constexpr int joinsCup = 26;  // a step of the story
        if (!player.IsSettled()) return player.step < joinsCup ? void() : TellSeason(player);
        TellActivities(player);
        for (const char* id : passes) Tell(player, id);
        for (const char* id : levelGoals) TellLevelReward(player, id);
        player.Send<CPropLong>(CPropLongType::Cash, 300);
        player.Send<CPropMix>(client::CPropMixType::Event020, array{12, 30, 20, 20, 0, 10});
    });

    for (const char* id : passes) game.On<SEvent>(id, ClaimLevels);
    for (const char* id : levelGoals) game.On<SEvent>(id, ClaimLevelReward);
    game.On<SBuyBpExp>(BuyPoints);
    game.On<SInput>("event", [](Player& player, const SInput& input) { TellActivity(player, input.arg.substr(6)); });
}

}  // namespace standin
