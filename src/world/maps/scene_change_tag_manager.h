#pragma once

#include <functional>
#include <string>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// A place in a scene where the player can appear, and who stands there.
class SceneEventTag : public Component {
    DESCRIBE(SceneEventTag, Component, FIELDS(scene, tagName, npcID))

 public:
    std::string scene, tagName, npcID;
};

/// Brings the player to such a place, or to someone: on his own feet, or at once, when the server moves him.
struct SceneChangeTagManager {
    /// The place of that name in the open scene, or null.
    static const SceneEventTag* GetSceneTag(const std::string& name);
    static const SceneEventTag* GetSceneTagFraomNpcId(const std::string& npcId);

    /// He walks there by himself, as near as he has to be to talk to who stands there. False when he cannot.
    static bool WalkTo(const SceneEventTag& place);

    /// To a place by its name, or to someone by his id. The action runs once the server is asked.
    static void ChangeSceneTagePos(const std::string& tagName, const std::function<void()>& asked = {});
    /// The same behind the curtain, which lifts when the player has arrived.
    static void ChangeSceneTagePosWithTransition(const std::string& tagName);
};

}  // namespace client
