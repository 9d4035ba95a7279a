/*
 * Lets two creatures share a room until a set time, then turns them into an egg. Begin checks the
 * room and both pets, marks them as mating and stores the end; Finish and Shorten only move that
 * end closer. Collect must follow to free the room and the parents and put the egg into a box of
 * the hatchery. Rooms open one after another for keys or mobi. The client is told of one room
 * after a change to it, and of all at login or when it opens the house.
 */
#include "data/tables/rows/event_mating.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/mating_slot.h"
#include "data/tables/rows/pet_base.h"
#include "engine/base/random.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/activities.h"
#include "standin/domains/farm.h"
#include "standin/domains/hatchery.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// The house on the farm where two creatures have an egg.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

// What a message to the client is about. Requests have numbers of their own in AddPairing: 2 means
// OnePair here, but PayToFinish there.
enum { AllPairs = 1, OnePair, Rooms, EggFound = 5 };
// These values go to the client as they are, so they must keep their numbers.
enum Room { Hidden = -1, Locked, Open };

struct Pair {
    std::array<std::string, 2> pets;
    int ends = 0;
    bool isInHarmony = false;  ///< takes longer, and brings the better young one
};

// A pair stays in the map after its time is up, until Collect takes it out. So a room with a
// waiting egg still counts as taken.
struct Pairing {
    std::array<int, 4> rooms{Open, Locked, Locked, Hidden};
    std::map<int, Pair> pairs;  ///< by their rooms, from 1
};

array RowOf(const Pairing& house, int room) {
    const auto found = house.pairs.find(room);
    // An empty room is told by its number alone, a taken one by five values.
    if (found == house.pairs.end()) return {room};
    const auto& [pets, ends, isInHarmony] = found->second;
    // Seconds that are left; zero or less once the egg can be taken.
    return {room, boost::json::value(pets[0]), boost::json::value(pets[1]), ends - Now(), int(isInHarmony)};
}

void TellAll(Player& player) {
    const auto& house = player.Of<Pairing>();
    player.Send<CPetGene>(Rooms, house.rooms);
    array rows;
    for (int room = 1; room <= int(house.rooms.size()); ++room) rows.push_back(RowOf(house, room));
    player.Send<CPetGene>(AllPairs, rows);
}

void TellRoom(Player& player, int room) {
    player.Send<CPetGene>(OnePair, RowOf(player.Of<Pairing>(), room));
}

/// What a creature adds to the time, by its generation.
int SecondsOf(const Pet& pet) {
    const auto times = engine::Split(Find(&client::pet_base::pt_ID, pet.kind)->mating_time, ',');
    // The first time is for generation 1. Later generations than the list has take its last one:
    // with three times, generation 5 uses the third.
    return std::stoi(times.at(std::clamp<size_t>(size_t(pet.generation - 1), 0, times.size() - 1)));
}

void Begin(Player& player, const SPetGene& request, bool isInHarmony) {
    auto& house = player.Of<Pairing>();
    const auto wish = DataOf(request);
    Pet *left = player.FindPet(wish.Get<std::string>(0)), *right = player.FindPet(wish.Get<std::string>(1));
    const int room = request.pos;
    // The range is checked before the index is used, since the number comes from the request.
    const bool isFree = room >= 1 && room <= int(house.rooms.size()) && house.rooms[size_t(room - 1)] == Open &&
                        !house.pairs.contains(room);
    // The flags of both are joined, so one busy parent is enough to refuse. The same pet twice is
    // refused too.
    if (!isFree || !left || !right || left == right || ((left->status | right->status) & client::Pet::Mating))
        return player.Refuse("mating00016");
    int seconds = SecondsOf(*left) + SecondsOf(*right);
    // Multiplied before it is divided, to stay in whole numbers: 900 seconds become 1350.
    if (isInHarmony) seconds = seconds * 3 / 2;
    house.pairs[room] = {{left->guid, right->guid}, Now() + seconds, isInHarmony};
    // Keeps both out of another pair until Collect clears the mark.
    for (auto* pet : {left, right}) SetStatus(player, *pet, client::Pet::Mating, true);
    TellRoom(player, room);
    CountQuests(player, Deed::Pair);
    Count(player, 40);
}

void Finish(Player& player, int room) {
    auto& pairs = player.Of<Pairing>().pairs;
    const auto pair = pairs.find(room);
    // Pay comes last, so nobody is charged for an empty room or an egg that is ready.
    if (pair == pairs.end() || pair->second.ends <= Now() || !player.Pay(Money::mobi, Arg("boost_mobi_count"))) return;
    // Now is enough for Collect, which only turns away ends that are still ahead. The egg itself
    // has to be asked for.
    pair->second.ends = Now();
    TellRoom(player, room);
}

void Shorten(Player& player, const SPetGene& request) {
    auto& pairs = player.Of<Pairing>().pairs;
    const auto pair = pairs.find(request.pos);
    const auto wish = DataOf(request);
    const auto* ticket = Find(&client::item_data::IT_ID, wish.Get<std::string>(0));
    const int count = wish.Get<int>(1);
    constexpr int speedUps = 301;
    // A count below 1 is turned away before Pay sees it, and so is any item that is not of the
    // speed-up category.
    if (pair == pairs.end() || pair->second.ends <= Now() || !ticket || ticket->IT_CATEGORY != speedUps || count < 1 ||
        !player.Pay(ticket->IT_ID, count))
        return;
    // Never earlier than now: with 1000 seconds left, four tickets of 300 end the wait, and all
    // four are spent.
    pair->second.ends = std::max(Now(), pair->second.ends - count * std::stoi(ticket->IT_ATTR01));
    TellRoom(player, request.pos);
}

/// The next one, whichever he has tapped.
void Unlock(Player& player, const SPetGene& request) {
    auto& rooms = player.Of<Pairing>().rooms;
    // Rooms open from left to right, so the first locked one is the next.
    const auto next = std::ranges::find(rooms, int(Locked));
    if (next == rooms.end()) return;
    // The price list counts from 1: the second room, at index 1, has number 2.
    const auto* price = Find(&client::mating_slot::mat_number, int(next - rooms.begin()) + 1);
    enum { ByKeys = 2 };
    const bool isByKeys = DataOf(request).Get<int>(0) == ByKeys;
    if (!price || !player.Pay(isByKeys ? Money::resonanceKeys : Money::mobi,
                              isByKeys ? price->mat_unlock_ticket : price->mat_unlock_mobi))
        return;
    *next = Open;
    // Shows the room after it as the next to buy. This is how the hidden fourth room appears once
    // the third is open.
    if (next + 1 != rooms.end()) next[1] = Locked;
    player.Send<CPetGene>(Rooms, rooms);
}

/// Of the rarer one's kind if they were in harmony, else of the other's. A festival lets some couples have a special
/// one.
std::string KindOfYoung(const Player& player, const Pet& plain, const Pet& rare, bool isInHarmony) {
    const auto fits = [&](const client::EVENT_mating& row) {
        // Both couples are put in order first, so it does not matter which parent is which.
        return std::minmax(row.mating_pet_01, row.mating_pet_02) == std::minmax(plain.kind, rare.kind);
    };
    const auto& couples = Table<client::EVENT_mating>();
    const auto couple = std::ranges::find_if(couples, fits);
    // The end is tested before the row is read. The draw goes from 0 to 1000, so a
    // target_probability of 250 succeeds about one time in four.
    const bool isSpecial =
        HasFestivals(player) && couple != couples.end() && engine::Random::Range(0, 1000) < couple->target_probability;
    // A special young one goes before harmony.
    return isSpecial ? couple->mating_target : isInHarmony ? rare.kind : plain.kind;
}

/// The egg goes to the hatchery.
void Collect(Player& player, int room) {
    auto& pairs = player.Of<Pairing>().pairs;
    const auto pair = pairs.find(room);
    if (pair == pairs.end() || pair->second.ends > Now()) return;
    const int box = player.Of<Hatchery>().EmptyBox();
    // Refused before anything changes, so the pair and its egg wait until a box is free.
    if (box == 0) return player.Refuse("EGZO000005");
    std::vector<Pet*> parents;
    for (const auto& guid : pair->second.pets)
        if (auto* pet = player.FindPet(guid)) parents.push_back(pet);
    // After this the front has the lowest pt_rank and the back the highest, which KindOfYoung
    // takes as plain and rare.
    std::ranges::sort(parents, {}, [](const Pet* pet) { return Find(&client::pet_base::pt_ID, pet->kind)->pt_rank; });
    // One above the older generation, up to the limit: parents of 2 and 3 have a young one of 4.
    const int generation =
        std::min(std::max(parents.front()->generation, parents.back()->generation) + 1, Arg("generation_max"));
    const auto egg = EggOf(KindOfYoung(player, *parents.front(), *parents.back(), pair->second.isInHarmony));
    array values;
    for (size_t i = 0; i < 6; ++i) values.push_back((parents.front()->values[i] + parents.back()->values[i]) / 2);
    for (auto* pet : parents) SetStatus(player, *pet, client::Pet::Mating, false);
    // Only now, since the kind of the egg and the parents were read from this entry, and erasing
    // ends the iterator.
    pairs.erase(pair);
    player.Of<Hatchery>().boxes[box] = {.egg = egg, .generation = generation};
    TellBox(player, box);
    TellRoom(player, room);
    player.Send<CPetGene>(EggFound, array{egg, generation, values});
}

}  // namespace

void AddPairing(Game& game) {
    game.AtBirth([](Player& player) {
        if (!player.IsSettled()) return;
        auto& house = player.Of<Pairing>();
        house.rooms = {Open, Open, Locked, Hidden};
        // The third and fourth pets, so a settled player must have been given at least four before
        // this runs. Their egg is ready ten minutes after birth.
        house.pairs[1] = {{player.pets.at(2).guid, player.pets.at(3).guid}, Now() + 600};
        for (const size_t i : {2, 3}) SetStatus(player, player.pets.at(i), client::Pet::Mating, true);
    });
    game.AtLogin(TellAll);
    game.On<SClick>("ui_gene_main", [](Player& player, const SClick&) { TellAll(player); });
    // Inside this function Pair is the number of a request and hides the struct of that name.
    enum { Pair = 1, PayToFinish, OpenRoom, TakeEgg, UseTickets, PairInHarmony };
    game.On<SPetGene>(Pair, [](Player& player, const SPetGene& request) { Begin(player, request, false); });
    game.On<SPetGene>(PairInHarmony, [](Player& player, const SPetGene& request) { Begin(player, request, true); });
    game.On<SPetGene>(PayToFinish, [](Player& player, const SPetGene& request) { Finish(player, request.pos); });
    game.On<SPetGene>(OpenRoom, Unlock);
    game.On<SPetGene>(TakeEgg, [](Player& player, const SPetGene& request) { Collect(player, request.pos); });
    game.On<SPetGene>(UseTickets, Shorten);
}

}  // namespace standin
