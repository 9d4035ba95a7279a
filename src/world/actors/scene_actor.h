#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <string>

#include "engine/scene/component.h"
#include "render/character.h"

namespace client {

using namespace engine;

class SpineMD;
enum class InfoType;

/// Someone or something that the player can meet in a scene: a resident, a creature, or a thing that lies there. It
/// does nothing until it is told where it stands, so the same models serve elsewhere too.
class SceneActor : public Component {
    DESCRIBE(SceneActor, Component, FIELDS(npcID, npcType, moveSpeed))

 public:
    /// What the server shows somebody as.
    enum ShownAs { Resident = 1, Thing = 2, Creature = 3, OfTheStory = 4 };

    // ---- who he is

    std::string guid;               ///< the server's key to him; for who is part of the scene, his npcID
    std::string oid;                ///< by which he is addressed; empty for who is part of the scene
    std::string npcID = "NC00001";  ///< his row in npc_data
    int npcType = Resident;
    Ref<SpineMD> spineMD;  ///< what shows of him; null for things

    // ---- where he is

    glm::vec3 Position() const;
    /// Walks there, or is there at once; on the ground either way.
    void SetPos(glm::vec3 pos, bool safeMove);
    /// Things stay as they lie.
    void SetFacing(Facing facing);
    /// A copy of this lies under him from now on.
    void CastShadow(const Ref<SceneObject>& pattern);

 protected:
    void Created() override;
    void Update() override;
    void Destroyed() override;
    /// Over him, until he leaves. Nothing for one without a name.
    void ShowName(InfoType type, const std::string& name);

 private:
    std::optional<glm::vec3> goal;
    Facing looksTo = Facing::Right;
    float moveSpeed = 3;
    Ref<Transform> shadow;
};

}  // namespace client
