/*
 * Registers the two scroll components under their class names.
 */
#include "ui/widgets/icons/owned_lists.h"

#include "engine/scene/register.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER(PetScroll)
REGISTER(TreasureScroll)

}  // namespace client
