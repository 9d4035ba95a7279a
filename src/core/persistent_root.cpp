/*
 * Registers both components; on creation, DontDestory hands its object to Scenes::KeepOverLoads.
 */
#include "core/persistent_root.h"

#include "engine/scene/register.h"
#include "engine/scene/scenes.h"

namespace client {

REGISTER(MyPersistentRoot)
REGISTER(DontDestory)

void DontDestory::Created() {
    engine::Scenes::KeepOverLoads(Object());
}

}  // namespace client
