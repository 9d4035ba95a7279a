/*
 * Takes a creature in its box through the rounds of a fixed deck and adds up what they bring. A
 * round of plain training ends at once; the others put an offer into the box, which waits there
 * until the player's answer turns it into a result. The box holds all the state, and its results
 * and its count of rounds must grow together, since the next card is found by that count. Trained
 * makes the finished creature from such a box, playing rounds that have no result yet by itself.
 */
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/pet_common_event.h"
#include "data/tables/rows/pet_skill_pool.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/activities.h"
#include "standin/domains/hatchery.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// Creatures are trained round by round. No dice are thrown: a deck of rounds shows all that can happen, the same for
// every creature; but what one does well every second one does badly.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

// The numbers go to the client within results, and less Health they are the index into a box's
// gains: Health is 0, Speed 5 and Stun 16.
enum Attribute {
    Health = 2,
    Attack,
    Defence,
    Magic,
    MagicDefence,
    Speed,
    Critical,
    Dodge,
    WaterDamage = 11,
    Stun = 18
};
// The first number of each result, by which MedalOf later finds the medals. Not to be mixed up
// with Offer, whose numbers stand first in an offer: a duel is 2 here, but 1 there.
enum Event { Training = 1, Duel, NewSkill, NewValue, Medal };  // as rounds end
enum Offer { Challenge = 1, Skills, Things };                  // as they ask
constexpr int mostFortune = 2;

// Which fields count depends on the event: attribute, fortune and succeeds for training, chance
// for a duel, things for a new value. A new skill needs none, as its offer comes from the
// creature's kind.
struct Round {
    Event event = Training;
    int attribute = 0, fortune = 0;  // of a day of training
    bool succeeds = true;
    int chance = 0;  // of a duel, in per cent
    array things;    // to choose from: the event, an attribute and its gain, or 0 and a medal
};

const std::vector<Round>& Deck() {
    static const std::vector<Round> deck{
        {.attribute = Health, .fortune = mostFortune},
        {.attribute = Attack, .succeeds = false},
        {.event = Duel, .chance = 70},
        {.attribute = Magic, .fortune = 1},
        {.event = NewValue, .things = {"TO008", Critical, 30, "TM001", 0, 4, "TO009", Dodge, 30}},
        {.attribute = Defence},
        {.event = NewSkill},
        {.attribute = Speed, .succeeds = false},
        {.event = Duel, .chance = 30},
        {.attribute = MagicDefence},
        {.event = NewValue, .things = {"TO018", Stun, 40, "TO011", WaterDamage, 40, "TM002", 0, 6}},
        {.attribute = Speed},
    };
    return deck;
}
static_assert(mostRounds == 12, "a round of the deck for each of the training");

// ---- what a round brings

/// Pairs of an attribute and its gain, which the creature has from now on.
void Gain(Box& box, const array& pairs) {
    // Pairs below Health are passed over, so the {0, 0} of a declined duel changes nothing. A last
    // number without a partner is ignored.
    for (size_t i = 0; i + 1 < pairs.size(); i += 2)
        if (const auto attribute = pairs[i].as_int64(); attribute >= Health)
            box.gains.at(size_t(attribute - Health)) += int(pairs[i + 1].as_int64());
}

array With(array record, const array& pairs) {
    record.insert(record.end(), pairs.begin(), pairs.end());
    return record;
}

array Train(Box& box, const Round& round) {
    // Kinds whose last digit is even turn the card's outcome round. The second card, a failing day
    // of Attack, fails for PT00001 but succeeds for PT00002.
    const bool isOpposite = (box.creature.kind.back() - '0') % 2 == 0;
    const bool succeeds = round.succeeds != isOpposite;
    // The first row that trains this attribute with the wanted outcome is taken, so the order of
    // the table decides among several.
    for (const auto& event : Table<client::pet_common_event>()) {
        if (event.point_1_type != round.attribute || (event.custom_type == 1) != succeeds) continue;
        const std::string* gains[] = {&event.general_success_value_1, &event.small_success_value_1,
                                      &event.super_success_value_1};
        // Fortune picks the column: 0 general, 1 small, 2 super. A failed day reads the general
        // one of its own row, even where the card has a fortune.
        const int fortune = succeeds ? round.fortune : 0;
        const array gain{round.attribute, std::stoi(*gains[fortune])};
        Gain(box, gain);
        return With({Training, event.uid, fortune}, gain);
    }
    throw std::logic_error("no day trains that attribute");
}

// Needs a pending Challenge in the box, whose fields it copies into the result. That must happen
// before EndRound clears the offer.
array Fight(Box& box, bool isAccepted) {
    enum { NoFight, Lost, Won };
    const auto& [kind, event, guid, name, pet, power, chance] =
        std::tie(box.offer[0], box.offer[1], box.offer[2], box.offer[3], box.offer[4], box.offer[5], box.offer[6]);
    // The chance shown is no dice roll: from 50 up an accepted duel is won, so the deck's 70 wins
    // and its 30 loses.
    const int result = !isAccepted ? NoFight : chance.as_int64() >= 50 ? Won : Lost;
    const array rewards[] = {{0, 0}, {Health, -18, Speed, -3}, {Health, 60, Attack, 24, Speed, 10}};
    Gain(box, rewards[result]);
    return With({Duel, event, guid, name, pet, power, result}, rewards[result]);
}

/// The first number is the one chosen, from 1, or 0; for a skill follows the slot that it takes.
array Choose(Box& box, const array& answer) {
    const auto chosen = size_t(answer.at(0).as_int64());
    // Entry 0 of the offer is its type, then come rows of equal width. In the first card of new
    // values, choice 2 with three columns starts at 1 + 1 * 3 = 4: "TM001", 0, 4. The 0 in the
    // middle makes it a medal, numbered 4.
    const auto at = [&](size_t column, size_t columns) { return box.offer.at(1 + (chosen - 1) * columns + column); };
    if (box.offer[0] == Skills) {
        if (chosen == 0) return {NewSkill, "", "", ""};
        // There are two slots. The list of skills grows if the slot lies beyond its end, and the
        // forgotten skill is then empty.
        const auto slot = std::clamp<size_t>(size_t(answer.at(1).as_int64()), 1, 2);
        box.creature.skills.resize(std::max(box.creature.skills.size(), slot));
        auto& skill = box.creature.skills[slot - 1];
        const std::string forgotten = skill;
        skill = at(1, 2).as_string();
        return {NewSkill, at(0, 2), skill, forgotten};
    }
    if (at(1, 3) == 0) return {Medal, at(0, 3), at(2, 3)};
    Gain(box, {at(1, 3), at(2, 3)});
    return {NewValue, at(0, 3), at(1, 3), at(2, 3)};
}

// ---- what a round asks

array OfferOf(const Box& box, const Round& round) {
    // Only for rounds that ask something; whatever is neither a duel nor a new value is taken for
    // a new skill.
    if (round.event == Duel) return {Challenge, "TB001", "player-2", "小星", "PT00005", 940, round.chance};
    if (round.event == NewValue) return With({Things}, round.things);
    const auto* kind = Find(&client::pet_base::pt_ID, box.creature.kind);
    const auto* pool = Find(&client::pet_skill_pool::skillpool_id, kind->skillpool_id);
    array offer{Skills};
    for (const auto& skill : {pool->skill_05, pool->skill_06, pool->skill_07}) {
        const bool isKnown = std::ranges::find(box.creature.skills, skill) != box.creature.skills.end();
        // A known skill leaves a blank pair instead of none, so the number that the player chooses
        // still points to the right one.
        offer.insert(offer.end(), {isKnown ? "" : "TS001", isKnown ? "" : skill.c_str()});
    }
    return offer;
}

/// One that was trained before anybody looked has had its days, too.
void RememberDays(Box& box) {
    if (Table<client::pet_common_event>().empty()) return;  // small tables may have none
    // Plays the missing rounds until there is a result for each one counted; a box that is up to
    // date stays untouched. Duels are accepted and the first thing is chosen, for a skill into
    // slot 1. Over the whole deck the duels bring 60 - 18 = 42 Health, 24 Attack and 10 - 3 = 7
    // Speed, and no medal, since neither card has one in first place.
    while (int(box.results.size()) < box.rounds) {
        const auto& round = Deck().at(box.results.size());
        if (round.event != Training) box.offer = OfferOf(box, round);
        box.results.push_back(round.event == Training ? Train(box, round)
                              : round.event == Duel   ? Fight(box, true)
                                                      : Choose(box, {1, 1}));
        box.offer.clear();
    }
}

/// The creature in that box, or null.
Box* Trainee(Player& player, int number) {
    auto* box = player.Of<Hatchery>().FindCreature(number);
    if (box) RememberDays(*box);
    return box;
}

// ---- talking with the player

void TellRounds(Player& player, int number) {
    // The creature must be there: callers have looked it up with Trainee, which has also filled in
    // its results.
    const auto& box = *player.Of<Hatchery>().FindCreature(number);
    player.Send<CEggHatch>(5, With({number, box.books}, box.results));
}

void TellGains(Player& player, int number) {
    array row{number};
    for (const int gain : player.Of<Hatchery>().FindCreature(number)->gains) row.push_back(gain);
    player.Send<CEggHatch>(10, row);
}

// The one way in which a played round ends. Clearing the offer makes a second answer fall flat in
// Decide, and adding result and round together keeps RememberDays from playing this round again.
void EndRound(Player& player, int number, array result) {
    auto& box = *player.Of<Hatchery>().FindCreature(number);
    box.offer.clear();
    box.results.push_back(result);
    ++box.rounds;
    player.Send<CEggHatch>(6, array{number, box.rounds, result});
    TellGains(player, number);
    CountQuests(player, Deed::Train);
    FindThings(player, "EVENT020");
}

void NextRound(Player& player, const SEggHatch& request) {
    auto* box = Trainee(player, request.pos);
    if (!box || box->rounds >= box->lastRound) return;
    const auto& round = Deck().at(size_t(box->rounds));
    if (round.event == Training) return EndRound(player, request.pos, Train(*box, round));
    // An offer is made once and kept, so whoever asks again before answering gets the same one and
    // stays in the same round.
    if (box->offer.empty()) box->offer = OfferOf(*box, round);
    player.Send<CEggHatch>(9, array{request.pos, box->offer});
}

void Decide(Player& player, const SEggHatch& request) {
    auto* box = Trainee(player, request.pos);
    if (!box || box->offer.empty()) return;
    const auto& answer = request.data.Json().as_array();
    EndRound(player, request.pos, box->offer[0] == Challenge ? Fight(*box, answer.at(0) == 1) : Choose(*box, answer));
}

int MedalOf(const Box& box) {
    int last = 0;
    for (const auto& round : box.results)
        if (round.at(0) == Medal) last = int(round.at(2).as_int64());
    return last;
}

}  // namespace

// Works on its own copy of the box, so the rounds played here do not show in the caller's. Each
// value gets the gain and the food of the same index; the list of food may be shorter.
Pet Trained(Box box) {
    RememberDays(box);
    Pet pet = box.creature;
    for (size_t i = 0; i < pet.values.size(); ++i)
        pet.values[i] += box.gains[i] + (i < box.food.size() ? box.food[i] : 0);
    pet.medal = MedalOf(box);
    return pet;
}

void AddTraining(Game& game) {
    game.AtBirth([](Player& player) {
        // Boxes that start with rounds behind them get their results now.
        for (const auto& [number, box] : player.Of<Hatchery>().boxes) Trainee(player, number);
    });
    game.AtLogin([](Player& player) {
        for (const auto& [number, box] : player.Of<Hatchery>().boxes)
            if (!box.results.empty()) TellGains(player, number);
    });
    game.On<SClick>("egg_hatch_training", [](Player& player, const SClick& click) {
        const int number = engine::ToNumber<int>(click.args).value_or(0);
        const auto* box = Trainee(player, number);
        if (!box) return;
        TellGains(player, number);
        // An offer still open is sent again, so that he can answer it after coming back.
        if (!box->offer.empty()) player.Send<CEggHatch>(9, array{number, box->offer});
        if (box->rounds < box->lastRound) return TellRounds(player, number);
        TellFood(player, number);
        player.Send<CEggHatch>(13, array{number});
    });
    enum { TakeBooks = 9, Next = 10, Choice = 11 };
    game.On<SEggHatch>(TakeBooks, [](Player& player, const SEggHatch& request) {
        auto* box = Trainee(player, request.pos);
        // Books can be put in only before the first round. They are kept and told, but Train,
        // Fight and Choose take no account of them.
        if (!box || box->rounds > 0) return;
        box->books = request.data.Json().as_array();
        player.Send<CEggHatch>(14, array{request.pos, box->lastRound, mostFeeds});
        TellRounds(player, request.pos);
        Count(player, 4);
    });
    game.On<SEggHatch>(Next, NextRound);
    game.On<SEggHatch>(Choice, Decide);
}

}  // namespace standin
