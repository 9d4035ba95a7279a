/*
 * Keeps what a player owns and tells him of changes by packet. Give sorts an id by its bag into
 * clothes, treasures, pets or counted amounts; Reward builds on Give, and Pay on Has and Add.
 * Messages are built even while he is away, and SendPacket then drops them, so his things change
 * in the same way with or without a connection.
 */
#include "standin/player.h"

#include <chrono>

#include "data/tables/rows/ability_nur.h"
#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_base.h"
#include "engine/base/split_reader.h"
#include "meta/inventory/item.h"
#include "net/mud_client_mgr.h"
#include "standin/game.h"
#include "standin/tables.h"

namespace standin {

using namespace DataPacket;
using boost::json::array;
using client::item_data;

int Now() {
    using std::chrono::system_clock;
    return int(system_clock::to_time_t(system_clock::now()));
}

int Today() {
    // Taipei is eight hours ahead of UTC, so the day turns at 16:00 UTC: second 57599 still gives
    // 0, and 57600 gives 86400 / 86400 = 1.
    return (Now() + 8 * 3600) / day;
}

std::array<std::string, 10> Player::FirstLook(int gender) {
    if (gender == 1) return {"0", "AT22601", "0", "AT24001", "0", "0", "0", "0", "AT29001", "0"};
    return {"0", "AT22001", "0", "AT24002", "0", "0", "0", "0", "AT29501", "0"};
}

void Player::Refuse(const std::string& textId, const std::vector<std::string>& values) {
    boost::json::object numbered;
    // The keys are "1", "2" and so on, as the size is read before the new key goes in. Without
    // values an empty object is sent.
    for (const auto& value : values) numbered[std::to_string(numbered.size() + 1)] = value;
    std::string text = "<" + textId + ">";
    Send<CMsgUI>(client::ProtocolFunc::CMsgUIType::MSG_UI_POPUP, text, boost::json::array{numbered});
}

int Player::Has(const std::string& id) const {
    const auto owned = amounts.find(id);
    return owned == amounts.end() ? 0 : owned->second;
}

void Player::Give(const std::string& id, int amount) {
    const auto* row = Find(&item_data::IT_ID, id);
    // An id without a row in the item table is taken for a kind of pet, and NewPet throws if it is
    // none.
    const auto bag = row ? client::BagType(row->IT_BAG_TYPE) : client::BagType::RewardPet;
    if (bag == client::BagType::Suit) {
        clothes.insert(id);
        Send<CFashion>(int(bag), array{id});
    } else if (bag == client::BagType::Treasure) {
        // Has to be asked before the loop, which would make the kind look known.
        const bool isNew = std::ranges::count(treasures, id, &Treasure::kind) == 0;
        for (int i = 0; i < amount; ++i) Tell(treasures.emplace_back(NewTreasure(id)));
        if (isNew && foundKind) foundKind(*this, id);
    } else if (bag == client::BagType::RewardPet) {
        for (int i = 0; i < amount; ++i) Add(NewPet(id));
    } else {
        Add(id, amount);
    }
}

void Player::Reward(const std::map<std::string, int>& things) {
    array shown;
    for (const auto& [id, amount] : things) {
        Give(id, amount);
        // Gives one flat list such as "IT00002", 500, "IT00700", 3. Give has told the new totals
        // by then; this list holds what was added.
        shown.insert(shown.end(), {boost::json::value(id), amount});
    }
    if (!shown.empty()) Send<CReward>(shown);
}

void Player::Add(const std::string& id, int amount) {
    const int now = amounts[id] += amount;
    // An entry that runs out is removed, so Has gives 0 for it. Whether there is enough is checked
    // in Pay, not here.
    if (now <= 0) amounts.erase(id);
    TellCurrency(id);
    const auto* row = Find(&item_data::IT_ID, id);
    if (!row) throw std::invalid_argument("there is no item " + id);
    if (row->IT_BAG_TYPE == int(client::BagType::Item)) Send<CItemUpdate>(id, now);
    if (row->IT_BAG_TYPE == int(client::BagType::Material)) Send<CMaterialUpdate>(id, now);
}

void Player::TellCurrency(const std::string& id) {
    using enum client::CPropLongType;
    static const std::map<std::string, client::CPropLongType> currencies{
        {"IT00001", Mobi},      {"IT00002", Coin},        {"IT00003", HatchCoin}, {"IT00004", Exp},
        {"IT00009", ChallCoin}, {"IT00010", MeleeCoin},   {"IT00011", HeartCoin}, {"IT00018", MateCoin},
        {"IT00019", GuildCoin}, {"IT00020", PunchTicket}, {"IT00021", SeasonCoin}};
    const auto currency = currencies.find(id);
    if (currency != currencies.end()) Send<CPropLong>(currency->second, Has(id));
}

bool Player::Pay(const std::string& id, int amount) {
    if (Has(id) < amount) {
        const auto* row = Find(&item_data::IT_ID, id);
        Refuse("no_item001", "<" + (row ? row->IT_NAME : id) + ">");
        return false;
    }
    // A price of 0 is paid without a message, even by one who owns nothing.
    if (amount > 0) Add(id, -amount);
    return true;
}

void Player::GoTo(const std::string& areaId) {
    area = areaId;
    Send<CPropStr>(client::CPropStrType::Area, area);
}

Pet* Player::FindPet(const std::string& petGuid) {
    // The pointer leads into the vector, so it must not be kept: adding or removing pets can make
    // it invalid.
    const auto found = std::ranges::find(pets, petGuid, &Pet::guid);
    return found == pets.end() ? nullptr : &*found;
}

Treasure* Player::FindTreasure(const std::string& treasureGuid) {
    const auto found = std::ranges::find(treasures, treasureGuid, &Treasure::guid);
    return found == treasures.end() ? nullptr : &*found;
}

Pet Player::NewPet(const std::string& kind) {
    const auto* born = Find(&client::pet_base::pt_ID, kind);
    // The pet's row names its beast, whose row holds the six base values. Without both rows there
    // is no pet.
    const auto* beast = born ? Find(&client::beast_base::bt_ID, born->bt_ID) : nullptr;
    if (!beast) throw std::invalid_argument("there is no pet " + kind);
    // Pets and treasures share one counter, so player-1-pet-0 may be followed by player-1-gem-1,
    // and no number comes twice.
    Pet pet{.guid = fmt::format("{}-pet-{}", guid, lastThing++), .kind = kind, .birthday = Now()};
    // Six values from the beast, then fifteen from the pet. Tell sends them by position, so their
    // order must stay.
    pet.values = {beast->base_hp,
                  beast->base_patk,
                  beast->base_pdef,
                  beast->base_matk,
                  beast->base_mdef,
                  beast->base_spd,
                  born->base_crit,
                  born->base_dodge,
                  born->base_physical_DMGratio,
                  born->base_aqua_DMGratio,
                  born->base_fire_DMGratio,
                  born->base_wind_DMGratio,
                  born->base_physical_WEAKratio,
                  born->base_aqua_WEAKratio,
                  born->base_fire_WEAKratio,
                  born->base_wind_WEAKratio,
                  born->resist_paralysis,
                  born->resist_wince,
                  born->resist_blend,
                  born->resist_chaos,
                  born->resist_rage};
    pet.skills = engine::Split(born->default_skill, ',');
    return pet;
}

void Player::Add(const Pet& pet) {
    pets.push_back(pet);
    Tell(pet);
    // A known kind is left as it is, so its stars and intimacy are kept when another pet of that
    // kind comes.
    const auto [kind, isNew] = soulBeasts.try_emplace(pet.kind, SoulBeast{.birthday = Now()});
    if (!isNew) return;
    Tell(*kind);
    // Called last, when the pet and its soul beast are in place and have been told.
    if (foundKind) foundKind(*this, pet.kind);
}

Treasure Player::NewTreasure(const std::string& kind) {
    Treasure treasure{.guid = fmt::format("{}-gem-{}", guid, lastThing++), .kind = kind, .birthday = Now()};
    // Attributes that are no id in ability_nur are passed over, so a treasure begins with two
    // abilities, one or none.
    if (const auto* row = Find(&item_data::IT_ID, kind))
        for (const auto& ability : {row->IT_ATTR01, row->IT_ATTR02})
            if (Find(&client::ability_nur::na_id, ability)) treasure.abilities.push_back({ability});
    return treasure;
}

void Player::Tell(const Pet& pet) {
    const array details{engine::ToJson(pet.values), engine::ToJson(pet.skills), pet.level,     pet.nickname,
                        pet.intimacy.level,         pet.intimacy.exp,           pet.generation};
    Send<CPetAdd>(pet.guid, pet.kind, pet.status, pet.medal, pet.mark, pet.abilityLevel, pet.birthday, details);
}

void Player::Tell(const std::pair<const std::string, SoulBeast>& beast) {
    const auto& [kind, state] = beast;
    Send<CSoulBeastAdd>(kind, state.stars, state.intimacy.level, state.intimacy.exp, state.birthday);
}

void Player::Tell(const Treasure& treasure) {
    array row{treasure.guid, treasure.kind, treasure.birthday, treasure.mark, int(treasure.isWorn)};
    for (const auto& ability : treasure.abilities) row.insert(row.end(), {ability.id, ability.level});
    Send<CGemAdd>(row);
}

void Player::After(double seconds, std::function<void(Player&)> action) {
    // The weak pointer does not keep a forgotten player alive, and his action is then dropped. It
    // needs a player held by a shared_ptr, as PlayerOf makes him.
    game.After(seconds, [self = weak_from_this(), action = std::move(action)] {
        if (const auto player = self.lock()) action(*player);
    });
}

}  // namespace standin
