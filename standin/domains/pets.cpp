/*
 * Handles what players do with their pets: feeding, opening tickets, letting go, marking, naming
 * and changing the ability level; new players may get their first pets here. AddPets registers the
 * handlers by request type, or by item id for food and tickets. A handler finds the pet or the
 * table row, tests the request, changes the player's state and sends the new values to the client.
 * The tests come before the payment, so a request that fails them costs nothing.
 */
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_base.h"
#include "data/tables/rows/pet_intimacy.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "meta/inventory/item.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/activities.h"
#include "standin/domains/bag.h"
#include "standin/domains/farm.h"
#include "standin/domains/quests.h"
#include "standin/domains/story.h"
#include "standin/game.h"
#include "standin/tables.h"

// The creatures that a player owns.
namespace standin {

using boost::json::array;
using namespace DataPacket;

namespace {

void TellIntimacy(Player& player, const Pet& pet) {
    player.Send<CObjPropShort>(pet.guid, int(client::CObjPropShortType::PetIntimacyLv), pet.intimacy.level);
    player.Send<CObjPropLong>(pet.guid, int(client::CObjPropLongType::PetIntimacyExp), pet.intimacy.exp);
}

// Raising and resetting both end here, so that the stored level and the client's stay the same;
// the caller has to check the range and take the payment.
void SetAbilityLevel(Player& player, Pet& pet, int level) {
    pet.abilityLevel = level;
    player.Send<CObjPropByte>(pet.guid, int(client::CObjPropByteType::PetAbilityLv), level);
}

void Feed(Player& player, const SUse& request) {
    auto* pet = player.FindPet(DataOf(request).Get<std::string>(0));
    // The tests run from left to right, and intimacy.Feed must stay the last: it is reached with a
    // pet found and enough food in the bag, and where it returns false nothing is taken.
    if (!pet || player.Has(request.guid) < request.amount || !pet->intimacy.Feed(request.guid, request.amount)) return;
    player.Add(request.guid, -request.amount);
    TellIntimacy(player, *pet);
    CountQuests(player, Deed::Feed);
    Count(player, 15);
}

/// Brings a new pet with the skills that the player has chosen.
void OpenTicket(Player& player, const SUse& request) {
    const auto& ticket = *Find(&client::item_data::IT_ID, request.guid);
    const auto skills = DataOf(request).All<std::string>();
    // An IT_ATTR02 that is no number compares unequal to whatever count, so such a ticket does not
    // open. The room is checked before Pay, or a ticket could be spent with no place for the pet.
    if (int(skills.size()) != engine::ToNumber<int>(ticket.IT_ATTR02) || !CheckRoom(player, ticket.IT_ATTR01)) return;
    if (!player.Pay(request.guid, 1)) return;
    Pet pet = player.NewPet(ticket.IT_ATTR01);
    pet.skills = skills;
    player.Add(pet);
    player.Send<CReward>(array{pet.kind, 1});
}

/// Lets pets go for what their kinds leave behind; on the farm somebody is missing then. Those that he has marked or
/// that pair stay.
void Release(Player& player, const SPetDestroy& request) {
    std::vector<std::string> gone;
    std::map<std::string, int> left;
    for (const auto& guid : engine::Split(request.guid, ',')) {
        const auto* pet = player.FindPet(guid);
        const auto* kind = pet ? Find(&client::pet_base::pt_ID, pet->kind) : nullptr;
        if (!kind || pet->mark != 0 || (pet->status & client::Pet::Mating)) continue;
        const engine::SplitReader parts(kind->resolve, ',');
        // The list holds pairs of item and amount: "a,2,b,3" adds 2 to a and 3 to b, on top of
        // what earlier pets left. A last part without a partner is passed over.
        for (size_t i = 0; i + 1 < parts.Size(); i += 2) left[parts.Text(i)] += parts.Number(i + 1);
        AddBonus(player, Given::Creature, kind->pt_rank, left);
        // After this, pet may point to another creature or to none, hence the comparison with guid
        // instead of pet->guid, and no use of pet below.
        std::erase_if(player.pets, [&](const Pet& one) { return one.guid == guid; });
        gone.push_back(guid);
    }
    if (gone.empty()) return player.Refuse("pet_bye04");
    player.Send<CPetDel>(fmt::format("{}", fmt::join(gone, ",")));
    LeaveFarm(player, gone);
    player.Reward(left);
    // The quests count the pets, the other counter the request: three pets let go at once give 3
    // here and a single Count.
    CountQuests(player, Deed::Release, {}, int(gone.size()));
    Count(player, 16);
}

}  // namespace

void AddPets(Game& game) {
    game.AtBirth([](Player& player) {
        const std::map<Player::Start, int> counts{{Player::Start::Settled, 6}, {Player::Start::Rich, 2000}};
        const auto count = counts.find(player.start);
        const auto& kinds = Table<client::pet_base>();
        for (int i = 0; count != counts.end() && i < count->second; ++i) {
            // The first six kinds come in turn, so the table needs at least six rows. For i = 7 it
            // is the second kind, at level 7, ability level 3, intimacy level 7 and generation 2.
            Pet& pet = player.pets.emplace_back(player.NewPet(kinds[size_t(i) % 6].pt_ID));
            pet.birthday -= i;
            pet.level = i % 15;
            pet.abilityLevel = i % 5 + 1;
            pet.intimacy.level = i % 10;
            pet.generation = i % 3 + 1;
            if (player.start == Player::Start::Rich)  // who has trained them well
                for (auto& value : std::span(pet.values).first(6)) value *= 3;
        }
    });
    game.AtLogin([](Player& player) {
        for (const Pet& pet : player.pets) player.Tell(pet);
    });

    game.On<SPetTag>([](Player& player, const SPetTag& request) {
        auto* pet = player.FindPet(request.petGuid);
        if (!pet || request.tagIdx > 10) return;
        pet->mark = request.tagIdx;
        player.Send<CPetTag>(pet->guid, pet->mark);
    });
    game.On<SPetNickname>([](Player& player, const SPetNickname& request) {
        auto* pet = player.FindPet(request.petGuid);
        const auto* intimacy = pet ? Find(&client::pet_intimacy::level, pet->intimacy.level) : nullptr;
        if (!intimacy || !intimacy->named) return;
        pet->nickname = request.nickname;
        player.Send<CObjPropStr>(pet->guid, int(client::CObjPropStrType::PetNick), pet->nickname);
    });

    for (const auto& item : Table<client::item_data>())
        if (item.IT_CATEGORY == client::ItemCategory::PetFeed)
            game.On<SUse>(item.IT_ID, Feed);
        else if (item.IT_USE_TYPE == int(client::ItemUseType::PetTicket))
            game.On<SUse>(item.IT_ID, OpenTicket);
    game.On<SPetDestroy>(Release);
    game.On<SPetAbilityLv>([](Player& player, const SPetAbilityLv& request) {
        constexpr int highest = 5;
        auto* pet = player.FindPet(request.petGuid);
        const auto* kind = pet ? Find(&client::pet_base::pt_ID, pet->kind) : nullptr;
        // Levels below 5 can rise; testing this before Pay keeps a pet at the top from costing
        // items.
        if (!kind || pet->abilityLevel >= highest) return;
        if (player.Pay(kind->pet_character_lv_item, kind->pet_character_lv_item_count))
            SetAbilityLevel(player, *pet, pet->abilityLevel + 1);
    });
    game.On<SPetAbilityReset>([](Player& player, const SPetAbilityReset& request) {
        auto* pet = player.FindPet(request.petGuid);
        if (pet && pet->abilityLevel > 1 && player.Pay("IT50002", 1)) SetAbilityLevel(player, *pet, 1);
    });
}

}  // namespace standin
