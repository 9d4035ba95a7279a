/*
 * Decides presence for Neighbour::Current, where null stands for an object that is no component.
 */
#include "core/neighbour.h"

#include "engine/scene/scenes.h"

namespace client {

bool IsThere(const engine::Component* component) {
    return !component || (!component->IsDestroyed() && !component->Object().IsBelow(engine::Scenes::Shelf()));
}

}  // namespace client
