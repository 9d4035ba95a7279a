/*
 * Tells for a kind of fight how its ranking board is titled, requested, answered and rewarded.
 * BoardKind::Of is a plain choice by type, in which fields that aren't named keep their empty
 * defaults. Most of it is fixed, but the raid board depends on the raid that the player clicked
 * last, so that must be set in the player's state before the call.
 */
#include "game/stages/rankings/board_kind.h"

#include <map>

#include "app/config.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "game/stages/fight_type.h"
#include "net/packets/property_messages.h"

namespace client {

namespace {

/// The boss of that raid, whom the board is about.
std::string BossName(const std::string& raidId) {
    // From the raid to the text id of its boss. A new raid needs an entry here; without one the
    // error is logged and the title is built with an empty name.
    static const std::map<std::string, const char*> eventBossDic{
        {"EVENT101", "NC00021"}, {"EVENT102", "NC00022"}, {"EVENT109", "NC00034"}};
    const auto boss = eventBossDic.find(raidId);
    if (boss != eventBossDic.end()) return Text(boss->second);
    Log::Error("[RankingUI] nobody knows the boss of the raid {}", raidId);
    return {};
}

}  // namespace

BoardKind BoardKind::Of(FightType type) {
    // Both names refer to the player's own state without a copy. The BoardKind returned holds
    // strings of its own and doesn't follow later clicks.
    const auto& [raid, raidReward] = std::tie(Player().curClickRaid, Player().curClickRaidReward);
    switch (type) {
        using enum FightType;
        case Shuraba:
            return {.title = Text("PP0002"),
                    .request = "ui_pvp_board",
                    .answer = CQueryResultCmd::ShurabaRanking,
                    .rewardId = "RR30002"};
        case Arena:
            return {.title = Text("PP0001"),
                    .request = "ui_arena_board",
                    .answer = CQueryResultCmd::ArenaRanking,
                    .rewardId = "RR30003"};
        // The raid serves three times: it picks the boss for the title, goes along as the argument
        // of the request, and names the activity.
        case UnlimitedBoss:
            return {.title = Text("SPVE_10020", BossName(raid)),
                    .request = "ui_world_boss_board",
                    .argument = raid,
                    .answer = CQueryResultCmd::ColosseumRanking,
                    .rewardId = raidReward,
                    .activityId = raid};
        case Season:
            return {.title = Text("SPVE_10007"),
                    .request = "ui_rainbow_board",
                    .answer = CQueryResultCmd::RainbowEasyRanking,
                    .rewardId = "RR30001",
                    .activityId = Config::GameValues::rainbowSession};
        case Island:
            return {.title = Text("melee_rank_title"),
                    .request = "ui_melee_board",
                    .answer = CQueryResultCmd::MeleeRanking,
                    .rewardId = "RR30004"};
        // Has neither answer nor rewardId, so whoever uses the board must cope with both being
        // empty.
        case MoonFestival:
            return {.title = Text("activity_10035"),
                    .request = "ui_festival_board",
                    .activityId = Config::GameValues::MoonFestPuzzle};
        // The prizes and the activity are left out here; TrainingCompetitionRankingContext has a
        // RewardId for each pet and one ActivityId.
        case TrainingCompetition:
            return {.title = Text("activity_10085"),
                    .request = "ui_hatch_board",
                    .argument = "0",
                    .answer = CQueryResultCmd::TrainingCompetitionRanking};
        // Kinds without a board, such as Tower, end here and can be told by their empty request.
        default:
            return {};
    }
}

}  // namespace client
