#pragma once

#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "render/character.h"

namespace client {

using namespace engine;

class FollowPet;
class FollowTarget;
class SpineMD;

/// A player in a scene: the one who plays here, or another. CharacterCtrl makes him as the server shows him, his
/// FollowTarget walks him, and a model below him shows how he looks.
class CharacterBase : public Component {
    DESCRIBE(CharacterBase, Component,
             FIELDS(followTarget, cameraTarget, followPetPrefab, OPTIONAL(walkSmoke), OPTIONAL(dirArrow), npcTalkRadius,
                    collectionRadius))

 public:
    // ---- who he is

    /// As the server tells of him; never null.
    std::shared_ptr<Character> record = std::make_shared<Character>();
    const std::string& Guid() const { return record->guid; }
    bool isMe = false;
    bool isSingle = false;  ///< plays where there is no server
    bool isPet = false;     ///< has turned into one

    /// Shows him dressed and at his place, with his name over him. Without a model he does not get ready.
    Task<> SetChar(std::shared_ptr<Character> newRecord);
    bool IsReady() const { return isReady; }
    /// What he wears has changed.
    void RefreshLook();
    /// Shows him as a creature; as he was when there is none at that address.
    Task<> TurnInto(std::string creature);
    Ref<SpineMD> spineMD;  ///< what shows of him; null without a model
    /// Creatures, by their addresses, that walk behind him in a row; in the place of those before.
    Task<> TakeAlong(std::vector<std::string> creatures);

    // ---- where he is

    Ref<FollowTarget> followTarget;
    Ref<Transform> cameraTarget;  ///< where the camera looks
    /// Walks there, or is there at once.
    void MoveTo(glm::vec3 pos, bool safeMove);
    /// Is there at once. The player walks nowhere by himself any more.
    void ResetFollowTargetPos(glm::vec3 pos);

    void SetFacing(Facing facing);
    /// Shows whether he walks. Above 0 he does.
    void SetSpeed(float speed);

    // ---- what he does

    /// Movements by their numbers, "17" or "10,13,17", one after the other. Newer ones end them.
    void PlayAni(const std::string& commands);
    /// One by the name that his state machine has for it.
    void PlayAniName(const std::string& name);

    // ---- whom the player stands near

    float npcTalkRadius = 4, collectionRadius = 2;
    /// Finds whom he can talk to or use, for the button of the plaza's screen: the one he has walked to, until he moves
    /// on, or else the nearest. With `safe` there is nobody while he walks by himself.
    void FindNearNpcButton(glm::vec3 pos, bool safe);
    /// Whether he has come near the one to whom he walks by himself.
    bool AIWalkInNpcRangeStopMoving(glm::vec3 pos) const;

 protected:
    struct Visit {
        std::string npcID;
        glm::vec3 place{0, 0, 0};  ///< where he has stopped
    };
    std::optional<Visit> visit;  // the last one he has walked to

 private:
    void LogPendingGotoNavigationState(const char* reason, glm::vec3 pos) const;

    void Enabled() override;
    void Destroyed() override;

    Task<bool> LoadModel(Generation::Run run);
    void Show(Ref<SceneObject> newModel);
    void LeaveCompany();
    Task<> PlayContinuousAnimator(std::vector<std::string> commands);
    void PlayWalk(bool isWalking);
    void TurnArrow();

    Ref<SceneObject> model;
    bool isReady = false;
    std::vector<std::string> company;
    Ref<FollowPet> followPetPrefab;
    std::vector<Ref<FollowPet>> followers;
    Generation sets{this}, companies{this}, sequences{this};
    bool hasMovementEnded = true;

    Ref<SceneObject> walkSmoke;  // at his feet while he walks
    Ref<Transform> dirArrow;     // on the ground, only for the player himself
};

}  // namespace client
