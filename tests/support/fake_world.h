/*
 * Answers in place of the world's NPCs, touch and characters, from public fields that a test sets
 * beforehand. Two fields go the other way: faced and walk record what the code under test asked
 * for. The scene root gets the two parent objects of this class, so places added here are found
 * below it.
 */
#pragma once

#include <set>

#include "engine/scene/transform.h"
#include "router/neighbours.h"
#include "tests/support/fields.h"
#include "world/maps/neighbours.h"
#include "world/maps/scene_change_tag_manager.h"
#include "world/maps/scene_root_ctrl.h"

namespace client {

/// A scene with its places, the people in it and the player's character, which stands where the test says.
class FakeWorld : public INpcCtrl, public ITouchCtrl, public ICharacterCtrl {
 public:
    FakeWorld() {
        auto& top = SceneObject::Make("[Root]");
        auto& root = top.Add<SceneRootCtrl>();
        // The fields are set by name, so these texts have to change together with SceneRootCtrl.
        SetField(root, "sceneEventRoot", Ref<SceneObject>(&places));
        SetField(root, "sceneObjRoot", Ref<SceneObject>(&objects));
        top.SetActive(false);  // it has no music, and leads nobody into the game
    }
    void AddPlace(const std::string& name, const std::string& npcId, glm::vec3 position = {0, 0, 0}) {
        auto& tag = SceneObject::Make(name, &places).Add<SceneEventTag>();
        tag.tagName = name;
        tag.npcID = npcId;
        tag.GetTransform().SetPosition(position);
    }

    // Without a value there is no active player, and no position either.
    std::optional<glm::vec3> me = glm::vec3(0);
    int64_t meId = 1;
    std::set<std::string> npcs;
    // Holds for every NPC alike, whatever id is asked about.
    bool isNear = false;
    std::string faced;
    bool hasWay = true;
    std::optional<glm::vec3> walk;

 private:
    bool HasNpc(const std::string& npcId) const override { return npcs.contains(npcId); }
    bool IsInTalkRange(const std::string&) const override { return isNear; }
    // A fixed point for any NPC in npcs, so a test can expect a walk to (1, 0, 1).
    std::optional<glm::vec3> GetApproachPos(const std::string& npcId) const override {
        return HasNpc(npcId) ? std::optional(glm::vec3(1, 0, 1)) : std::nullopt;
    }
    void FaceToFace(const std::string& npcId) override { faced = npcId; }
    bool NavigationMove(const glm::vec3& target) override {
        const bool isSeen = objects.IsSwitchedOn();  // the ground is one of them
        // A refused move leaves walk as it was, so an earlier target may still stand there.
        if (hasWay && isSeen) walk = target;
        return hasWay && isSeen;
    }

    void RemoveAll() override {}
    void RemoveOthers() override {}
    void RemoveOrphanedPlates() override {}
    int64_t GetMePlayerId() const override { return meId; }
    bool IsMePlayerActive() const override { return me.has_value(); }
    std::optional<glm::vec3> GetMePlayerPos() const override { return me; }
    void FindNearNpcButton() override {}
    std::string GetAreaHightBug() const override { return {}; }
    const Character* FindLook(const std::string&) const override { return nullptr; }
    std::optional<float> GetMapHeight(float, float) const override { return 2; }

    // Made before the constructor's body runs, which already hands out their addresses.
    SceneObject &places = SceneObject::Make("places"), &objects = SceneObject::Make("objects");
};

}  // namespace client
