#pragma once

#include "engine/scene/scenes.h"

namespace client {

/// The objects below which a scene's content stands, from the back to the front. Null where the scene has none.
struct GameNode {
    static engine::SceneObject* Root() { return engine::Scenes::Find("[Root]"); }
    static engine::SceneObject* Front() { return engine::Scenes::Find("[Front]"); }
    static engine::SceneObject* Front2() { return engine::Scenes::Find("[Front2]"); }
    static engine::SceneObject* Front3() { return engine::Scenes::Find("[Front3]"); }
    static engine::SceneObject* Mask() { return engine::Scenes::Find("[Mask]"); }
};

}  // namespace client
