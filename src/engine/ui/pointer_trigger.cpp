/*
 * Registers PointerTrigger, whose handlers all stand in its header.
 */
#include "engine/ui/pointer_trigger.h"

#include "engine/scene/register.h"

namespace engine {

REGISTER(PointerTrigger)

}  // namespace engine
