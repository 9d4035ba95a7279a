#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

class CharacterBase;

enum class MoveType {
    toward = 0,  ///< straight on
    ai = 1,      ///< by the shortest way around whatever stands there
};

/// Walks a player's character to its target, a place in the scene. Nothing else moves a character: taps, keys and the
/// server only move the target. Where the player's own character goes, the server hears.
class FollowTarget : public Component {
    DESCRIBE(FollowTarget, Component, FIELDS(speed))

 public:
    /// There for as long as the character is.
    Ref<Transform> target;
    MoveType moveType = MoveType::toward;
    /// What marks the target on the ground while the player walks there by himself.
    Ref<SceneObject> targetVfx;

    /// There at once, target and all. The server is not told.
    void ResetPos(glm::vec3 pos);
    /// From now on it goes around what stands there, as the player's own character does.
    void UseAgent();
    /// Ends the way that the player walks by himself, if its target is marked.
    void RemoveWalkableVFX();

 private:
    void Created() override;
    void LateUpdate() override;
    void Destroyed() override;

    void MoveByAgent();
    void MoveStraight();
    void SendPlayerPos();

    float speed = 5;  // in units a second, straight on

    Ref<CharacterBase> character;
    glm::ivec3 told{0, 0, 0};  // where the server knows it to be
};

}  // namespace client
