#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace client {

using namespace engine;

/// A copy of what a scene holds ready, at a place in the world. It goes after so many seconds, if any are given.
inline SceneObject& Spawn(const SceneObject& pattern, SceneObject* parent, glm::vec3 place, double seconds = 0) {
    auto& made = pattern.Copy(parent);
    made.GetTransform().SetPosition(place);
    made.SetActive(true);
    if (seconds > 0) made.DestroyAfter(seconds);
    return made;
}

}  // namespace client
