#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <string>

namespace client {

class SceneActor;

/// Where residents are.
namespace NpcPositionTool {

/// In the scene, else as the table has it; nothing, with a line in the log, for one who is nowhere.
std::optional<glm::vec3> TryGetNpcWorldPos(const std::string& npcID);
/// Where one who comes from there first is near enough to talk to him.
std::optional<glm::vec3> TryGetNpcApproachPos(const std::string& npcID, glm::vec3 from, float npcTalkRadius);

}  // namespace NpcPositionTool

/// How the player and somebody look at each other.
namespace SceneCharacterFacingTool {

/// False, with a line in the log, while the player is not there.
bool TryFaceToFace(SceneActor& target);
/// Who stands at the same place counts as right of it. Nothing, with a line in the log, while the player is not there.
std::optional<bool> TryGetIsPlayerOnRightOfTarget(glm::vec3 target);

}  // namespace SceneCharacterFacingTool

}  // namespace client
