#include "world/actors/pet_base.h"

#include "engine/scene/register.h"
#include "world/actors/character_info.h"

namespace client {

REGISTER(PetBase)

void PetBase::Started() {
    ShowName(InfoType::pet, name);
}

}  // namespace client
