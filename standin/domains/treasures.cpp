/*
 * Refines treasures, takes them apart for sand and marks them, each at a request of the client.
 * All of it works on the player's own list of treasures, which is filled at birth and told at
 * login. The mark ties two of the requests together, as a marked treasure cannot be taken apart.
 * Refining and taking apart also move on quests and steps of the story.
 */
#include "data/tables/rows/ability_nur.h"
#include "data/tables/rows/book_treasure.h"
#include "data/tables/rows/equip_upgrade.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/base/split_reader.h"
#include "game/pets/treasure.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/activities.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// The treasures that creatures carry.
namespace standin {

using namespace DataPacket;
using client::TreasureData;

namespace {

// Null if the group has no row for that level; Refine then takes no payment, or lets that attempt
// bring nothing.
const client::equip_upgrade* PriceOf(const std::string& group, int level) {
    for (const auto& step : Table<client::equip_upgrade>())
        if (step.upgrade_group == group && step.upgrade_level == level) return &step;
    return nullptr;
}

/// All attempts cost what the first does; each may bring a level.
void Refine(Player& player, const SPetGemRefine& request) {
    auto* treasure = player.FindTreasure(request.guid);
    const auto* kind = Find(&client::ability_nur::na_id, request.abilityId);
    if (!treasure || !kind || request.times < 1) return;
    const auto ability = std::ranges::find(treasure->abilities, request.abilityId, &Treasure::Ability::id);
    if (ability == treasure->abilities.end() || ability->level >= kind->max_lv) return;
    // Kept because the level changes below: it sets the price, and the client is told both the old
    // and the new one.
    const int before = ability->level;
    const auto* price = PriceOf(kind->upgrade_group, before);
    if (!price) return;
    const int sand = request.times * price->source_count, coins = request.times * price->coin_count;
    // Sand is checked before the coins are taken, so a lack of sand costs him nothing.
    if (player.Has(TreasureData::materialId) < sand || !player.Pay(Money::coins, coins) ||
        !player.Pay(TreasureData::materialId, sand))
        return;

    // The chance is looked up anew for each attempt, as it belongs to the level reached by then; a
    // weight of 250 succeeds about one time in four. The loop ends at the highest level, while
    // payment and quests go by the number of attempts asked for.
    for (int i = 0; i < request.times && ability->level < kind->max_lv; ++i) {
        const auto* step = PriceOf(kind->upgrade_group, ability->level);
        if (step && engine::Random::Range(0, 1000) < step->upgrade_weight) ++ability->level;
    }
    boost::json::array row{treasure->birthday};
    for (const auto& one : treasure->abilities) row.insert(row.end(), {one.id, one.level});
    player.Send<CGemUpdate>(treasure->guid, treasure->kind, row);
    player.Send<CPetGemRefine>(treasure->guid, request.abilityId, before, ability->level, request.times);
    CountQuests(player, Deed::Refine, {}, request.times);
    Count(player, 31);
}

/// Leaves sand, and more while a traveller is there. Marked and worn ones stay.
void TakeApart(Player& player, const SPetGemDestroy& request) {
    // Sand and bonus of all pieces are added up here and given as one reward: two that leave 5
    // each bring 10, and any bonus on top.
    std::vector<std::string> gone;
    std::map<std::string, int> left;
    for (const auto& guid : engine::Split(request.guid, ',')) {
        const auto* treasure = player.FindTreasure(guid);
        const auto* kind = treasure ? Find(&client::item_data::IT_ID, treasure->kind) : nullptr;
        // A guid named twice counts once, because the first pass has removed the treasure and the
        // second no longer finds it.
        if (!kind || treasure->mark != 0 || treasure->isWorn) continue;
        left[TreasureData::materialId] += engine::ToNumber<int>(kind->IT_ATTR04).value_or(0);
        AddBonus(player, Given::Treasure, kind->IT_RANK, left);
        // The pointer to the treasure must not be used from here on; the row of its kind belongs
        // to the table and stays.
        std::erase_if(player.treasures, [&](const Treasure& one) { return one.guid == guid; });
        gone.push_back(guid);
    }
    if (gone.empty()) return player.Refuse("equip_msg_01");
    player.Send<CPetGemDestroy>(fmt::format("{}", fmt::join(gone, ",")));
    player.Reward(left);
    CountQuests(player, Deed::Dismantle, {}, int(gone.size()));
    Count(player, 29);
}

}  // namespace

void AddTreasures(Game& game) {
    game.AtBirth([](Player& player) {
        // Rich players get 3000, other settled ones 4 and the rest none.
        const int count = player.start == Player::Start::Rich ? 3000 : player.IsSettled() ? 4 : 0;
        const auto& kinds = Table<client::book_treasure>();
        for (int i = 0; i < count; ++i) {
            Treasure& treasure =
                player.treasures.emplace_back(player.NewTreasure(kinds[size_t(i) % kinds.size()].pt_ID));
            // Spreads the treasures over all marks and levels, with a different birthday for each.
            // Number 13 is 13 earlier, has mark 13 % 11 = 2 and its first ability at level 13 % 10
            // + 1 = 4. Numbers 0, 11, 22 and so on are unmarked, so of a settled player's four
            // only the first can be taken apart.
            treasure.birthday -= i;
            treasure.mark = i % 11;
            if (!treasure.abilities.empty()) treasure.abilities.front().level = i % 10 + 1;
        }
    });
    game.AtLogin([](Player& player) {
        for (const Treasure& treasure : player.treasures) player.Tell(treasure);
    });

    game.On<SPetGemRefine>(Refine);
    game.On<SPetGemDestroy>(TakeApart);
    game.On<SGemTag>([](Player& player, const SGemTag& request) {
        auto* treasure = player.FindTreasure(request.gemGuid);
        // Marks go up to 10, and 0 takes the mark off, which lets TakeApart have the treasure
        // again unless it is worn.
        if (!treasure || request.tagIdx > 10) return;
        treasure->mark = request.tagIdx;
        player.Send<CGemTag>(treasure->guid, treasure->mark);
    });
}

}  // namespace standin
