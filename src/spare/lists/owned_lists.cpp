/*
 * Registers the lists of owned pets and treasures with the engine.
 */
#include "spare/lists/owned_lists.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(PetScroll)
REGISTER(TreasureScroll)

}  // namespace client
