#pragma once

#include "world/actors/character_base.h"

namespace client {

/// A player who walks. It follows his FollowTarget, which must have found the way by then.
class Player01 : public CharacterBase {
    DESCRIBE(Player01, CharacterBase)

 public:
    static constexpr int lateOrder = 1;

 private:
    void LateUpdate() override;
    void Walk(glm::vec3 way, bool isWalking);
    void WalkByAgent();
    void Arrive();

    glm::vec3 lastPlace{0, 0, 0};
};

}  // namespace client
