/*
 * Keeps a player's boxes from egg to release: care items turn an egg into a creature in the same
 * box, and a release clears the box. AddHatchery fills the boxes at birth, reports them at login
 * and routes requests to Care, Unlock and the release. They share the Hatchery held by the player
 * and answer with CEggHatch, where 1 carries all boxes, 2 a single one and 3 the open places. A
 * filled egg field marks a box as an egg; once it is empty, the creature counts.
 */
#include "standin/domains/hatchery.h"

#include "data/tables/rows/incubate_slot.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/skill_base_active.h"
#include "game/eggs/egg_care.h"
#include "game/pets/fight_quality.h"
#include "meta/inventory/item.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// Eggs that are cared for until they hatch, and the boxes in which they lie.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

// The entries have no names, so their order is their meaning. An egg gives a short row of four, a
// creature nine entries, then four skills, then its values.
array RowOf(int number, const Box& box) {
    if (!box.egg.empty()) return {number, box.egg, 1, box.generation};
    const Pet& creature = box.creature;
    array row{number,        creature.kind,       box.rounds,
              box.lastRound, box.feeds,           mostFeeds + box.extraFeeds,
              box.feedEvent, creature.generation, PowerOf(creature)};
    // Skills are padded with "0" up to four, so that the values start at index 13 even for a
    // creature with two skills.
    for (size_t i = 0; i < 4; ++i)
        row.push_back(i < creature.skills.size() ? boost::json::value(creature.skills[i]) : "0");
    for (const int value : creature.values) row.push_back(value);
    return row;
}

// A number without an entry in the map becomes the number and an empty string, whether that box is
// locked or merely empty.
array RowOf(const Hatchery& hatchery, int number) {
    const auto box = hatchery.boxes.find(number);
    return box == hatchery.boxes.end() ? array{number, ""} : RowOf(number, box->second);
}

void TellAll(Player& player) {
    const auto& hatchery = player.Of<Hatchery>();
    player.Send<CEggHatch>(3, hatchery.unlocked);
    array rows;
    // Runs over all eight places, locked ones too, so that a row's place in the list matches its
    // number.
    for (int number = 1; number <= int(hatchery.unlocked.size()); ++number) rows.push_back(RowOf(hatchery, number));
    player.Send<CEggHatch>(1, rows);
}

// Hatches the egg at once if he has every care item; a number without an egg is ignored.
void Care(Player& player, int number) {
    auto& boxes = player.Of<Hatchery>().boxes;
    const auto box = boxes.find(number);
    if (box == boxes.end() || box->second.egg.empty()) return;
    const auto* row = Find(&client::egg_hatch_data::egg_item_id, box->second.egg);
    if (!row) return;
    const auto care = client::CareItemsOf(*row);
    // All items are checked before the first is taken, so a missing one leaves his inventory as it
    // was.
    for (const auto& [item, amount] : care)
        if (player.Has(item) < amount) return void(player.Pay(item, amount));  // says what is missing
    for (const auto& [item, amount] : care) player.Add(item, -amount);
    const auto* egg = Find(&client::item_data::IT_ID, box->second.egg);
    Pet young = player.NewPet(egg->IT_ATTR01);
    young.generation = box->second.generation;
    // Replaces the whole box: the egg field becomes empty and the rounds start at 0. The
    // generation has to be copied from it before this.
    box->second = {.creature = young};
    TellBox(player, number);
    CountQuests(player, Deed::Care);
    CountQuests(player, Deed::Hatch);
    Count(player, 23);
}

// Places open strictly in order. With three open, the first 0 is at index 3, so only a request for
// number 4 passes; others are dropped without an answer.
void Unlock(Player& player, const SEggHatch& request) {
    enum Payment { Mobi = 1, HatchCoin = 2 };
    auto& unlocked = player.Of<Hatchery>().unlocked;
    const auto next = std::ranges::find(unlocked, 0);
    const auto* price = Find(&client::Incubate_slot::number, int(request.pos));
    if (next == unlocked.end() || next - unlocked.begin() + 1 != request.pos || !price) return;
    // Only data of exactly [2] pays by hatch coin; anything else is charged in mobi.
    const bool byCoin = request.data.Json() == array{HatchCoin};
    if (!player.Pay(byCoin ? price->hatch_coin : price->mobi, byCoin ? price->unlock_hatch_coin : price->unlock_mobi))
        return;
    *next = 1;
    player.Send<CEggHatch>(3, unlocked);
}

}  // namespace

Box* Hatchery::FindCreature(int number) {
    const auto box = boxes.find(number);
    return box != boxes.end() && box->second.egg.empty() ? &box->second : nullptr;
}

// For a settled newcomer, boxes 1 to 6 are taken and 7 is open, so this gives 7.
int Hatchery::EmptyBox() const {
    for (int number = 1; number <= int(unlocked.size()); ++number)
        if (unlocked[size_t(number - 1)] && !boxes.contains(number)) return number;
    return 0;
}

int PowerOf(const Pet& creature) {
    client::FightQuality quality;
    quality.SetValues(creature.values);
    // Counts it at full health, so that wounds do not lower its power.
    quality.Hp = quality.MaxHp;
    std::vector<int> rarities;
    // Skills without a row in the table add nothing.
    for (const auto& id : creature.skills)
        if (const auto* skill = Find(&client::skill_base_active::skill_id, id)) rarities.push_back(skill->skill_rank);
    return client::FightPower(quality, rarities);
}

// The way back from Care, which reads the kind from the same column. The first matching item wins,
// and a kind without an egg throws.
std::string EggOf(const std::string& kind) {
    for (const auto& item : Table<client::item_data>())
        if (item.IT_CATEGORY == client::ItemCategory::PetEgg && item.IT_ATTR01 == kind) return item.IT_ID;
    throw std::invalid_argument("there is no egg of " + kind);
}

void TellBox(Player& player, int number) {
    player.Send<CEggHatch>(2, RowOf(player.Of<Hatchery>(), number));
}

void AddHatchery(Game& game) {
    game.AtBirth([](Player& player) {
        // These names refer to the player's own hatchery, so the assignments below change it
        // directly.
        auto& [unlocked, boxes] = player.Of<Hatchery>();
        if (player.start == Player::Start::Bare) {
            boxes = {{1, {.egg = "IT60001"}}, {2, {.egg = "IT60002"}}, {3, {.egg = "IT60003"}}};
            return;
        }
        if (!player.IsSettled()) return;  // the story brings his first one
        boxes[1].creature = player.NewPet("PT00001");
        // One box in each state; the last open one is empty.
        unlocked = {1, 1, 1, 1, 1, 1, 1, 0};
        boxes[2] = {.egg = "IT60011"};  // of a kind that he does not know yet
        // Trained for 3 of 12 rounds; the next one has finished all 12 but has had no meal.
        boxes[3] = {.creature = player.NewPet("PT00002"), .rounds = 3};
        boxes[4] = {.creature = player.NewPet("PT00003"), .rounds = mostRounds};
        boxes[5] = {
            .creature = player.NewPet("PT00004"), .rounds = mostRounds, .feeds = 2, .feedEvent = 1, .food = {24, 5}};
        boxes[6] = {.creature = player.NewPet("PT00005"), .rounds = mostRounds, .feeds = mostFeeds};
    });
    game.AtLogin(TellAll);

    game.On<SClick>("egg_hatch_main", [](Player& player, const SClick&) { TellAll(player); });
    enum { TakeCare = 2, OpenBox = 5, Release = 6 };
    game.On<SEggHatch>(TakeCare, [](Player& player, const SEggHatch& request) { Care(player, request.pos); });
    game.On<SEggHatch>(OpenBox, Unlock);
    // Egg or creature, the entry goes; he is told only if there was one.
    game.On<SEggHatch>(Release, [](Player& player, const SEggHatch& request) {
        if (player.Of<Hatchery>().boxes.erase(request.pos)) TellBox(player, request.pos);
    });
}

}  // namespace standin
