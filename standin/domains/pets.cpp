#include "data/tables/rows/pet_base.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/game.h"
#include "standin/tables.h"

// The creatures that a player owns.
namespace standin {

using namespace DataPacket;

void AddPets(Game& game) {
    game.AtBirth([](Player& player) {
        const std::map<Player::Start, int> counts{
            {Player::Start::Newcomer, 4}, {Player::Start::Settled, 6}, {Player::Start::Rich, 2000}};
        const auto count = counts.find(player.start);
        const auto& kinds = Table<client::pet_base>();
        for (int i = 0; count != counts.end() && i < count->second; ++i) {
            Pet& pet = player.pets.emplace_back(player.NewPet(kinds[size_t(i) % 6].pt_ID));
            if (!player.IsSettled()) continue;
            pet.birthday -= i;
            pet.level = i % 15;
            pet.abilityLevel = i % 5 + 1;
            pet.intimacy = i % 10;
            pet.generation = i % 3 + 1;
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
}

}  // namespace standin
