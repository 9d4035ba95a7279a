#include "world/actors/pet_ctrl.h"

#include "core/common_services.h"
#include "engine/asset/assets.h"
#include "engine/scene/register.h"
#include "game/pets/beast_data.h"
#include "net/mud_client_mgr.h"
#include "ui/framework/neighbours.h"
#include "world/actors/ground_plane.h"

namespace client {

REGISTER(PetCtrl)

void PetCtrl::Started() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&PetCtrl::CCharShowPet>(packets.CCharShowPet);
    subscriptions.Listen<&PetCtrl::CCharMove>(packets.CCharMove);
    subscriptions.Listen<&PetCtrl::CCharQuit>(packets.CCharQuit);
    subscriptions.Listen<&PetCtrl::RemoveAllPet>(NotifyKey::SYNC_RECONNECT);
}

// ---- coming and leaving

void PetCtrl::CCharShowPet(const DataPacket::CCharShowPet& packet) {
    const glm::vec3 pos(packet.x, packet.y, packet.z);
    if (auto* known = pets.Find(packet.guid)) return known->SetPos(pos, false);
    if (pets.Knows(packet.guid) || IFight::IsOn()) return;
    const auto facing = packet.dir == 0 ? Facing::Left : Facing::Right;
    AddPet({packet.guid, packet.oid, packet.petId, packet.name, packet.masterId, pos, facing, packet.medal}).Forget();
}

Task<> PetCtrl::AddPet(Show show) {
    const auto arrival = pets.Expect(show.guid);
    const auto made = co_await Assets::Instantiate(PetData(show.petId).ModelKey(), &Object(), this);
    if (!made) co_return;
    auto* pet = made->Get<PetBase>();
    if (!arrival || !pet) co_return void(Assets::ReleaseInstance(made));
    pets.Add(show.guid, *pet);
    pet->guid = show.guid;
    pet->oid = show.oid;
    pet->npcID.clear();  // it is no resident
    pet->petID = show.petId;
    pet->name = show.name;
    pet->masterID = show.masterId;
    pet->medal = show.medal;
    pet->SetPos(show.pos, true);
    pet->SetFacing(show.facing);
    pet->CastShadow(shadow);
}

void PetCtrl::CCharMove(const DataPacket::CCharMove& packet) {
    if (auto* pet = pets.Find(packet.guid)) pet->SetPos({packet.x, packet.y, packet.z}, false);
}

void PetCtrl::CCharQuit(const DataPacket::CCharQuit& packet) {
    pets.Remove(packet.guid);
}

// ---- finding them

PetBase* PetCtrl::HitPet(glm::vec3 pos, float range) const {
    const auto near = NearestFirst(pets.All(), pos, range);
    return near.empty() ? nullptr : near.front();
}

void PetCtrl::SetMedalFX(int effect) {
    for (auto* pet : pets.All())
        if (pet->IsOwn()) return pet->ShowAura(effect);
}

}  // namespace client
