/*
 * Runs a player's fight as a small state machine driven by the client's messages. Begin fills the
 * player's one Fight and describes it to the client; from then on GoOn starts a round, brings the
 * next wave or ends the fight each time the client has finished showing. During a round
 * TakeCommand gathers orders until PlayRound lets FightRules work it out and sends the events. End
 * hands out the reward and calls back whoever started the fight. A Kind holds what differs between
 * fights, so new sorts of fight need mostly a new Kind.
 */
#include <algorithm>
#include <utility>

#include "data/tables/rows/battlefield_data.h"
#include "data/tables/rows/mob_base.h"
#include "data/tables/rows/stage_challenge.h"
#include "data/tables/rows/stage_data.h"
#include "engine/base/split_reader.h"
#include "game/stages/episode.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/fights.h"
#include "standin/domains/stages.h"
#include "standin/domains/teams.h"
#include "standin/fight_rules.h"
#include "standin/game.h"
#include "standin/tables.h"

// Fights: the client shows a round, asks for the next one, and says what its fighters do.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using enum client::CFightCmd;
using enum client::CFightInfoCmd;

namespace {

// Places 1 to 3 are the left front and 4 to 6 the right one; whoever stands behind has the place
// in front of him plus this.
constexpr int frontCount = Unit::frontCount;
constexpr const char *commanderSkill = "CS001", *plainStrike = "SK100022";

/// What makes one kind of fight different from another.
struct Kind {
    // Goes to the client with CombatStart; the course of the fight here does not depend on it.
    int type = 0;
    // Must be in stage_data unless it is a duel, because Begin and EnemiesOf use the row
    // unchecked.
    std::string stage = {};
    bool isDuel = false;  ///< against a player; the server has him on the right side
    std::vector<std::string> rivals = {"PT00005", "PT00006", "PT00002", "PT00001"};  ///< the kinds that he brings
    std::function<void(Player&, bool won)> ended = {};  ///< for whoever counts that fight; else it gives a buff
    int secondsToChoose = 0, mostRounds = 20;
    bool isForPoints = false;  ///< against someone who cannot be beaten
    client::TeamUse team = client::TeamUse::Main;
    bool isOnWay = false;                       ///< from stage to stage
    std::vector<std::vector<Unit>> waves = {};  ///< that somebody chose; else those of the stage
};

// There is one for each player, reached with player.Of<Fight>(), and Begin overwrites it for the
// next fight.
struct Fight {
    // With None no fight runs and messages about it are ignored. Showing waits for the client to
    // finish its display, Choosing for the orders of this round.
    enum Phase { None, Showing, Choosing };

    Kind kind;
    Phase phase = None;
    FightRules rules;
    int number = 0;  ///< among his fights; what comes later asks whether it is still the same
    // Waves count from 1. The round is 0 until StartRound and runs on through all waves, so
    // mostRounds limits the whole fight.
    int wave = 1, waves = 1, round = 0;
    // PlayRound adds 20 energy before it takes the commander's 40, so using him in the first round
    // leaves 40 + 20 - 40 = 20.
    int energy = 40, points = 0;
    int commands = 0;  ///< that have come for this round
    bool usesCommander = false, hasUsedCommander = false;

    bool IsPlayerRight() const { return kind.isDuel; }
};

// ---- who fights

/// The enemies of a wave, by their places.
std::vector<Unit> EnemiesOf(const Kind& kind, int wave) {
    // Waves count from 1 but the list from 0.
    if (!kind.waves.empty()) return kind.waves.at(size_t(wave - 1));
    const auto& stage = *Find(&client::stage_data::stage_id, kind.stage);
    std::vector<Unit> enemies;
    for (const auto& field : Table<client::battlefield_data>()) {
        // A wave may be spread over several rows of the battlefield; all that match are gathered.
        if (field.battle_ground_id != stage.battleground_id || field.battle_wave != wave) continue;
        const std::pair<std::string, int> front[] = {{field.mob_position4, field.mob_lv4},
                                                     {field.mob_position5, field.mob_lv5},
                                                     {field.mob_position6, field.mob_lv6}};
        // The lanes 0 to 2 become the places 4 to 6, on the right, since the player is on the left
        // whenever he meets such enemies. An empty id leaves its place free.
        for (int lane = 0; lane < 3; ++lane)
            if (const auto& [id, level] = front[lane]; !id.empty()) enemies.push_back(Unit::Enemy(id, 4 + lane, level));
    }
    return enemies;
}

// A unit replaces whoever had its place, so the enemies of an earlier wave have to be removed
// before the next ones enter.
void Enter(Fight& fight, const std::vector<Unit>& units) {
    for (const auto& unit : units) fight.rules.units[unit.place] = unit;
}

/// Three in front, the others behind them; gives the rows that tell of them.
array EnterTeam(Fight& fight, const std::vector<Pet>& pets, bool right) {
    constexpr size_t teamSize = 6, lanes = 3, skillSlots = 4;
    array rows;
    for (size_t i = 0; i < std::min(teamSize, pets.size()); ++i) {
        // A copy, so that the strike added below does not stay with the player's own pet.
        Pet pet = pets[i];
        // An empty entry is a gap in the team; the index still moves on, so those after it keep
        // their places.
        if (pet.guid.empty()) continue;
        if (pet.skills.size() == 1) pet.skills.push_back(plainStrike);  // so that the player has a choice
        // The fifth pet has index 4 and lane 4 % 3 + 1 = 2. On the right that is 5, and as it
        // stands in the second row, frontCount is added.
        const int place = int(i % lanes) + 1 + (right ? int(lanes) : 0) + (i < lanes ? 0 : frontCount);
        fight.rules.units[place] = Unit::Of(pet, place);
        array row{pet.guid, pet.kind, place, pet.level, "0", pet.abilityLevel};
        // The row has four skill slots whatever the pet knows; the free ones are filled with "0".
        for (size_t slot = 0; slot < skillSlots; ++slot)
            row.emplace_back(slot < pet.skills.size() ? pet.skills[slot] : "0");
        rows.emplace_back(row);
    }
    return rows;
}

/// Who he is and how he looks, for both of them.
array VersusRow(const Player& player) {
    array row;
    const auto add = [&row](const std::string& guid, const std::string& name, int gender, const auto& look) {
        constexpr int picture = 1, frame = 1, race = 1;
        row.insert(row.end(), {boost::json::value(guid), boost::json::value(name), picture, frame, race, gender});
        for (const auto& part : look) row.emplace_back(part);
    };
    constexpr int girl = 1;
    // The rival comes first and the player second, in the order of their sides in a duel: left,
    // then right.
    add("rival", "Rival", girl, Player::FirstLook(girl));
    add(player.guid, player.name, player.gender, player.look);
    return row;
}

// ---- its course

void Begin(Player& player, const Kind& kind) {
    auto& fight = player.Of<Fight>();
    // What is not named here goes back to its default, such as wave, energy, points and the units
    // of the last fight. The number goes on counting, which is how a timer of an earlier fight
    // notices that it is late.
    fight = {.kind = kind, .phase = Fight::Showing, .number = fight.number + 1};
    player.Send<CFight>(CombatStart, kind.type);

    array party = EnterTeam(fight, FightersOf(player, int(kind.team)), fight.IsPlayerRight());
    // The rivals take the other side, and their rows go into the same message as the player's.
    if (kind.isDuel)
        for (const auto& row : EnterTeam(fight, RivalTeam(player, kind.rivals), !fight.IsPlayerRight()))
            party.push_back(row);
    player.Send<CFightParty>(party);
    if (!kind.isDuel) {
        const auto& stage = *Find(&client::stage_data::stage_id, kind.stage);
        // Chosen waves are counted as they are; for a stage its own number holds, but at least
        // one.
        fight.waves = kind.waves.empty() ? std::max(1, stage.max_wave) : int(kind.waves.size());
        array waves;
        // The client learns of all waves now, while only the first one enters the rules below.
        // GoOn brings in the others.
        for (int wave = 1; wave <= fight.waves; ++wave) {
            array rows;
            for (const auto& enemy : EnemiesOf(kind, wave)) rows.push_back(array{enemy.id, enemy.place, enemy.level});
            waves.emplace_back(rows);
        }
        player.Send<CFightMob>(waves);
        Enter(fight, EnemiesOf(kind, 1));
    }

    player.Send<CFightInfo>(SetSide, array{fight.IsPlayerRight() ? 2 : 1});
    player.Send<CFightInfo>(SetCondition, array{kind.secondsToChoose, fight.waves, kind.mostRounds});
    player.Send<CFightInfo>(SetCommanderSkill, array{commanderSkill, kind.isDuel ? commanderSkill : "0"});
    // Two lists of 2 * frontCount entries in one: first the present health by place, then the full
    // health in the same order. Place 4 is at index 3 and again at 3 + 2 * frontCount. Free places
    // stay 0.
    array health(2 * 2 * frontCount, 0);
    for (const auto& [place, unit] : fight.rules.units) {
        health[size_t(place - 1)] = unit.health;
        health[size_t(place - 1 + 2 * frontCount)] = unit.values[Unit::Health];
    }
    player.Send<CFightInfo>(SetHp, health);
    if (kind.isDuel) player.Send<CFightInfo>(SetVersus, VersusRow(player));
    player.Send<CFightInfo>(SetStage, array{kind.stage});
}

void StartRound(Player& player, Fight& fight) {
    ++fight.round;
    fight.phase = Fight::Choosing;
    // Orders and the commander count for one round only, so both are cleared before the client
    // hears that it starts.
    fight.commands = 0;
    fight.usesCommander = false;
    for (const auto& [place, unit] : fight.rules.units) {
        array counts{place, 0, 0};
        // Only the first two skills have a count in this message; a missing one stays 0.
        for (size_t slot = 0; slot < std::min<size_t>(2, unit.skills.size()); ++slot)
            counts[slot + 1] = unit.skills[slot].left;
        player.Send<CFightInfo>(SetSkillCount, counts);
        if (unit.ultimate) {
            // If ultimateRound were 3, it would be due in rounds 3, 6 and 9. In the others the
            // client gets "0".
            const bool isDue = fight.round % Unit::ultimateRound == 0;
            player.Send<CFightInfo>(SetBossSkill, array{place, 0, isDue ? unit.ultimate->skill_id : "0"});
        }
    }
    player.Send<CFightInfo>(SetCommanderEnergy, array{fight.energy});
    player.Send<CFight>(client::CFightCmd::RoundStart, fight.round);
    // The timer does not play the round itself, it only tells the client that time is up. It keeps
    // numbers instead of a reference to the fight and compares them when it fires, so it does
    // nothing once the round was played or another fight has begun.
    if (const int seconds = fight.kind.secondsToChoose)
        player.After(seconds, [number = fight.number, round = fight.round](Player& player) {
            const auto& now = player.Of<Fight>();
            if (now.number == number && now.round == round && now.phase == Fight::Choosing)
                player.Send<CFight>(RoundFight, 0);
        });
}

void PlayRound(Player& player, Fight& fight) {
    constexpr int most = 100, gain = 20, cost = 40;
    auto& rules = fight.rules;
    const bool right = fight.IsPlayerRight();
    // Cleared before anything acts, so that only the events of this round are sent below.
    rules.events.clear();
    fight.energy = std::min(most, fight.energy + gain);
    if (fight.usesCommander) {
        fight.energy -= cost;
        fight.hasUsedCommander = true;
        rules.UseCommander(commanderSkill, right);
    }
    // Taken after the commander's move, so points come from what Round itself takes away: 5000
    // before and 4200 after give 800.
    const int before = rules.HealthOf(!right);
    for (auto* enemy : rules.Fighting(!right)) {
        rules.ChooseFor(*enemy);
        // Overrides what ChooseFor has just picked, so it must come after it. StartRound uses the
        // same condition to announce it.
        if (enemy->ultimate && fight.round % Unit::ultimateRound == 0) enemy->command = Unit::ultimateCommand;
    }
    rules.Round();
    // From now on orders are refused until the client reports that it has shown the events.
    fight.phase = Fight::Showing;
    for (const auto& event : rules.events) player.Send<CFightEvent>(event);
    if (fight.kind.isForPoints) {
        fight.points += before - rules.HealthOf(!right);
        player.Send<CFightInfo>(AccumulatedPoints, array{fight.points});
    }
    for (const auto& [place, unit] : rules.units)
        if (unit.IsInFront()) player.Send<CFight>(ActionEnd, place);
}

// Judges one of a stage's two challenges from the state at the end of the fight. An unknown
// mission or action counts as not done.
bool IsDone(const std::string& missionId, const Fight& fight) {
    enum { WinWithin = 1, AllStand, FewFight, NoCommander, Commander };
    const auto* mission = Find(&client::stage_challenge::challenge_id, missionId);
    if (!mission) return false;
    int count = 0, fallen = 0;
    for (const auto& [place, unit] : fight.rules.units) {
        // Only the player's side counts, both those in front and those behind.
        if (unit.IsRight() != fight.IsPlayerRight()) continue;
        ++count;
        if (unit.health <= 0) ++fallen;
    }
    switch (mission->challenge_action) {
        case WinWithin:
            // The limit itself still counts: with 8 required, a win in round 8 is in time.
            return fight.round <= mission->challenge_require;
        case AllStand:
            return fallen == 0;
        case FewFight:
            return count <= mission->challenge_require;
        case NoCommander:
            return !fight.hasUsedCommander;
        case Commander:
            return fight.hasUsedCommander;
        default:
            return false;
    }
}

void EndOnWay(Player& player, const Fight& fight, bool won) {
    const auto& stage = *Find(&client::stage_data::stage_id, fight.kind.stage);
    const boost::json::object none;
    array result{none, none, none, array{0, 0}};
    // A fight for points passes the stage even though won is false; otherwise the empty result
    // above is sent after a defeat.
    if (won || fight.kind.isForPoints)
        result = WinStage(player, fight.kind.stage,
                          {IsDone(stage.stage_challenge_01, fight), IsDone(stage.stage_challenge_02, fight)});
    if (fight.kind.isForPoints) AddBossScore(player, fight.points);
    // The leading 1 gives this the same form as the reward in End, where 2 stands in front of
    // buffs.
    result.insert(result.begin(), 1);
    player.Send<CFightReward>(fight.kind.stage, result);
}

void End(Player& player, Fight& fight, bool won) {
    // Set before all else, so that a late order or report finds no fight to act on.
    fight.phase = Fight::None;
    if (fight.kind.isOnWay) {
        EndOnWay(player, fight, won);
    } else if (fight.kind.isDuel && won && !fight.kind.ended) {
        // Three buffs with what they give, and how much of them this is.
        player.Send<CFightReward>(fight.kind.stage, array{2, array{1, 1, 1, 2, 10, 2, 3, 20, 3}});
    } else {
        // Comes here for other fights, among them a lost duel, for which the rewards stay empty.
        // What is added to the player is also what the client is told.
        boost::json::object rewards;
        if (won || fight.kind.isForPoints) {
            for (const auto& [id, amount] : {std::pair(Money::coins, 300), {"IT00700", 2}}) {
                player.Add(id, amount);
                rewards[id] = amount;
            }
        }
        player.Send<CFightReward>(fight.kind.stage, array{1, rewards, boost::json::object(), boost::json::object(),
                                                          array{int(won), int(won)}});
    }
    if (fight.kind.ended) fight.kind.ended(player, won);
    player.Send<CFight>(CombatEnd, int(won));
}

/// The client has shown everything so far.
void GoOn(Player& player, Fight& fight) {
    auto& rules = fight.rules;
    const bool right = fight.IsPlayerRight();
    // Checked first, so if both sides have fallen the player has lost.
    if (rules.HasFallen(right)) return End(player, fight, false);
    // A duel that runs out of rounds goes to the player only if he has more health left: 900
    // against 900 is lost. Other fights end as lost at the limit.
    if (fight.round >= fight.kind.mostRounds)
        return End(player, fight, fight.kind.isDuel && rules.HealthOf(right) > rules.HealthOf(!right));
    if (!rules.HasFallen(!right)) return StartRound(player, fight);
    if (fight.wave >= fight.waves) return End(player, fight, true);

    // Reports the wave that is over and then moves on: after the first it sends 1 and leaves 2.
    // The phase stays Showing, so the client's next report comes back here and starts the round.
    player.Send<CFight>(WaveEnd, fight.wave++);
    // The player's units stay as they are, with the health they have left.
    std::erase_if(rules.units, [right](const auto& one) { return one.second.IsRight() != right; });
    Enter(fight, EnemiesOf(fight.kind, fight.wave));
    array health{0, 0, 0};
    // A duel has only one wave and never gets here, so the enemies are at the places 4 to 6 and
    // fit the three entries.
    for (const auto* enemy : rules.Fighting(!right)) health[size_t(enemy->place - 4)] = enemy->health;
    player.Send<CFightInfo>(SetEnemyHp, health);
}

void TakeCommand(Player& player, Fight& fight, const SFightCmd& order) {
    constexpr int commander = 5;
    if (fight.phase != Fight::Choosing) return;
    // The commander is not one of the fighters and does not add to the orders. He has to be called
    // before the last of them, since that one plays the round at once.
    if (order.cmd == commander) {
        fight.usesCommander = true;
        return;
    }
    const auto own = fight.rules.Fighting(fight.IsPlayerRight());
    const auto unit = std::ranges::find(own, int(order.source), &Unit::place);
    if (unit == own.end()) return;
    (*unit)->command = order.cmd;
    (*unit)->target = order.target;
    // With three fighters left the third order starts the round; the fallen are not waited for.
    if (++fight.commands >= int(own.size())) PlayRound(player, fight);
}

/// The fight that belongs to a stage.
Kind KindOf(const client::stage_data& stage) {
    // EpisodeOf must know the stage, as its result is used unchecked.
    const auto& episode = *EpisodeOf(stage.stage_id);
    return {.type = episode.episode_type,
            .stage = stage.stage_id,
            .mostRounds = stage.round_end,
            .isForPoints = episode.episode_type == client::EpisodeType::WorldBoss,
            .team = client::TeamUseOf(episode),
            .isOnWay = true};
}

}  // namespace

std::vector<Pet> RivalTeam(Player& player, const std::vector<std::string>& kinds) {
    std::vector<Pet> pets;
    for (const auto& kind : kinds) {
        auto& values = pets.emplace_back(player.NewPet(kind)).values;
        // Half of each value: 420 becomes 210.
        for (int value = 0; value < Unit::valueCount; ++value) values[size_t(value)] /= 2;
    }
    return pets;
}

void BeginVersus(Player& player, client::FightType type, const std::vector<std::string>& rivals,
                 std::function<void(Player&, bool won)> ended) {
    const bool isArena = type == client::FightType::Arena;
    // The stage only gives the client a place and a name for the reward; in a duel no enemies are
    // read from it. The arena has no time limit and up to 20 rounds, the other kind 20 seconds a
    // round and 5 rounds.
    Begin(player, {.type = int(type),
                   .stage = "SG101001",
                   .isDuel = true,
                   .rivals = rivals,
                   .ended = std::move(ended),
                   .secondsToChoose = isArena ? 0 : 20,
                   .mostRounds = isArena ? 20 : 5,
                   .team = isArena ? client::TeamUse::ArenaAttack : client::TeamUse::Shuraba});
}

void BeginStage(Player& player, const std::string& stageId, std::function<void(Player&, bool won)> ended) {
    const auto& stage = *Find(&client::stage_data::stage_id, stageId);
    // KindOf cannot be used here because it needs an episode. With isOnWay set, the win is still
    // settled by WinStage before ended is called.
    Begin(player, {.stage = stageId, .ended = std::move(ended), .mostRounds = stage.round_end, .isOnWay = true});
}

void AddFights(Game& game) {
    // Who was lost in the middle of a fight is out of it.
    game.AtLogin([](Player& player) { player.Of<Fight>().phase = Fight::None; });

    const std::map<std::string, Kind> kinds{
        {"spar", {.type = 98, .stage = "SG102002"}},
        {"duel", {.type = 23, .stage = "SG101001", .isDuel = true, .secondsToChoose = 20, .mostRounds = 5}},
        {"boss", {.type = 20, .stage = "SG410001", .mostRounds = 5, .isForPoints = true}}};
    for (const auto& [name, kind] : kinds) {
        // Each handler keeps its own copy of the kind, since the map is gone when AddFights
        // returns.
        game.On<SInput>("reply " + name, [kind](Player& player, const SInput&) { Begin(player, kind); });
        game.On<SGiftCard>(name, [kind](Player& player, const SGiftCard&) { Begin(player, kind); });
    }

    game.On<SFight>([](Player& player, const SFight& wish) {
        const auto* stage = Find(&client::stage_data::stage_id, wish.sid);
        if (stage && EnterStage(player, wish.sid)) Begin(player, KindOf(*stage));
    });

    // "fight SG102001" begins it, however far he has come.
    game.On<SInput>("fight", [](Player& player, const SInput& input) {
        const auto* stage = Find(&client::stage_data::stage_id, engine::SplitReader(input.arg, ' ').Text(1));
        if (stage && EpisodeOf(stage->stage_id)) Begin(player, KindOf(*stage));
    });

    // "waves MO00001,4,10 MO00002,5,10;MO00003,4,12" begins one against two waves: who they are, where, and of what
    // level.
    game.On<SInput>("waves", [](Player& player, const SInput& input) {
        Kind kind{.type = 98, .stage = "SG102002"};
        // Skips the word "waves" and the space behind it, six characters in all, or the whole
        // input if it is shorter.
        for (const auto& wave : engine::Split(input.arg.substr(std::min<size_t>(6, input.arg.size())), ';')) {
            auto& enemies = kind.waves.emplace_back();
            for (const auto& enemy : engine::Split(wave, ' ')) {
                const engine::SplitReader row(enemy, ',');
                // Unknown creatures are left out and places are forced into the right front, so 9
                // becomes 6. A wave with nobody left cancels the whole fight.
                if (Find(&client::mob_base::mo_ID, row.Text(0)))
                    enemies.push_back(Unit::Enemy(row.Text(0), std::clamp(row.Number(1), 4, 6), row.Number(2, 1)));
            }
            if (enemies.empty()) return;
        }
        Begin(player, kind);
    });

    enum { Shown = 1, Auto = 2 };
    game.On<SFightDemo>([](Player& player, const SFightDemo& demo) {
        auto& fight = player.Of<Fight>();
        // While showing, any report moves the fight on, whichever cmd it has. While choosing, only
        // Auto counts, and it picks for every fighter, over orders that have already come.
        if (fight.phase == Fight::Showing) return GoOn(player, fight);
        if (fight.phase != Fight::Choosing || demo.cmd != Auto) return;
        for (auto* unit : fight.rules.Fighting(fight.IsPlayerRight())) fight.rules.ChooseFor(*unit);
        PlayRound(player, fight);
    });
    game.On<SFightCmd>([](Player& player, const SFightCmd& order) { TakeCommand(player, player.Of<Fight>(), order); });
    // Whoever leaves has lost.
    game.On<SInput>("halt", [](Player& player, const SInput&) {
        auto& fight = player.Of<Fight>();
        // The phase is cleared in the same step, so a second halt does not report the defeat
        // again.
        const bool wasFighting = std::exchange(fight.phase, Fight::None) != Fight::None;
        if (wasFighting && fight.kind.ended) fight.kind.ended(player, false);
    });
}

}  // namespace standin
