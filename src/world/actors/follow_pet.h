#pragma once

#include "engine/scene/component.h"

namespace client {

using namespace engine;

class SpineMD;

/// A creature that trots behind somebody: a player, or the creature before it.
class FollowPet : public Component {
    DESCRIBE(FollowPet, Component)

 public:
    /// It comes as near as `maxDistance`. Speed is in units a second.
    void Init(Ref<Transform> newTarget, float speed, float distance);

 private:
    void LateUpdate() override;

    Ref<Transform> target;
    Ref<SpineMD> spineMD;
    float followSpeed = 5, maxDistance = 1;
};

}  // namespace client
