/*
 * Answers the client's questions about the arena and duels, starts the fights and writes their
 * results into the player's Standings. A fight goes from Challenge or Meet to BeginVersus, whose
 * callback hands the outcome to Record. Opponents are handled as numbers, and Rival::Of turns a
 * number into guid, name and pets wherever they are needed. A duel begins from a timer that counts
 * only while Versus::search still has the value it had when the timer was set.
 */
#include "engine/base/random.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/fights.h"
#include "standin/domains/quests.h"
#include "standin/domains/rivals.h"
#include "standin/domains/story.h"
#include "standin/domains/teams.h"
#include "standin/game.h"
#include "standin/rows.h"

// The player against others: in the arena, where they are away, and in duels, for which they have to be found.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::FightType;
using enum client::CQueryResultCmd;

namespace {

// Holds what is left of the player's tries and where his list of opponents begins; scores and
// history are kept apart from it, in Standings.
struct Versus {
    int fights = 5, choices = 5, duels = 10;
    int firstRival = 1;  ///< of those whom he can challenge
    int search = 0;      ///< for somebody to duel with; what comes later asks whether it is still the same
};

/// Guid, kind and power of each pet.
std::string TeamText(const std::vector<Pet>& pets) {
    std::string text;
    for (const auto& pet : pets) {
        if (!text.empty()) text += ',';
        // A pet without a guid still takes up its three zeros, so the position of a triple in the
        // text stays the position of the pet in the team.
        text += pet.guid.empty() ? "0,0,0" : fmt::format("{},{},{}", pet.guid, pet.kind, 100 * pet.values[1]);
    }
    return text;
}

// Fills up to six triples, however few pets the rival has. The guid of a pet is made from his own
// and the slot: slot 2 of rival-7 becomes rival-7-pet-2, with a power of 4000 + 2 * 350 = 4700.
// FindPet takes this form apart again, so the two must change together.
std::string TeamText(const Rival& rival) {
    std::string text;
    for (size_t slot = 0; slot < 6; ++slot) {
        if (slot > 0) text += ',';
        text += slot < rival.pets.size()
                    ? fmt::format("{}-pet-{},{},{}", rival.guid, slot, rival.pets[slot], 4000 + 350 * slot)
                    : "0,0,0";
    }
    return text;
}

void TellTimes(Player& player) {
    const auto& versus = player.Of<Versus>();
    player.Send<CPropByte>(client::CPropByteType::ArenaTimes, versus.fights);
    player.Send<CPropByte>(client::CPropByteType::ArenaRefreshTimes, versus.choices);
    player.Send<CPropByte>(client::CPropByteType::ShurabaTimes, versus.duels);
}

/// Of a season that follows the last one at once.
int SecondsLeftOf(int season) {
    // Seasons are counted from the zero of the clock, so no start has to be stored. With a season
    // of 100 and a clock at 250 this gives 50; at exactly 300 it gives the full 100, not 0.
    return season - Now() % season;
}

void TellArena(Player& player) {
    const auto& standing = player.Of<Standings>().arena;
    player.Send<CQueryResult>(ArenaMain, array{standing.Rank(), standing.score, standing.wins, standing.losses});
    player.Send<CPropLong>(client::CPropLongType::ArenaCountdown, SecondsLeftOf(7 * day));
}

void TellDuels(Player& player) {
    const auto& standing = player.Of<Standings>().duels;
    player.Send<CQueryResult>(ShurabaMain,
                              array{standing.Rank(), standing.score, standing.draws, standing.wins, standing.losses});
    player.Send<CPropLong>(client::CPropLongType::PvpCountdown, SecondsLeftOf(day));
}

void TellRivals(Player& player) {
    // The step by which "reply do_refresh 1" moves firstRival has to equal this count, or rivals
    // would be skipped or shown twice.
    constexpr int count = 8;
    array rivals;
    const int first = player.Of<Versus>().firstRival;
    for (int number = first; number < first + count; ++number) {
        const auto rival = Rival::Of(number);
        rivals.push_back(array{number, rival.guid, rival.name, rival.picture, rival.frame, 0, 0,
                               Standing::ScoreAt(number), TeamText(rival)});
    }
    player.Send<CQueryResult>(SearchArenaRival, rivals);
}

/// Whoever it belongs to.
std::optional<Pet> FindPet(Player& player, const std::string& guid) {
    // Real players come first; only a guid that none of them owns is read as a rival's.
    for (const auto& [login, other] : player.game.Players())
        if (const auto* pet = other->FindPet(guid)) return *pet;
    const engine::SplitReader parts(guid, '-');  // as TeamText names those of rivals
    // In rival-7-pet-2 the parts are counted from 0, so part 1 is the number of the rival and part
    // 3 the slot. The slot is checked further down, against the pets that he really has.
    const auto slot = parts.Number<size_t>(3);
    if (parts.Text(0) != "rival" || parts.Number(1) < 1) return std::nullopt;
    const auto kinds = Rival::Of(parts.Number(1)).pets;
    if (slot >= kinds.size()) return std::nullopt;
    // A team of one is built just to get a full Pet out of a kind. Its guid is then replaced, so
    // that the card bears the one that was asked for.
    Pet pet = RivalTeam(player, {kinds[slot]}).front();
    pet.guid = guid;
    return pet;
}

/// What others may read of it.
array CardOf(const Pet& pet) {
    constexpr int shownValues = 6;
    // The first value goes out twice, as what it has now and as its full health: 900 gives
    // "900,900," and then the other five, seven numbers in all.
    std::string values = std::to_string(pet.values[0]);  // it is in good health
    for (size_t i = 0; i < shownValues; ++i) values += "," + std::to_string(pet.values[i]);
    const auto skills = fmt::format("{}", fmt::join(pet.skills, ","));
    constexpr auto ability = "", growth = "";
    return {pet.guid,           pet.kind,         pet.nickname, pet.status, pet.level, ability, pet.abilityLevel,
            pet.intimacy.level, pet.intimacy.exp, pet.medal,    pet.mark,   growth,    skills,  values};
}

/// The player is the one who attacked.
void Record(Player& player, Standing& standing, const Rival& rival, client::TeamUse use, bool won) {
    // A score of 0 stands for no score yet and counts as 1000, so a first win leads to 1018 and a
    // first loss to 982.
    constexpr int first = 1000, gain = 18;
    standing.score = (standing.score ? standing.score : first) + (won ? gain : -gain);
    ++(won ? standing.wins : standing.losses);
    enum { Picture = 1, Frame = 1, PlayerWon = 1, RivalWon = 2 };
    // The entry goes in at the front and after the score has changed, so it shows the player's new
    // score. The rival's comes from his number, just as in the list of TellRivals, and a fight
    // does not change it.
    standing.history.insert(
        standing.history.begin(),
        array{Now(), won ? PlayerWon : RivalWon, player.guid, standing.score, TeamText(FightersOf(player, int(use))),
              player.name, Picture, Frame, rival.guid, Standing::ScoreAt(Rival::NumberOf(rival.guid)), TeamText(rival),
              rival.name, rival.picture, rival.frame});
}

void Challenge(Player& player, int number) {
    auto& versus = player.Of<Versus>();
    if (versus.fights < 1) return player.Refuse("boss_count_msg_01");
    // The try is spent before the fight begins, whatever comes of it.
    --versus.fights;
    TellTimes(player);
    const auto rival = Rival::Of(number);
    // The callback holds its own copy of rival, because the local one is gone once Challenge
    // returns. It looks up the standing anew instead of keeping a reference to it.
    BeginVersus(player, FightType::Arena, rival.pets, [rival](Player& player, bool won) {
        Record(player, player.Of<Standings>().arena, rival, client::TeamUse::ArenaAttack, won);
        CountQuests(player, Deed::Arena);
        Count(player, 19);
    });
}

void Meet(Player& player) {
    auto& versus = player.Of<Versus>();
    // Makes any other timer that still waits with the old number worthless, so one search cannot
    // lead to two duels.
    ++versus.search;
    --versus.duels;
    TellTimes(player);
    // The upper end of the range is left out, so the number is from 1 to 40.
    const auto rival = Rival::Of(1 + engine::Random::Range(0, 40));
    BeginVersus(player, FightType::Shuraba, rival.pets, [rival](Player& player, bool won) {
        Record(player, player.Of<Standings>().duels, rival, client::TeamUse::Shuraba, won);
        Count(player, 25);
    });
}

}  // namespace

void AddVersus(Game& game) {
    game.AtBirth([](Player& player) {
        if (!player.IsSettled()) return;
        constexpr int rank = 5;
        const Standing good{.score = Standing::ScoreAt(rank), .wins = 85, .draws = 2, .losses = 15};
        player.Of<Standings>() = {.arena = good, .duels = good, .island = good};
    });
    game.AtLogin(TellTimes);
    // The stored handler captures the plain function pointer by value and not the local onClick,
    // which ends with AddVersus. What is passed as answer must therefore be a function or a lambda
    // without captures.
    const auto onClick = [&game](const char* key, void (*answer)(Player&)) {
        game.On<SClick>(key, [answer](Player& player, const SClick&) { answer(player); });
    };
    onClick("ui_arena_main", TellArena);
    onClick("ui_arena_rival", TellRivals);
    onClick("ui_pvp_main", TellDuels);
    onClick("ui_arena_record",
            [](Player& player) { player.Send<CQueryResult>(ArenaHistory, player.Of<Standings>().arena.history); });
    onClick("ui_pvp_record",
            [](Player& player) { player.Send<CQueryResult>(ShurabaHistory, player.Of<Standings>().duels.history); });

    game.On<SClick>("ui_pet_card", [](Player& player, const SClick& click) {
        if (const auto pet = FindPet(player, click.args)) player.Send<CQueryResult>(BeastCard, Rows({CardOf(*pet)}));
    });

    // Asks for the same eight again and costs nothing.
    game.On<SInput>("reply do_refresh 0", [](Player& player, const SInput&) {
        TellArena(player);
        TellRivals(player);
    });
    game.On<SInput>("reply do_refresh 1", [](Player& player, const SInput&) {
        auto& versus = player.Of<Versus>();
        if (versus.choices < 1) return player.Refuse("boss_count_msg_01");
        --versus.choices;
        // Goes on to the next eight: from 1 to 9, then to 17.
        versus.firstRival += 8;
        TellTimes(player);
        TellRivals(player);
    });
    game.On<SInput>("reply do_arena", [](Player& player, const SInput& input) {
        // The third word is the guid of the rival. A number below 1 names nobody, and the request
        // is dropped without costing a try.
        if (const int number = Rival::NumberOf(engine::SplitReader(input.arg, ' ').Text(2)); number > 0)
            Challenge(player, number);
    });

    // The first search takes long. Who gives it up finds somebody at once the next time.
    game.On<SShuraba>([](Player& player, const SShuraba& wish) {
        int& search = player.Of<Versus>().search;
        if (wish.extent == 0) {
            // A timer that is already running holds the old number, finds another one here and
            // does nothing.
            ++search;
            return;
        }
        // Search is 0 until somebody has been met or a search given up; from then on an extent of
        // 1 is enough. Other extents are passed over, so that the steps of a widening search do
        // not each set a timer.
        const int farEnough = search == 0 ? 4 : 1;
        if (wish.extent != farEnough) return;
        // Captures the number itself, not the reference. If it was 0 here and the player gives up,
        // it becomes 1, and 0 no longer matches when the timer runs out.
        player.After(1, [search](Player& player) {
            if (player.Of<Versus>().search == search) Meet(player);
        });
    });
}

}  // namespace standin
