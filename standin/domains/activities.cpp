/*
 * Tells a player which activities run and keeps his progress in them: things found each day, two
 * passes with levels, and rewards for his own level. Most numbers come from the comma-separated
 * coefficient of an activity, whose places mean something different for each kind. State lives
 * with the player through Of, is prepared at birth and told at login. Requests and calls from
 * other domains change it and then send the new values.
 */
#include "standin/domains/activities.h"

#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/battle_pass.h"
#include "engine/base/split_reader.h"
#include "meta/offers/battle_pass_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/beast_master.h"
#include "standin/domains/dumplings.h"
#include "standin/domains/story.h"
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

// An unknown activity gives a reader over an empty text. For a pass, place 0 is the group of its
// levels, 1 the quest groups that earn points and 2 the price of a point; for a level goal, 0 is
// the level and 1 and 2 the reward.
engine::SplitReader CoefficientOf(const std::string& activityId) {
    const auto* activity = Find(&client::activity_group::activity_id, activityId);
    return {activity ? activity->activity_coefficient : std::string(), ','};
}

// ---- what runs now

/// It began yesterday, and lasts for another week.
void TellActivity(Player& player, const std::string& id) {
    const int from = Now() - day, until = from + 8 * day;
    enum { Runs = 1 };
    player.Send<CActivityCtl>(1, array{id, int(Runs), from, until, until, array()});
}

constexpr const char *season = "EVENT103", *duels = "EVENT105";

void TellActivities(Player& player) {
    constexpr int joinsCup = 26;  // a step of the story
    // At step 25 an unsettled player is not told of the season; from step 26 on he is.
    const bool hasCup = player.IsSettled() || player.step >= joinsCup;
    for (const auto& row : Table<client::activity_group>())
        if (row.banner_order > 0 && (hasCup || row.activity_id != season)) TellActivity(player, row.activity_id);
    TellActivity(player, presentBoss);
    TellActivity(player, duels);
}

// ---- things that lie by the way

struct Finds {
    int day = Today();
    std::map<std::string, int> looks, found;  // of each thing
};

struct Treat {
    std::string thing;
    int chance, atOnce, mostADay;  // chances in a hundred
};

std::vector<Treat> TreatsOf(const std::string& festival) {
    const auto values = CoefficientOf(festival);
    std::vector<Treat> treats;
    // Four values make a treat, and an incomplete group at the end is ignored: nine values give
    // treats at 1 and 5, eight only the one at 1.
    for (size_t i = festival == "EVENT018" ? 18 : 1; i + 3 < values.Size(); i += 4)
        treats.push_back(
            {values.Text(i), values.Number(i + 1), std::max(1, values.Number(i + 2)), values.Number(i + 3)});
    return treats;
}

Finds& FindsToday(Player& player) {
    auto& finds = player.Of<Finds>();
    // There is no reset at midnight. The first use on a new day replaces the counts, and the fresh
    // Finds takes today as its day.
    if (finds.day != Today()) finds = {};
    return finds;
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
    // The text is filled up with zeros on the right first, so "01101" becomes "01101000" and then
    // "68".
    for (size_t i = 0; i < flags.size(); i += 4)
        digits += fmt::format("{:X}", std::stoi(flags.substr(i, 4), nullptr, 2));
    return digits;
}

// Keeps the order of the table. Callers stop at the first level out of reach and take the last one
// as the highest, so the rows of a group must rise in points.
std::vector<client::battle_pass> LevelsOf(const std::string& activityId) {
    std::vector<client::battle_pass> levels;
    for (const auto& level : Table<client::battle_pass>())
        if (level.bp_group == CoefficientOf(activityId).Number(0)) levels.push_back(level);
    return levels;
}

// Sends the whole state of a pass, not the change, under the season's properties or the
// festival's.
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
    // With 250 points and levels at 100, 200 and 300, the first two are looked at. Both flag texts
    // need a character for each level, which AddActivities provides at birth.
    for (size_t i = 0; i < levels.size() && levels[i].bp_point <= pass.points; ++i) {
        if (std::exchange(pass.general[i], '1') == '0') things[levels[i].bp_item] += levels[i].bp_item_amount;
        // The flag stays '0' while the pass is not bought, so buying it later still opens the
        // levels already reached.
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
    // Asking for more than is missing is refused as a whole: at 250 of 1000 points, 800 fails and
    // 750 passes. Paying comes last, so a refused request costs nothing.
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
    // The level is tested before the insert, so asking too early is not recorded as a claim. A
    // second claim fails because insert finds the id already there.
    if (LevelOf(player) < goal.Number(0) || !player.Of<LevelRewards>().claimed.insert(request.event_id).second) return;
    TellLevelReward(player, request.event_id);
    player.Reward({{goal.Text(1), goal.Number(2, 1)}});
}

// These lists drive both the login messages and the request handlers. A third level goal would
// also need a property of its own, as TellLevelReward sends everything but EVENT015 as Event016.
constexpr const char *passes[] = {"EVENT005", "EVENT107"}, *levelGoals[] = {"EVENT015", "EVENT016"},
                     *picnic = "EVENT020";

}  // namespace

void EarnPassPoints(Player& player, int questGroup, int points) {
    for (const char* id : passes) {
        const auto groups = CoefficientOf(id).Text(1);
        const engine::SplitReader types(groups, '_');
        bool isMeant = false;
        // A quest counts if its group is among those joined by underscores: "3_5" accepts 3 and 5.
        for (size_t i = 0; i < types.Size(); ++i) isMeant |= types.Number(i) == questGroup;
        if (!isMeant) continue;
        auto& pass = player.Of<Passes>()[id];
        // Points stop at the last level: 990 and 20 more make 1000 if that level needs 1000.
        pass.points = std::min(pass.points + points, LevelsOf(id).back().bp_point);
        Tell(player, id);
    }
}

// Does not ask for the step that TellActivities checks; the caller decides when the season may
// show.
void TellSeason(Player& player) {
    TellActivity(player, season);
}

bool HasFestivals(const Player& player) {
    return !TreatsOf(picnic).empty() && HasOpened(player, "activity_main");  // smaller tables have none
}

void TellFestivals(Player& player) {
    TellActivities(player);
    for (const char* id : passes) Tell(player, id);
    for (const char* id : levelGoals) TellLevelReward(player, id);
    player.Send<CPropLong>(CPropLongType::Cash, 300);
    player.Send<CPropMix>(client::CPropMixType::Event020, FoundToday(player, picnic));
    TellDumplings(player);
}

// A flat list of pairs in the order of the treats, found and then the daily limit: 2, 5, 0, 3
// means two of five and none of three.
array FoundToday(Player& player, const std::string& festival) {
    array counts;
    for (const auto& treat : TreatsOf(festival))
        counts.insert(counts.end(), {FindsToday(player).found[treat.thing], treat.mostADay});
    return counts;
}

/// Without dice: what has a chance of one in four lies at every fourth place.
void FindThings(Player& player, const std::string& festival) {
    if (!HasFestivals(player)) return;
    auto& [day, looks, found] = FindsToday(player);
    for (const auto& [thing, chance, atOnce, mostADay] : TreatsOf(festival)) {
        const int before = looks[thing]++;
        // Whole-number division makes the steps. At a chance of 25, the fourth look goes from 75 /
        // 100 = 0 to 100 / 100 = 1 and gives something. Looks count even when the day's limit is
        // reached.
        if (before * chance / 100 == looks[thing] * chance / 100 || found[thing] >= mostADay) continue;
        found[thing] += atOnce;
        player.Give(thing, atOnce);
        player.Send<CMsgUI>(client::ProtocolFunc::CMsgUIType::MSG_UI_ICON, fmt::format("{} {}", thing, atOnce));
    }
    if (festival == picnic) player.Send<CPropMix>(client::CPropMixType::Event020, FoundToday(player, picnic));
}

void AddBonus(const Player& player, Given what, int rarity, std::map<std::string, int>& reward) {
    if (!HasFestivals(player)) return;
    // For creatures more and more of one thing, for treasures one of better and better things.
    constexpr size_t thing = 2, amounts = 3;
    constexpr int leastTreasure = 2;
    const auto values = CoefficientOf("EVENT027");
    // Finds where the amounts end: the first value that is no number starts the treasure things.
    // In "x,y,A,1,2,3,B,C" that is 6, so a creature of rarity 2 adds two of A and one of rarity 5
    // stays at three. A treasure of rarity 2 adds B, and from 3 on C.
    size_t things = amounts;
    while (things < values.Size() && engine::ToNumber<int>(values.Text(things))) ++things;
    if (things == values.Size()) return;
    if (what == Given::Creature)
        reward[values.Text(thing)] += values.Number(std::min(amounts + size_t(rarity) - 1, things - 1));
    else if (rarity >= leastTreasure)
        ++reward[values.Text(std::min(things + size_t(rarity - leastTreasure), values.Size() - 1))];
}

void AddActivities(Game& game) {
    game.AtBirth([](Player& player) {
        for (const char* id : passes) {
            // One '0' for each level of the table, so that ClaimLevels can index the flags by
            // level.
            const std::string none(LevelsOf(id).size(), '0');
            player.Of<Passes>()[id] = {250, false, none, none};
            // The first free level counts as claimed from the start and is never paid out.
            player.Of<Passes>()[id].general[0] = '1';
        }
    });
    game.AtLogin([](Player& player) {
        if (HasFestivals(player)) TellFestivals(player);
    });

    for (const char* id : passes) game.On<SEvent>(id, ClaimLevels);
    for (const char* id : levelGoals) game.On<SEvent>(id, ClaimLevelReward);
    game.On<SBuyBpExp>(BuyPoints);
    // The id is what follows the first six characters of the argument. The answer does not depend
    // on the table listing it.
    game.On<SInput>("event", [](Player& player, const SInput& input) { TellActivity(player, input.arg.substr(6)); });
}

}  // namespace standin
