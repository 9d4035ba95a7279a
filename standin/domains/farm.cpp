/*
 * Lets creatures on the farm earn coins, experience and drops for the time since the last claim.
 * Nothing runs in the background: Garden only holds who works and since when, and EarnedBy works
 * out the result whenever it is asked for. Claim pays it out and resets that time, while TakeBonus
 * moves it an hour back. Save, Unlock and LeaveFarm change the places. The income itself follows
 * the player's latest adventure through RowOf.
 */
#include "standin/domains/farm.h"

#include "data/tables/rows/drop_data.h"
#include "data/tables/rows/idle_income_data.h"
#include "engine/base/array_reader.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/stages.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// What creatures on the farm earn, also while the player is away.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

enum { Rates = 1, Places, Drops, Preview, Earned };

constexpr size_t mostPlaces = 4;
constexpr int hour = 3600, minutesOfIncome = 5;

struct Garden {
    // As many as he has opened. No places at all means that the garden is not open yet, and then
    // nothing is told at login.
    std::vector<std::string> places;  ///< who works there; empty for nobody
    int since = 0;                    ///< when he was last given what they have earned
    int films = 3;                    ///< that may still bring him more today
};

// Without a row for the latest adventure the first row of the table serves, so the table must not
// be empty.
const client::idle_income_data& RowOf(Player& player) {
    const auto* latest = Find(&client::idle_income_data::episode_id, LatestAdventure(player));
    return latest ? *latest : Table<client::idle_income_data>().front();
}

int WorkersIn(const std::vector<std::string>& places) {
    return int(places.size()) - int(std::ranges::count(places, ""));
}

/// For each minute. The table has them for five.
array RatesOf(Player& player, const std::vector<std::string>& places) {
    const auto income = IncomeOf(player, minutesOfIncome);
    // Multiplied by the workers before dividing, so that less is lost in rounding: 12 coins in
    // five minutes with 3 workers make 36 / 5 = 7 a minute, not 2 * 3 = 6.
    return {income.coins * WorkersIn(places) / minutesOfIncome,
            income.experience * WorkersIn(places) / minutesOfIncome};
}

int SecondsOf(Player& player) {
    const auto& garden = player.Of<Garden>();
    // -1 tells that nobody works. Otherwise the time stops growing at the limit, however long he
    // was away.
    return WorkersIn(garden.places) == 0 ? -1 : std::min(Now() - garden.since, Arg("idle_time"));
}

/// Coins, experience, and something for each hour.
array EarnedBy(Player& player) {
    const auto& garden = player.Of<Garden>();
    // The -1 for nobody becomes 0 here, so an idle farm earns nothing.
    const int seconds = std::max(0, SecondsOf(player)), workers = WorkersIn(garden.places);
    const auto income = IncomeOf(player, seconds / 60);
    const auto& group = RowOf(player).drop_id;
    std::vector<const client::drop_data*> drops;
    for (const auto& drop : Table<client::drop_data>())
        if (drop.drop_group_id == group && !drop.drop_item_id.empty()) drops.push_back(&drop);
    std::map<std::string, int> found;
    if (income.coins * workers > 0)
        found = {{Money::coins, income.coins * workers}, {"IT00004", income.experience * workers}};
    // Only whole hours count, and they are taken before multiplying: 7000 seconds with 2 workers
    // give 1 * 2 = 2 drops, not 3. The group's drops take turns in the order of the table.
    for (int i = 0; i < seconds / hour * workers && !drops.empty(); ++i) {
        const auto& drop = *drops[size_t(i) % drops.size()];
        // Of an amount with several numbers the first one counts, and it is at least 1.
        found[drop.drop_item_id] += std::max(1, engine::SplitReader(drop.drop_item_amount, ',').Number(0));
    }
    array things;
    // A flat list of id, amount, id, amount; Claim reads it back in pairs.
    for (const auto& [id, amount] : found) things.insert(things.end(), {boost::json::value(id), amount});
    return things;
}

void TellRates(Player& player) {
    auto rates = RatesOf(player, player.Of<Garden>().places);
    rates.push_back(player.Of<Garden>().films);
    player.Send<CGarden>(Rates, rates);
}

void TellAll(Player& player) {
    const auto& garden = player.Of<Garden>();
    const auto& group = RowOf(player).drop_id;
    array drops;
    for (const auto& drop : Table<client::drop_data>())
        if (drop.drop_group_id == group) drops.emplace_back(drop.drop_item_id);
    player.Send<CGarden>(Places, garden.places);
    player.Send<CGarden>(Drops, drops);
    player.Send<CGarden>(Earned, EarnedBy(player));
    TellRates(player);
    player.Send<CPropLong>(client::CPropLongType::IdleTime, SecondsOf(player));
}

void Claim(Player& player) {
    constexpr int least = 300;
    // 300 seconds are one step of the income table, so less would bring neither coins nor
    // experience. The -1 for nobody ends here too.
    if (SecondsOf(player) < least) return;
    // Must be worked out before the time is reset, as it depends on it.
    const auto earned = EarnedBy(player);
    const engine::ArrayReader things(earned);
    player.Of<Garden>().since = Now();
    for (size_t i = 0; i + 1 < things.Size(); i += 2) player.Give(things.Get<std::string>(i), things.Get<int>(i + 1));
    player.Send<CReward>(earned);
    player.Send<CGarden>(Earned, array());
    player.Send<CPropLong>(client::CPropLongType::IdleTime, SecondsOf(player));
    Count(player, 7);
}

/// Those who are there, each of them once.
std::vector<std::string> ReadPlaces(Player& player, const SGarden& request) {
    auto places = player.Of<Garden>().places;
    const auto wish = DataOf(request);
    // The player's own places set the length, so wishes beyond the opened ones are ignored and
    // missing ones stay empty. A creature wished for twice keeps its first place: A, A becomes A
    // and nobody. Unknown creatures are dropped as well.
    for (size_t i = 0; i < places.size(); ++i) {
        const auto guid = wish.Get<std::string>(i, "");
        const bool isThere =
            std::ranges::find(places.begin(), places.begin() + ptrdiff_t(i), guid) != places.begin() + ptrdiff_t(i);
        places[i] = player.FindPet(guid) && !isThere ? guid : "";
    }
    return places;
}

void Save(Player& player, const SGarden& request) {
    auto& garden = player.Of<Garden>();
    const auto places = ReadPlaces(player, request);
    // If nobody has worked and the limit has passed, the time starts anew, or the first worker
    // would at once have earned the full span. A shorter span is kept, like the hour that
    // OpenGarden grants.
    if (WorkersIn(garden.places) == 0 && Now() - garden.since > Arg("idle_time")) garden.since = Now();
    // Compares the old places with the new ones, so the garden may take over the new ones only
    // after this loop. Whoever stands in either list is set to whether he is in the new one.
    for (Pet& pet : player.pets)
        if (std::ranges::count(garden.places, pet.guid) || std::ranges::count(places, pet.guid))
            SetStatus(player, pet, client::Pet::Farm, std::ranges::count(places, pet.guid) > 0);
    garden.places = places;
    player.Send<CGarden>(Places, garden.places);
    TellRates(player);
    player.Send<CPropLong>(client::CPropLongType::IdleTime, SecondsOf(player));
}

void Unlock(Player& player) {
    auto& places = player.Of<Garden>().places;
    if (places.size() >= mostPlaces) return;
    // The price goes by the place to be opened: with two places it is
    // "unlock_idle_income_slot_03". Nothing opens unless it is paid.
    if (!player.Pay(Money::mobi, Arg(fmt::format("unlock_idle_income_slot_{:02}", places.size() + 1)))) return;
    places.emplace_back();
    player.Send<CGarden>(Places, places);
}

void TakeBonus(Player& player) {
    auto& garden = player.Of<Garden>();
    if (garden.films < 1) return player.Refuse("advertise00002");
    --garden.films;
    // An hour is added by moving the start back. The limit in SecondsOf still holds, so close to
    // it the film brings less.
    garden.since -= hour;
    player.Send<CGarden>(Earned, EarnedBy(player));
    player.Send<CPropLong>(client::CPropLongType::IdleTime, SecondsOf(player));
    TellRates(player);
}

}  // namespace

Income IncomeOf(Player& player, int minutes) {
    const auto& row = RowOf(player);
    // Only full steps of five minutes count: 14 minutes are 2 steps. This is the income of one
    // worker; callers multiply.
    const int times = minutes / minutesOfIncome;
    return {row.coin * times, row.sync_exp * times};
}

void SetStatus(Player& player, Pet& pet, int status, bool isOn) {
    // Sets or clears only the bits given and leaves the others: 5 without 4 is 1. The client hears
    // of it only if the value has changed.
    const int now = isOn ? pet.status | status : pet.status & ~status;
    if (std::exchange(pet.status, now) != now)
        player.Send<CObjPropByte>(pet.guid, int(client::CObjPropByteType::PetStatus), now);
}

void LeaveFarm(Player& player, const std::vector<std::string>& pets) {
    auto& places = player.Of<Garden>().places;
    // Counted before and after, so that the client is told only if somebody really left.
    const int before = WorkersIn(places);
    for (auto& guid : places)
        if (std::ranges::count(pets, guid)) guid.clear();
    if (WorkersIn(places) != before) TellAll(player);
}

void OpenGarden(Player& player) {
    // An hour ago, so that the first ones to work there have something to show at once.
    player.Of<Garden>() = {.places = {"", ""}, .since = Now() - hour};
    TellAll(player);
}

void AddFarm(Game& game) {
    game.AtBirth([](Player& player) {
        if (!player.IsSettled()) return;
        // The fifth creature of a settled player works from the start; at() throws if he has
        // fewer.
        const auto& worker = player.pets.at(4);
        player.Of<Garden>() = {.places = {worker.guid, ""}, .since = Now() - hour};
        SetStatus(player, player.pets.at(4), client::Pet::Farm, true);
    });
    game.AtLogin([](Player& player) {
        if (!player.Of<Garden>().places.empty()) TellAll(player);
    });
    for (const char* screen : {"idleincome", "farm_main"})
        game.On<SClick>(screen, [](Player& player, const SClick&) { TellAll(player); });
    enum { Take = 1, SavePlaces, OpenPlace, Ask, Film };
    game.On<SGarden>(Take, [](Player& player, const SGarden&) { Claim(player); });
    game.On<SGarden>(SavePlaces, Save);
    game.On<SGarden>(OpenPlace, [](Player& player, const SGarden&) { Unlock(player); });
    game.On<SGarden>(Ask, [](Player& player, const SGarden& request) {
        // Shows what the wished places would bring each minute, without saving them.
        player.Send<CGarden>(Preview, RatesOf(player, ReadPlaces(player, request)));
    });
    game.On<SGarden>(Film, [](Player& player, const SGarden&) { TakeBonus(player); });
}

}  // namespace standin
