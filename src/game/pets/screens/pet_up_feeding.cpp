#include "game/pets/screens/pet_up_feeding.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(PetUpFeeding)

Task<> PetUpFeeding::ShowFoods() {
    co_return;
}

}  // namespace client
