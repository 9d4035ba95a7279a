/*
 * Registers TreasureGrid and holds no other code; its overrides sit in the header.
 */
#include "game/pets/widgets/treasure_grid.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(TreasureGrid)

}  // namespace client
