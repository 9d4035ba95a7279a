/*
 * Moves a pet back and forth between two points and turns it the way it walks.
 */
#include "world/triggers/mining_room.h"

#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "render/spine_md.h"

namespace client {

REGISTER(MiningRoom)

void MiningRoom::Update() {
    morph += speed * Clock::Delta();
    if (morph > 2) morph = 0;
    // Folds 0 to 2 into there and back: 0.5 gives 0.5, 1 gives 1, 1.5 gives 0.5 again.
    const float part = 1 - glm::abs(morph - 1);
    const float before = pet->LocalPosition().x;
    pet->SetLocalPosition(glm::mix(startPos->LocalPosition(), endPos->LocalPosition(), part));
    spineMD->SetFacing(pet->LocalPosition().x > before ? Facing::Right : Facing::Left);
}

}  // namespace client
