#include "world/actors/pet_base.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(PetBase)

}  // namespace client
