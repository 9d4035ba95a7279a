/*
 * Registers both components, and keeps the object of a DontDestory over scene loads from its
 * creation on.
 */
#include "app/flow/persistent_root.h"

#include "engine/scene/register.h"
#include "engine/scene/scenes.h"

namespace client {

REGISTER(MyPersistentRoot)
REGISTER(DontDestory)

void DontDestory::Created() {
    Scenes::KeepOverLoads(Object());
}

}  // namespace client
