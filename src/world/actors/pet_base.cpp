/*
 * Gives a creature its plate, mark and aura when it starts, and tells the server when the player
 * walks into one that lives here. An empty petID sets those apart from creatures with a master,
 * and they get no aura at the start.
 */
#include "world/actors/pet_base.h"

#include "app/const.h"
#include "core/common_services.h"
#include "engine/base/log.h"
#include "engine/physics/collider.h"
#include "engine/scene/register.h"
#include "game/pets/beast_data.h"
#include "net/mud_server_mgr.h"
#include "render/spine_md.h"
#include "ui/framework/neighbours.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/character_info.h"
#include "world/actors/rainbow_cup_mark.h"

namespace client {

REGISTER(PetBase)

void PetBase::Started() {
    ShowName(InfoType::pet, name);
    RainbowCupMark::AddTo(*this);
    if (petID.empty() || !spineMD) return;
    const PetData kind(petID);
    if (IsOwn())
        spineMD->SetOwnedPetMedalFx(&kind, PetMedalFxDisplaySpace::World).Forget();
    else
        ShowAura(medal);
}

/// Where that is how creatures are met, one that lives here answers as if it had been tapped.
void PetBase::OnTriggerEnter(Collider& other) {
    const auto& world = Const::Get();
    const bool livesHere = petID.empty() && IsValid(oid);
    // Every condition is tested before isMet is set, so a touch during a fight does not use up the
    // one answer. isMet is never set back.
    if (world.monsterHitMode == 0 || IFight::IsOn() || !livesHere || isMet || other.Object().Tag() != "Player") return;
    isMet = true;
    Log::Info("[本機玩家碰撞到明雷怪] 單點 server 動態 pet {}", oid);
    CommonServices::ServerManager().SLook.SendData(oid);
}

bool PetBase::IsOwn() const {
    const auto* me = CharacterCtrl::GetMePlayer();
    // The master is compared by name, so masterID must hold the name exactly as the player's
    // record has it.
    return me && masterID == me->record->name;
}

void PetBase::ShowAura(int effect) {
    const PetData kind(petID);
    if (spineMD) spineMD->SetServerPetMedalFx(&kind, effect, PetMedalFxDisplaySpace::World).Forget();
}

}  // namespace client
