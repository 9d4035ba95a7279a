/*
 * Serves the four requests a client makes for a trained creature that is still in its box: a meal,
 * the answer to a wish, its refusal, and the departure as a pet. The handlers find the box through
 * Eater, change it in the player's Hatchery and then report what changed. Meals add up in the
 * box's food, while a wish stays in feedEvent until it is answered or refused. Settle ends all
 * this, since it erases the box.
 */
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_feed_event.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/beast_master.h"
#include "standin/domains/collection.h"
#include "standin/domains/hatchery.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// Creatures that were trained are fed, and then leave the hatchery. No dice are thrown: every second meal is a great
// success, and brings a wish.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

// Attributes count from 2 in tables and messages but from 0 in values, gains and food, so this is
// subtracted to get an index: attribute 3 is at index 1.
constexpr int firstAttribute = 2;  // the hit points
constexpr int food = 700;          // its category

// Null when no creature is found under the number or its training rounds are not all done; the
// handlers below then ignore the request.
Box* Eater(Player& player, int number) {
    auto* box = player.Of<Hatchery>().FindCreature(number);
    return box && box->rounds >= box->lastRound ? box : nullptr;
}

// Also withdraws a wish, by sending the 0 that Solve and GiveUp leave in feedEvent. The creature
// must exist, as the pointer is not checked.
void TellWish(Player& player, int number) {
    player.Send<CEggHatch>(7, array{number, player.Of<Hatchery>().FindCreature(number)->feedEvent});
}

void Feed(Player& player, const SEggHatch& request) {
    auto* box = Eater(player, request.pos);
    const auto id = DataOf(request).Get<std::string>(0);
    const auto* item = Find(&client::item_data::IT_ID, id);
    // What can refuse a meal is checked before Pay, so that a refused one costs nothing. Answered
    // wishes raise the limit through extraFeeds.
    if (!box || box->feeds >= mostFeeds + box->extraFeeds || !item || item->IT_CATEGORY != food) return;
    if (!player.Pay(id, 1)) return;

    const bool isGreat = ++box->feeds % 2 == 0;
    const int attribute = std::stoi(item->IT_ATTR02), perMille = std::stoi(isGreat ? item->IT_ATTR04 : item->IT_ATTR03);
    const auto place = size_t(attribute - firstAttribute);
    // The rate applies to values and gains but not to earlier food, so meals do not build on each
    // other. With 500 and 20 at 30 per mille, 520 * 30 / 1000 gives 15; a result of 0 becomes 1.
    const int gain = std::max(1, (box->creature.values.at(place) + box->gains.at(place)) * perMille / 1000);
    box->food.at(place) += gain;
    if (isGreat) {
        // A great meal reports the whole food list, then 1 and the gain; an ordinary one names
        // just its attribute and gain.
        array row{request.pos, box->feeds};
        row.insert(row.end(), box->food.begin(), box->food.end());
        row.insert(row.end(), {1, gain});
        player.Send<CEggHatch>(4, row);
    } else {
        player.Send<CEggHatch>(4, array{request.pos, box->feeds, attribute, gain, 0, 0});
    }
    TellFood(player, request.pos);
    if (!isGreat || box->feedEvent) return;
    const auto& wishes = Table<client::pet_feed_event>();
    // The count is even here, so its half walks through the table: meal 2 takes index 1, meal 4
    // index 2, and with five rows meal 10 is back at index 0.
    box->feedEvent = wishes[size_t(box->feeds / 2) % wishes.size()].uid;
    TellWish(player, request.pos);
}

struct Answer {
    std::string item;
    int amount;
    std::string gain, feeds;  // an attribute and what is added to it; or more meals
};

Answer AnswerOf(const client::pet_feed_event& wish, int64_t number) {
    const auto of = [](int mobi, const std::string& item, int count, const std::string& gain,
                       const std::string& feeds) {
        // A price in mobi goes before one in items.
        return mobi > 0 ? Answer{Money::mobi, mobi, gain, feeds} : Answer{item, count, gain, feeds};
    };
    if (number == 1) return of(wish.mobi_1, wish.item_id_1, wish.item_count_1, wish.point_1, wish.train_count_1);
    if (number == 2) return of(wish.mobi_2, wish.item_id_2, wish.item_count_2, wish.point_2, wish.train_count_2);
    return of(wish.mobi_3, wish.item_id_3, wish.item_count_3, wish.point_3, wish.train_count_3);
}

void Solve(Player& player, const SEggHatch& request) {
    auto* box = Eater(player, request.pos);
    const auto* wish = box ? Find(&client::pet_feed_event::uid, box->feedEvent) : nullptr;
    if (!wish) return;
    const auto answer = AnswerOf(*wish, request.data.Json().as_array().at(0).as_int64());
    if (!player.Pay(answer.item, answer.amount)) return;
    // An answer brings either meals or an attribute: gain is read only if feeds is not positive. A
    // gain of "3,15" adds 15 to the food at index 1.
    if (const int feeds = std::stoi(answer.feeds); feeds > 0) {
        box->extraFeeds += feeds;
        player.Send<CEggHatch>(8, array{request.pos, feeds});
    } else {
        const engine::SplitReader gain(answer.gain, ',');
        const int attribute = gain.Number(0), value = gain.Number(1);
        box->food.at(size_t(attribute - firstAttribute)) += value;
        player.Send<CEggHatch>(8, array{request.pos, attribute, value});
    }
    TellFood(player, request.pos);
    box->feedEvent = 0;
    TellWish(player, request.pos);
}

void GiveUp(Player& player, const SEggHatch& request) {
    auto* box = Eater(player, request.pos);
    if (!box) return;
    box->feedEvent = 0;
    TellWish(player, request.pos);
}

/// The creature leaves its box as a pet, which wakes a moment later.
void Settle(Player& player, const SEggHatch& request) {
    auto* box = Eater(player, request.pos);
    if (!box) return;
    constexpr int experience = 320;
    Pet pet = Trained(*box);
    std::array<int, 6> awakening;
    // A twentieth of each value, rounded down: 430 gives 21. The message below carries the values
    // without it, and it is added to them only afterwards.
    for (size_t i = 0; i < awakening.size(); ++i) awakening[i] = pet.values[i] / 20;
    player.Send<CEggHatch>(
        12, array{request.pos, pet.guid, PowerOf(pet), pet.medal, experience, box->books, engine::ToJson(pet.skills),
                  engine::ToJson(pet.values), engine::ToJson(awakening)});
    // From here on box points to nothing; pet is a copy and stays.
    player.Of<Hatchery>().boxes.erase(request.pos);
    TellBox(player, request.pos);
    RaiseLevel(player);
    Count(player, 1);
    if (pet.medal > 0) {
        CountQuests(player, Deed::Medal);
        Count(player, 17);
    }

    pet.level = 1;
    for (size_t i = 0; i < awakening.size(); ++i) pet.values[i] += awakening[i];
    // The pet is captured by value, already awakened, because this function is over when the
    // callback runs.
    player.After(1, [pet](Player& player) {
        player.Add(pet);
        EnterTraining(player, pet);
    });
}

}  // namespace

void TellFood(Player& player, int number) {
    array row{number};
    const auto& gained = player.Of<Hatchery>().FindCreature(number)->food;
    row.insert(row.end(), gained.begin(), gained.end());
    player.Send<CEggHatch>(11, row);
}

void AddFeeding(Game& game) {
    game.AtLogin([](Player& player) {
        for (const auto& [number, box] : player.Of<Hatchery>().boxes)
            if (box.feeds > 0) TellFood(player, number);
    });
    // These number the requests, not the replies: a meal is asked for with 3 and reported with 4.
    enum { Eat = 3, Finish = 4, AnswerWish = 7, RefuseWish = 8 };
    game.On<SEggHatch>(Eat, Feed);
    game.On<SEggHatch>(Finish, Settle);
    game.On<SEggHatch>(AnswerWish, Solve);
    game.On<SEggHatch>(RefuseWish, GiveUp);
}

}  // namespace standin
