/*
 * Raises the stars and the intimacy of the beasts in player.soulBeasts, which holds one for each
 * kind. Awaken finds the row for the present stars, lets Price check the offered pets and items,
 * makes sure of a box for an egg and of the coins, and only then spends the materials. Feed turns
 * food into intimacy. Birth gives a settled player some beasts, and login adds one for each kind
 * among his pets before it tells him of them all.
 */
#include <set>

#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/pet_upgrade.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "game/pets/pet_spirit.h"
#include "meta/inventory/item.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/hatchery.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// Each kind's soul beast, which awakens star by star.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::item_data, client::pet_base, client::pet_upgrade;

namespace {

enum { LevelUp = 1, IncreaseIntimacy = 2 };

/// What a kind's next star costs: copies of the kind itself, then others of its element. Items stand in for both.
class Price {
 public:
    // Keeps references to both rows, so it must not outlive them. With "1,2" as original_count it
    // takes two copies of generation 1.
    Price(const pet_base& kind, const pet_upgrade& row) : kind(kind), row(row), copies(row.original_count, ',') {}

    /// Whether the player owns these, in that order, and they are all that it takes.
    bool IsMet(Player& player, const std::vector<std::string>& materials) const {
        const int copyCount = copies.Number(1);
        // For two copies and one other the list needs exactly three entries, the copies in front.
        if (int(materials.size()) != copyCount + row.other_pet_count) return false;
        std::map<std::string, int> spent;
        for (int i = 0; i < int(materials.size()); ++i) {
            const auto& id = materials[size_t(i)];
            const Pet* pet = player.FindPet(id);
            const int owned = pet ? 1 : player.Has(id);
            const bool fits = i < copyCount ? IsCopy(pet, id) : IsOther(pet, id);
            // A pet counts as one, so naming it twice fails. An item may be named as often as he
            // owns it.
            if (!fits || ++spent[id] > owned) return false;
        }
        return true;
    }

 private:
    static bool IsFree(const Pet& pet) { return pet.mark == 0 && !(pet.status & client::Pet::Mating); }
    static bool IsSoul(const std::string& id, int category, int rarity) {
        const auto* item = Find(&item_data::IT_ID, id);
        // An attribute that is no number gives an empty optional, which compares as less than any
        // rarity, so such an item does not fit.
        return item && item->IT_CATEGORY == category && engine::ToNumber<int>(item->IT_ATTR01) >= rarity;
    }
    bool IsCopy(const Pet* pet, const std::string& id) const {
        constexpr int initialSouls = 1701;
        if (!pet) return IsSoul(id, initialSouls, kind.pt_rank);
        // A pet needs exactly this generation, while an item passes with the kind's rank or a
        // higher one.
        return IsFree(*pet) && pet->kind == kind.pt_ID && pet->generation == copies.Number(0);
    }
    bool IsOther(const Pet* pet, const std::string& id) const {
        constexpr int soulFragments = 1700;
        if (!pet) return IsSoul(id, soulFragments, row.other_pet_rank);
        const auto* other = Find(&pet_base::pt_ID, pet->kind);
        const auto* beast = Find(&client::beast_base::bt_ID, other->bt_ID);
        return IsFree(*pet) && beast->pet_tag == row.other_pet_tag && other->pt_rank >= row.other_pet_rank &&
               PowerOf(*pet) >= row.other_pet_combat;
    }

    const pet_base& kind;
    const pet_upgrade& row;
    const engine::SplitReader copies;  // their generation and number
};

// Pass the stars that the beast has now, not those it is about to get. Null means that there is no
// further step for it.
const pet_upgrade* RowOf(const pet_base& kind, int stars) {
    for (const auto& row : Table<pet_upgrade>())
        if (row.id == kind.awaken_id && row.target_star == stars) return &row;
    return nullptr;
}

// A pet is named by its guid and leaves for good, which the client must be told. Anything else
// counts as an item and loses one.
void Spend(Player& player, const std::string& material) {
    if (!player.FindPet(material)) return player.Add(material, -1);
    std::erase_if(player.pets, [&](const Pet& pet) { return pet.guid == material; });
    player.Send<CPetDel>(material);
}

/// The kind's own egg, in that box.
void GiveEgg(Player& player, const std::string& kind, int box) {
    const auto egg = EggOf(kind);
    player.Of<Hatchery>().boxes[box] = {.egg = egg};
    TellBox(player, box);
    player.Send<CReward>(array{egg, 1});
}

void Awaken(Player& player, const SSoulBeast& request) {
    auto& beasts = player.soulBeasts;
    const auto found = beasts.find(request.beastId);
    const auto* kind = Find(&pet_base::pt_ID, request.beastId);
    if (found == beasts.end() || !kind || found->second.stars >= client::PetSpiritData::maxLevel) return;
    int& stars = found->second.stars;
    const auto* row = RowOf(*kind, stars);
    const auto materials = DataOf(request).All<std::string>();
    if (!row || !Price(*kind, *row).IsMet(player, materials)) return;

    // Worked out before the star is added: one remaining star means that this very one brings the
    // egg. Without an empty box he is refused here, while he still has his coins and materials.
    const bool bringsEgg = client::PetSpiritData::GetRemainingStarsForEgg(stars) == 1;
    const int box = player.Of<Hatchery>().EmptyBox();
    if (bringsEgg && box == 0) return player.Refuse("EGZO000005");
    // This is the last check that can stop him. IsMet has already counted the materials, so they
    // can be spent without asking again.
    if (!player.Pay(Money::coins, row->coin_count)) return;
    for (const auto& material : materials) Spend(player, material);
    if (bringsEgg) GiveEgg(player, request.beastId, box);
    // The reference leads into the beast's own record, so this raises the stars there and sends
    // the new number.
    player.Send<CSoulBeast>(LevelUp, request.beastId, array{++stars});
    CountQuests(player, Deed::Awaken);
    Count(player, 2);
    Count(player, 35);
}

void Feed(Player& player, const SSoulBeast& request) {
    auto& beasts = player.soulBeasts;
    const auto found = beasts.find(request.beastId);
    const auto meal = DataOf(request);
    const auto food = meal.Get<std::string>(0);
    const int amount = meal.Get<int>(1);
    if (found == beasts.end() || player.Has(food) < amount) return;
    auto& intimacy = found->second.intimacy;
    // The beast has to accept the meal before any food is taken, so a refused one costs nothing.
    if (!intimacy.Feed(food, amount)) return;
    player.Add(food, -amount);
    player.Send<CSoulBeast>(IncreaseIntimacy, request.beastId, array{intimacy.level, intimacy.exp});
    CountQuests(player, Deed::Feed);
    Count(player, 15);
}

}  // namespace

void AddSoulBeasts(Game& game) {
    game.AtBirth([](Player& player) {
        if (!player.IsSettled()) return;
        player.soulBeasts = {{"PT00001", {3, {3, 40}, Now() - day}},
                             {"PT00002", {1, {1, 0}, Now() - day}},
                             {"PT00003", {0, {0, 0}, Now()}}};
        if (player.start != Player::Start::Rich) return;
        // The stars run from 1 to 15, then 0, and start over. A kind that already has its beast
        // keeps it as it is, but still uses up a number.
        int stars = 0;
        for (const auto& kind : Table<pet_base>())
            player.soulBeasts.try_emplace(kind.pt_ID, SoulBeast{++stars % 16, {1, 0}, Now() - day});
    });
    game.AtLogin([](Player& player) {
        // Beasts that he has keep their stars and intimacy. A new one takes the birthday of the
        // first pet of its kind, and is added before the loop below so that he hears of it too.
        for (const Pet& pet : player.pets) player.soulBeasts.try_emplace(pet.kind, SoulBeast{.birthday = pet.birthday});
        for (const auto& beast : player.soulBeasts) player.Tell(beast);
    });
    game.On<SSoulBeast>(LevelUp, Awaken);
    game.On<SSoulBeast>(IncreaseIntimacy, Feed);
}

}  // namespace standin
