/*
 * Handles what a player owns by count and how much he can store. Birth fills his amounts and
 * clothes, login tells them to the client together with storage sizes and running buffs, and two
 * requests change them afterwards: Use spends an item for its effect, Enlarge sells more places.
 * The sizes and buffs live in one Bag per player, which CheckRoom also reads when other domains
 * ask whether a creature or treasure still fits. Things won from an item are gathered first and
 * handed out in one step at the end of Use, so that a request that brings nothing costs nothing.
 */
#include "standin/domains/bag.h"

#include "data/tables/rows/draw_rates.h"
#include "data/tables/rows/drop_group_data.h"
#include "data/tables/rows/item_data.h"
#include "engine/base/array_reader.h"
#include "engine/base/random.h"
#include "engine/base/split_reader.h"
#include "meta/inventory/item.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/farm.h"
#include "standin/game.h"
#include "standin/tables.h"

// Money, items, materials and clothes.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::BagType;

namespace {

// Amounts by item id for each kind of start. The rich start is the one that reads the item table:
// it gets a full stack of each item in the three counted bags, at most 99999 of each.
std::map<std::string, int> FirstAmounts(Player::Start start) {
    std::map<std::string, int> amounts;
    switch (start) {
        case Player::Start::Bare:
            for (int care = 120007; care <= 120014; ++care) amounts[fmt::format("IT{}", care)] = 20;
            return amounts;
        case Player::Start::Newcomer:
            return {{Money::mobi, 60}, {Money::coins, 1000}, {Money::hatchCoins, 10}, {"IT00500", 5}};
        case Player::Start::Settled:
            return {{Money::mobi, 340}, {Money::coins, 12000}, {Money::hatchCoins, 95}, {"IT00910", 3},
                    {"IT00500", 20},    {"IT00700", 15},       {"IT00701", 8},          {"IT00800", 5},
                    {"IT00301", 4},     {"IT00015", 12},       {"IT110000", 1},         {"IT17000", 9},
                    {"IT40007", 10},    {"IT50004", 1},        {"IT120007", 10},        {"IT00932", 1},
                    {"IT50002", 1},     {"IT120008", 10},      {"IT120010", 10},        {"IT120011", 10},
                    {"IT120012", 10},   {"IT120014", 10},      {"IT120401", 9},         {"IT120402", 9},
                    {"IT120403", 9},    {"IT120404", 9}};
        case Player::Start::Rich:
            for (const auto& row : Table<client::item_data>())
                if (const auto bag = BagType(row.IT_BAG_TYPE);
                    bag == BagType::Value || bag == BagType::Item || bag == BagType::Material)
                    amounts[row.IT_ID] = std::min(row.IT_STACK, 99999);
    }
    return amounts;
}

/// What of a player's amounts lies in that bag.
array AmountsIn(BagType bag, const Player& player) {
    // Ids without a row in the item table are left out, as are those whose row names another bag.
    array rows;
    for (const auto& [id, amount] : player.amounts)
        if (const auto* row = Find(&client::item_data::IT_ID, id); row && row->IT_BAG_TYPE == int(bag))
            rows.push_back(array{id, amount});
    return rows;
}

// ---- what can be used

/// How much the player can store, and what strengthens him, until when.
struct Bag {
    // The sizes here are what a player begins with, since birth sets none. A buff is kept by the
    // moment it ends, in seconds on the clock of Now(), not by the time left.
    int items = 60, materials = 70, treasures = 80, pets = 90;
    std::map<std::string, int> buffs;
};

// The client gets the seconds left, not the end. A buff that has run out is passed over in
// silence, so old entries can stay in the map.
void TellBuff(Player& player, const std::string& id, int ends) {
    if (ends > Now()) player.Send<CBuff>(id, ends - Now());
}

using Things = std::map<std::string, int>;

/// So often one of a box's things, as he has chosen; nothing when that does not add up.
Things ChosenFrom(const std::string& rewardId, const engine::ArrayReader& choice, int boxes) {
    // The choice is a flat list of id and times in turn, and a last entry without a partner is
    // ignored. With 3 boxes, A twice and B once makes 3 picks and is granted, each pick worth the
    // amount in the reward. An id that the box does not hold, or a count below 1, adds no pick, so
    // the sum falls short and the result is empty.
    Things chosen;
    int picks = 0;
    for (size_t i = 0; i + 1 < choice.Size(); i += 2)
        for (const auto& [id, amount] : RewardOf(rewardId))
            if (const int times = choice.Get<int>(i + 1); id == choice.Get<std::string>(i) && times > 0) {
                chosen[id] += times * amount;
                picks += times;
            }
    return picks == boxes ? chosen : Things();
}

// One draw for each bag among the rates whose drop_id lies in the group's range. An unknown group
// draws nothing.
Things DrawnFrom(const std::string& groupId, int bags) {
    const auto* group = Find(&client::drop_group_data::drop_group_id, groupId);
    Things drawn;
    for (int i = 0; group && i < bags; ++i) {
        // The chances are taken off the roll one after the other, and the first to push it below
        // zero wins. With chances 30, 50 and 20, a roll of 45 goes to 15 and then to -35, so the
        // second is drawn. A roll of exactly 30 leaves 0 and passes on to the second. If the
        // chances add up to less than 100, a high roll can end without a thing.
        double roll = engine::Random::Range(0, 100);
        for (const auto& rate : Table<client::draw_rates>()) {
            if (rate.drop_id < group->drop_id_min || rate.drop_id > group->drop_id_max) continue;
            if ((roll -= engine::ToNumber<double>(rate.item_chance).value_or(0)) >= 0) continue;
            drawn[rate.item_id] += rate.item_amout;
            break;
        }
    }
    return drawn;
}

/// An hourglass brings what a creature earns on the farm in that time: coins, experience, or both.
Things Hastened(Player& player, const client::item_data& item, int amount) {
    enum { Coins = 1, Experience, Both };
    // The first attribute says which income to ask for, the second which part of it to pay: 1
    // gives coins alone, 2 experience alone, 3 both. Both parts grow with the number of
    // hourglasses.
    const auto income = IncomeOf(player, std::stoi(item.IT_ATTR01));
    const int kind = std::stoi(item.IT_ATTR02);
    Things things;
    if (kind != Experience) things[Money::coins] = income.coins * amount;
    if (kind != Coins) things["IT00004"] = income.experience * amount;
    return things;
}

// The size is taken by reference and raised before it is sent, so the client hears the new total
// and not the increase.
void TellStorage(Player& player, client::CPropShortType storage, int& size, int more) {
    player.Send<CPropShort>(storage, size += more);
}

// The row is used without a test for null, which relies on requests arriving only for the ids that
// AddBag registers from the same table.
void Use(Player& player, const SUse& request) {
    const auto& item = *Find(&client::item_data::IT_ID, request.guid);
    const int amount = request.amount;
    // The lower bound matters as much as the stock: with a negative amount, Add(-amount) would
    // hand out items instead of taking them.
    if (amount < 1 || player.Has(item.IT_ID) < amount) return;
    const auto& data = request.data.Json();
    auto& bag = player.Of<Bag>();
    Things things;
    using enum client::ItemUseType;
    // Storage and buffs take effect on the Bag itself, so these cases pay and return at once. The
    // others only fill things and share the payment below.
    switch (client::ItemUseType(item.IT_USE_TYPE)) {
        case NonSelection:
            player.Add(item.IT_ID, -amount);
            return TellStorage(player, client::CPropShortType::ItemCapacity, bag.items,
                               amount * std::stoi(item.IT_ATTR01));
        case Buff: {
            constexpr int hour = 3600;
            int& ends = bag.buffs[item.IT_ATTR01];
            // A running buff is extended, an expired or new one starts from now, because a missing
            // entry is 0. With one hour left, two items of 3 hours each make it end in 7 hours.
            ends = std::max(ends, Now()) + amount * std::stoi(item.IT_ATTR02) * hour;
            player.Add(item.IT_ID, -amount);
            return TellBuff(player, item.IT_ATTR01, ends);
        }
        case Selection:
            if (data.is_array()) things = ChosenFrom(item.IT_ATTR01, engine::ArrayReader(data.as_array()), amount);
            break;
        case GiftSet:
            for (const auto& [id, count] : RewardOf(item.IT_ATTR01)) things[id] += count * amount;
            break;
        case LuckyBag:
            things = DrawnFrom(item.IT_ATTR01, amount);
            break;
        case IdleIncome:
            things = Hastened(player, item, amount);
            break;
        default:
            break;
    }
    // Reached with nothing after a choice that does not add up, an unknown group or draws without
    // luck; the item is then kept.
    if (things.empty()) return;
    player.Add(item.IT_ID, -amount);
    player.Reward(things);
}

/// Ten more places, for money.
void Enlarge(Player& player, const SSet& request) {
    using enum client::CPropShortType;
    auto& bag = player.Of<Bag>();
    // The keys are the numbers the client sends for a storage. Materials have none, so a request
    // for them ends without an answer.
    const std::map<int, std::tuple<client::CPropShortType, int*, const char*>> storages{
        {0, {PetCapacity, &bag.pets, "bag_pt02"}},
        {2, {ItemCapacity, &bag.items, "bag_it02"}},
        {4, {GemCapacity, &bag.treasures, "bag_tr02"}}};
    const auto wanted = storages.find(DataOf(request).Get<int>(0));
    if (wanted == storages.end()) return;
    const auto& [kind, size, most] = wanted->second;
    // The limit is tested before the purchase, so a size just below it still grows by the full
    // step.
    if (*size >= Arg(most)) return player.Refuse("400356");
    if (player.Pay(Money::mobi, Arg("bag_cost02"))) TellStorage(player, kind, *size, Arg("bag_cost01"));
}

}  // namespace

// An id that the item table does not know is taken for a creature. With room for 90 and 88 there,
// two more fit exactly and a third is refused. Call it before adding, as it reserves nothing.
bool CheckRoom(Player& player, const std::string& id, int amount) {
    const auto& bag = player.Of<Bag>();
    const auto* item = Find(&client::item_data::IT_ID, id);
    const bool isPet = !item, isTreasure = item && item->IT_BAG_TYPE == int(BagType::Treasure);
    const bool isFull = (isPet && int(player.pets.size()) + amount > bag.pets) ||
                        (isTreasure && int(player.treasures.size()) + amount > bag.treasures);
    if (isFull) player.Refuse(isPet ? "PB000010" : "PB000011");
    return !isFull;
}

// The birth step replaces the whole amounts map, so whatever another domain adds to it at birth
// has to come later.
void AddBag(Game& game) {
    game.AtBirth([](Player& player) {
        player.amounts = FirstAmounts(player.start);
        player.clothes = {"AT24101"};
    });
    game.AtLogin([](Player& player) {
        for (const auto& [currency, amount] : player.amounts) player.TellCurrency(currency);
        const auto& bag = player.Of<Bag>();
        player.Send<CPropMix>(client::CPropMixType::BagInfo, array{bag.items, bag.materials, bag.treasures, bag.pets});
        player.Send<CItem>(AmountsIn(BagType::Item, player));
        player.Send<CMaterial>(AmountsIn(BagType::Material, player));
        player.Send<CFashion>(int(BagType::Suit), player.clothes);
        for (const auto& [id, ends] : bag.buffs) TellBuff(player, id, ends);
    });

    enum { BuyStorage = 5 };
    game.On<SSet>(BuyStorage, Enlarge);
    using enum client::ItemUseType;
    // Each usable item gets its own registration under its id. A new use type needs an entry in
    // this list as well as a case in Use, or its requests never get there.
    for (const auto& item : Table<client::item_data>())
        for (const auto type : {NonSelection, Selection, LuckyBag, GiftSet, Buff, IdleIncome})
            if (item.IT_USE_TYPE == int(type)) game.On<SUse>(item.IT_ID, Use);
}

}  // namespace standin
