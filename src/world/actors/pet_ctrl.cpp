/*
 * Keeps two records of the walking pets: known holds what the server has announced, pets the
 * figures that stand in the scene. Packets change known first, and ShowMost then brings pets into
 * line with the number the player wants to see. New figures come through AddPet, which waits for a
 * model, so other packets can arrive before it ends.
 */
#include "world/actors/pet_ctrl.h"

#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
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
    subscriptions.Listen<&PetCtrl::ShowMost>(PlayerSetting::Display::PetViewCountChanged());
}

// ---- coming and leaving

void PetCtrl::CCharShowPet(const DataPacket::CCharShowPet& packet) {
    const glm::vec3 pos(packet.x, packet.y, packet.z);
    const auto facing = packet.dir == 0 ? Facing::Left : Facing::Right;
    known.Set(packet.guid,
              Show{packet.guid, packet.oid, packet.petId, packet.name, packet.masterId, pos, facing, packet.medal});
    if (auto* pet = pets.Find(packet.guid)) return pet->SetPos(pos, false);
    ShowMost();
}

// Own pets draw on the allowance first. With a limit of 3, one own pet and four others, left reads
// 3, 2, 1 for the own pet and two others; the last two meet 0 and -1 and are removed. In a fight
// known still fills, but no figure comes or goes here.
void PetCtrl::ShowMost() {
    if (IFight::IsOn()) return;
    int left = PlayerSetting::Display::PetViewCount();
    for (const bool isOwn : {true, false})
        for (const auto& [guid, pet] : known) {
            if ((pet.masterId == Player().Name()) != isOwn) continue;
            if (left-- <= 0)
                pets.Remove(guid);
            else if (!pets.Knows(guid))
                AddPet(pet).Forget();
        }
}

// Takes show by value, because the entry in known may change or go during the wait.
Task<> PetCtrl::AddPet(Show show) {
    const auto arrival = pets.Expect(show.guid);
    const auto made = co_await Assets::Instantiate(PetData(show.petId).ModelKey(), &Object(), this);
    if (!made) co_return;
    auto* pet = made->Get<PetBase>();
    // The model is handed back if the arrival no longer holds after the wait, or if it carries no
    // PetBase.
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
    const glm::vec3 pos(packet.x, packet.y, packet.z);
    if (auto* shown = known.Find(packet.guid)) shown->pos = pos;
    if (auto* pet = pets.Find(packet.guid)) pet->SetPos(pos, false);
}

void PetCtrl::CCharQuit(const DataPacket::CCharQuit& packet) {
    // This must come before ShowMost, which would otherwise load the pet again; that call then
    // fills the freed place.
    known.Remove(packet.guid);
    pets.Remove(packet.guid);
    ShowMost();
}

void PetCtrl::RemoveAllPet() {
    // If known stayed filled, the next ShowMost would load these pets again.
    known.Clear();
    pets.RemoveAll();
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
