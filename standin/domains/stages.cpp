/*
 * Decides which stages a player may enter, what a victory brings and what opens after it. Ways
 * arranges the table of episodes into chains of stages, and NextOn finds from the victories in
 * Stages how far he is on one; entering, opening and telling all rest on these two. EnterStage
 * takes the try or the ticket before a fight, and WinStage records the victory, hands out the
 * rewards and tells what has opened. Sweep skips the fight and goes through GiveSpoils instead.
 * Login sends the whole progress, after which only changes are sent.
 */
#include "standin/domains/stages.h"

#include <algorithm>
#include <set>

#include "data/tables/numbered_fields.h"
#include "data/tables/rows/drop_data.h"
#include "data/tables/rows/drop_group_data.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/stage_data.h"
#include "engine/base/random.h"
#include "engine/base/split_reader.h"
#include "game/stages/episode.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/activities.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// How far the player has come in each kind of episode.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using boost::json::object;

namespace {

namespace EpisodeType = client::EpisodeType;

struct Stages {
    // Holds stages from all kinds of episodes together. Progress is not stored anywhere else but
    // worked out from this set.
    std::set<std::string> won;
    // Two marks for each stage, 1 once that feat has been rewarded.
    std::map<std::string, std::array<int, 2>> feats;  ///< by stage
    // Counts up as tries are used; what is left comes from the episode's limit.
    std::map<std::string, int> tries;                 ///< that he has had today, by episode
    std::map<std::string, int> films;                 ///< that he has watched for another one
    int bossScore = 0;
};

// Points into the table of episodes, so a step is valid only as long as the table stays in place.
struct Step {
    const client::episode_data* episode;
    std::string stage;
};
/// Stages that open one after the other.
using Way = std::vector<Step>;

std::vector<std::string> StagesOf(const client::episode_data& episode) {
    auto stages = client::NumberedFields<std::string>(episode, "stage_id_");
    std::erase(stages, "");
    return stages;
}

/// One adventure leads to the next; everything else begins anew with each episode.
std::vector<Way> Ways() {
    // Adventure episodes that follow each other in the table share one way, while two towers in a
    // row make two. The order matters to callers: they take the first way to be the easy
    // adventure.
    std::vector<Way> ways;
    int lastType = 0;
    for (const auto& episode : Table<client::episode_data>()) {
        const int type = episode.episode_type;
        // Skipped before lastType is set, so such an episode does not break an adventure in two.
        if (type == EpisodeType::Explore) continue;
        const bool goesOn = type == lastType && (type == EpisodeType::Adventure || type == EpisodeType::HardAdventure);
        if (!goesOn) ways.emplace_back();
        lastType = type;
        for (const auto& stage : StagesOf(episode)) ways.back().push_back({&episode, stage});
    }
    return ways;
}

bool Has(const Way& way, const std::string& stageId) {
    return std::ranges::find(way, stageId, &Step::stage) != way.end();
}

bool IsCup(const Way& way) {
    return way.front().episode->episode_type == EpisodeType::Season;
}

/// The cup's guardians may be fought in any order, its champion once they are beaten.
Way::const_iterator NextOn(const Way& way, const Stages& progress) {
    // On an ordinary way this is the first stage not yet won, or the end when all are. For a cup
    // with guardians A, B, C and champion D it is C as long as any guardian is unbeaten, so that A
    // to C are all within reach, and then D. It stays D after the champion has fallen, so a cup
    // never reaches the end.
    const auto next = std::ranges::find_if(way, [&](const Step& step) { return !progress.won.contains(step.stage); });
    const auto champion = std::prev(way.end());
    return !IsCup(way) ? next : next < champion ? std::prev(champion) : champion;
}

/// The last victory first: it closes everything behind that stage, until the next one opens. What is beaten of the cup
/// has a record of its own.
void TellProgress(Player& player, const Way& way) {
    const auto next = NextOn(way, player.Of<Stages>());
    // Both packets have the same fields, so one generic lambda fills in either.
    const auto tell = [&]<class Packet>(const Step& step, Packet packet) {
        packet.epType = uint8_t(step.episode->episode_type);
        packet.epId = step.episode->episode_id;
        packet.stageId = step.stage;
        player.SendPacket(packet);
    };
    if (next != way.begin() && !IsCup(way)) tell(*std::prev(next), CEpisodeClear());
    if (next != way.end()) tell(*next, CEpisodeUnlock());
}

/// The hard adventure begins when the easy one is over, and most others when the story leads there.
bool IsOpen(Player& player, const Way& way) {
    static const std::map<int, int> firstSteps{{EpisodeType::Adventure, 1},
                                               {EpisodeType::Resource, 12},
                                               {EpisodeType::WorldBoss, 20},
                                               {EpisodeType::Season, 26},
                                               {EpisodeType::Tower, 32}};
    // Kinds that are not in the list open for settled players only.
    const int type = way.front().episode->episode_type;
    if (type != EpisodeType::HardAdventure) {
        const auto first = firstSteps.find(type);
        return player.IsSettled() || (first != firstSteps.end() && player.step >= first->second);
    }
    // Kept in a variable because NextOn returns an iterator into it, which must not outlast the
    // way.
    const Way easy = Ways().front();
    return NextOn(easy, player.Of<Stages>()) == easy.end();
}

/// After his first victory there.
void TellWhatOpens(Player& player, const std::string& stageId) {
    // Needs the victory to be recorded already, since NextOn reads it.
    const auto ways = Ways();
    const bool endsEasyAdventure = ways.front().back().stage == stageId;
    for (const auto& way : ways) {
        const auto& last = way.back().stage;
        // In a cup there is news only when the last guardian falls and the champion comes up. The
        // champion's own stage is left out, because NextOn still points at it after he is beaten.
        const bool isOnWay =
            Has(way, stageId) && (!IsCup(way) || (stageId != last && NextOn(way, player.Of<Stages>())->stage == last));
        if (isOnWay || (endsEasyAdventure && way.front().episode->episode_type == EpisodeType::HardAdventure))
            TellProgress(player, way);
    }
}

void TellTries(Player& player, const client::episode_data& episode) {
    const int left = episode.episode_clear_limit - player.Of<Stages>().tries[episode.episode_id];
    player.Send<CEpisodeStat>(episode.episode_type, episode.episode_id, std::max(0, left));
}

/// How often a film can bring him one more try.
int FilmsLeft(Player& player, const std::string& episodeId) {
    // One film for each episode, counted apart from the tries.
    return std::max(0, 1 - player.Of<Stages>().films[episodeId]);
}

void TellBossScore(Player& player) {
    player.Send<CPropLong>(client::CPropLongType::WorldBossScore, player.Of<Stages>().bossScore);
}

/// Gives it and adds it to the list.
void Give(Player& player, object& list, const std::string& item, int amount) {
    player.Give(item, amount);
    // A new key starts out as null, which counts as 0 here. Giving 3 and later 2 of an item leaves
    // 5 in the list.
    auto& sum = list[item];
    sum = amount + (sum.is_int64() ? int(sum.as_int64()) : 0);
}

void GiveReward(Player& player, object& list, const std::string& rewardId) {
    for (const auto& [item, amount] : RewardOf(rewardId)) Give(player, list, item, amount);
}

/// One thing of each group, the likely ones more often.
void GiveDrops(Player& player, object& list, const std::string& groupIds) {
    // Each group in the list is rolled for on its own, and an unknown one is passed over.
    for (const auto& id : engine::Split(groupIds, ',')) {
        const auto* group = Find(&client::drop_group_data::drop_group_id, id);
        if (!group) continue;
        std::vector<const client::drop_data*> drops;
        int weights = 0;
        for (const auto& drop : Table<client::drop_data>()) {
            if (drop.drop_id < group->drop_id_min || drop.drop_id > group->drop_id_max) continue;
            drops.push_back(&drop);
            weights += drop.drop_weight;
        }
        // With weights 50, 30 and 20 a roll of 60 falls to 10 after the first drop and to -20
        // after the second, which is the one he gets. A drop without weight is never chosen, and a
        // group whose weights are all 0 gives nothing.
        int roll = weights > 0 ? engine::Random::Range(0, weights) : 0;
        for (const auto* drop : drops) {
            if ((roll -= drop->drop_weight) >= 0) continue;
            const engine::SplitReader amounts(drop->drop_item_amount, ',');
            // "2,5" brings from 2 to 5 pieces and "3" exactly 3. There is at least one, and a
            // second number below the first is raised to it.
            const int least = std::max(1, amounts.Number(0));
            const int most = amounts.Size() > 1 ? std::max(least, amounts.Number(1)) : least;
            Give(player, list, drop->drop_item_id, engine::Random::Range(least, most + 1));
            break;
        }
    }
}

/// Victories without a fight, each for one of today's tries or a ticket. No times stand for a film that pays for one.
void Sweep(Player& player, const SResourceEpisode& sweep) {
    const auto* episode = Find(&client::episode_data::episode_id, sweep.ep_id);
    // What he sweeps is the furthest stage he has won in the episode. An unknown episode ends in
    // the same refusal as one without a victory.
    const auto stage = episode ? LatestVictory(player, *episode) : "";
    if (stage.empty()) return player.Refuse("stage_maze07");

    auto& progress = player.Of<Stages>();
    if (sweep.times == 0) {
        if (FilmsLeft(player, sweep.ep_id) == 0) return player.Refuse("stage_maze04");
        ++progress.films[sweep.ep_id];
        enum { OneAdCount = 2 };
        player.Send<CResourceEpisode>(OneAdCount, array{sweep.ep_id, FilmsLeft(player, sweep.ep_id)});
    } else {
        int& tries = progress.tries[sweep.ep_id];
        // With a limit of 3, one try used and 5 times asked for, 2 are free and 3 cost a ticket
        // each. The tries are only counted after the payment, so a failed one changes nothing.
        const int free = std::clamp(episode->episode_clear_limit - tries, 0, int(sweep.times));
        if (sweep.times > free && !player.Pay(episode->expend_it_id, sweep.times - free)) return;
        tries += free;
        TellTries(player, *episode);
    }
    // A film comes with 0 times and still earns one round. The victory below counts once, however
    // many rounds there were.
    GiveSpoils(player, stage, std::max<int>(1, sweep.times));
    CountVictory(player, stage);
}

}  // namespace

// Null if no episode has that stage.
const client::episode_data* EpisodeOf(const std::string& stageId) {
    for (const auto& episode : Table<client::episode_data>())
        if (std::ranges::count(StagesOf(episode), stageId) > 0) return &episode;
    return nullptr;
}

// True means that he may fight and that the try or ticket is already gone, so call it once for
// each fight. A stage he has won stays open to him.
bool EnterStage(Player& player, const std::string& stageId) {
    auto& progress = player.Of<Stages>();
    for (const auto& way : Ways()) {
        const auto step = std::ranges::find(way, stageId, &Step::stage);
        if (step == way.end()) continue;
        // Each break leads to the common refusal at the end, as does a stage that is on no way.
        if (step > NextOn(way, progress) || !IsOpen(player, way)) break;
        const auto& episode = *step->episode;
        if (episode.episode_type == EpisodeType::WorldBoss && episode.episode_id != presentBoss) break;
        // Without a limit nothing is counted or paid.
        if (episode.episode_clear_limit == 0) return true;
        int& tries = progress.tries[episode.episode_id];
        if (tries >= episode.episode_clear_limit) {
            // Once today's tries are used up, a ticket buys the entry and the count stays as it
            // is. An episode without tickets refuses him.
            if (!episode.expend_it_id.empty()) return player.Pay(episode.expend_it_id, 1);
            player.Refuse("boss_count_msg_01");
            return false;
        }
        ++tries;
        TellTries(player, episode);
        return true;
    }
    player.Refuse("activity_10028");
    return false;
}

// Does not ask whether he was allowed in; that is up to EnterStage. The stage must exist in the
// table. The result holds the first reward, the drops, the rewards for feats and both marks, in
// that order.
array WinStage(Player& player, const std::string& stageId, std::array<bool, 2> feats) {
    const auto& stage = *Find(&client::stage_data::stage_id, stageId);
    auto& progress = player.Of<Stages>();
    // This makes an entry with two zeroes if there is none, so login reports the stage even if he
    // managed no feat.
    auto& done = progress.feats[stageId];
    object first, repeated, missions;

    // The insertion itself tells whether this is his first victory, and it has to come before
    // TellWhatOpens.
    const bool isFirst = progress.won.insert(stageId).second;
    if (isFirst) GiveReward(player, first, stage.first_reward_id);
    GiveDrops(player, repeated, stage.repeat_drop_id);
    const std::string prizes[] = {stage.challenge_reward_01_id, stage.challenge_reward_02_id};
    // A mark once set stays, so each feat is rewarded a single time, even if he manages it only in
    // a later fight.
    for (size_t i = 0; i < done.size(); ++i)
        if (feats[i] && !std::exchange(done[i], 1)) GiveReward(player, missions, prizes[i]);

    if (isFirst) TellWhatOpens(player, stageId);
    CountVictory(player, stageId);
    return {first, repeated, missions, array{done[0], done[1]}};
}

void GiveSpoils(Player& player, const std::string& stageId, int times) {
    // All rounds add to one list, so an item that drops three times appears once with its sum. The
    // message is flat: item, amount, item, amount.
    object gains;
    for (int i = 0; i < times; ++i)
        GiveDrops(player, gains, Find(&client::stage_data::stage_id, stageId)->repeat_drop_id);
    array reward;
    for (const auto& [item, amount] : gains) reward.insert(reward.end(), {std::string(item), amount});
    player.Send<CReward>(reward);
}

// The latest by its place in the episode, not by time. Empty if he has won none.
std::string LatestVictory(Player& player, const client::episode_data& episode) {
    std::string latest;
    for (const auto& stage : StagesOf(episode))
        if (player.Of<Stages>().won.contains(stage)) latest = stage;
    return latest;
}

// The episode of the stage he faces next, or the last one when the adventure is over.
std::string LatestAdventure(Player& player) {
    const Way way = Ways().front();
    const auto next = NextOn(way, player.Of<Stages>());
    return (next == way.end() ? way.back() : *next).episode->episode_id;
}

bool HasWon(Player& player, const std::string& stageId) {
    return player.Of<Stages>().won.contains(stageId);
}

void TellStages(Player& player) {
    for (const auto& way : Ways()) {
        if (!IsOpen(player, way)) continue;
        TellProgress(player, way);
        // Only adventures join several episodes on one way, and for those just the first is looked
        // at here.
        const auto& episode = *way.front().episode;
        if (episode.episode_clear_limit > 0) TellTries(player, episode);
    }
}

// Marks the stages of that way up to and including this one. It gives no rewards and sends
// nothing, and an unknown stage changes nothing.
void HaveWonUpTo(Player& player, const std::string& stageId) {
    for (const auto& way : Ways()) {
        if (!Has(way, stageId)) continue;
        for (const auto& step : way) {
            player.Of<Stages>().won.insert(step.stage);
            if (step.stage == stageId) return;
        }
    }
}

void AddBossScore(Player& player, int points) {
    player.Of<Stages>().bossScore += points;
    TellBossScore(player);
}

int BossScoreOf(Player& player) {
    return player.Of<Stages>().bossScore;
}

void AddStages(Game& game) {
    game.AtBirth([](Player& player) {
        if (!player.IsSettled()) return;
        // A settled player starts with one whole episode won and the first stage of another. The
        // set is assigned, so this replaces any victories from before.
        const auto firstChapter = StagesOf(*Find(&client::episode_data::episode_id, "EP00101"));
        auto& won = player.Of<Stages>().won;
        won = {firstChapter.begin(), firstChapter.end()};
        won.insert(StagesOf(*Find(&client::episode_data::episode_id, "EP00701")).front());
    });
    game.AtLogin([](Player& player) {
        TellStages(player);
        array films;
        for (const auto& episode : Table<client::episode_data>())
            if (episode.episode_type == EpisodeType::Resource)
                films.push_back(array{episode.episode_id, FilmsLeft(player, episode.episode_id)});
        enum { AllAdCounts = 1 };
        player.Send<CResourceEpisode>(AllAdCounts, films);
        const auto& feats = player.Of<Stages>().feats;
        for (const auto& episode : Table<client::episode_data>()) {
            array rows;
            bool hasAny = false;
            for (const auto& stage : StagesOf(episode)) {
                const auto done = feats.find(stage);
                hasAny = hasAny || done != feats.end();
                // Stages without a record get zeroes, so that each pair stands at its stage's
                // place in the episode. Episodes without any record are not sent.
                rows.push_back(done == feats.end() ? array{0, 0} : array{done->second[0], done->second[1]});
            }
            if (hasAny) player.Send<CEpisodeChallenge>(episode.episode_id, rows);
        }
    });
    game.On<SResourceEpisode>(&Sweep);
    // Everyone sends the same creatures everywhere.
    game.On<SClick>("ui_stage_stat", [](Player& player, const SClick&) {
        array rows;
        std::map<int, int> ranks;  // by role
        // Creatures are numbered from 1 within each role, in the order of the table.
        for (const auto& kind : Table<client::pet_base>())
            rows.push_back(array{kind.tag_mean, ++ranks[kind.tag_mean], kind.pt_ID});
        player.Send<CQueryResult>(client::CQueryResultCmd::SearchMorePepoleUsePet, rows);
    });
    game.On<SClick>("ui_world_boss", [](Player& player, const SClick& click) {
        TellBossScore(player);
        if (const auto* episode = Find(&client::episode_data::episode_id, click.args)) TellTries(player, *episode);
    });
}

}  // namespace standin
