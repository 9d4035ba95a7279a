#include "game/pets/screens/pet_up_result.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(PetUpResult)

}  // namespace client
