#pragma once

#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"

namespace client {

/// Moves a tool to a place on the screen that outlives all scenes.
inline void StayOverScenes(engine::SceneObject& tool) {
    auto& place = engine::SceneObject::MakeAsleep("Tools", nullptr, true);
    place.Add<engine::Canvas>();
    place.SetActive(true);
    engine::Scenes::KeepOverLoads(place);
    tool.SetParent(&place, false);
}

}  // namespace client
