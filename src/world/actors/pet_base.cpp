#include "world/actors/pet_base.h"

#include "engine/scene/register.h"
#include "game/pets/beast_data.h"
#include "render/spine_md.h"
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

bool PetBase::IsOwn() const {
    const auto* me = CharacterCtrl::GetMePlayer();
    return me && masterID == me->record->name;
}

void PetBase::ShowAura(int effect) {
    const PetData kind(petID);
    if (spineMD) spineMD->SetServerPetMedalFx(&kind, effect, PetMedalFxDisplaySpace::World).Forget();
}

}  // namespace client
