/*
 * Moves a character in each LateUpdate towards a separate target object, either straight or with a
 * NavAgent. Callers steer it by moving that target, or use ResetPos to put both in one place. For
 * the player's own character, unless it is single, the new position then goes to the server.
 * Reaching the target with the agent also ends the automatic walk in the shared Const.
 */
#include "world/actors/follow_target.h"

#include <glm/geometric.hpp>

#include "app/const.h"
#include "app/move_hold.h"
#include "core/common_services.h"
#include "core/ground.h"
#include "engine/base/clock.h"
#include "engine/nav/nav_agent.h"
#include "engine/scene/register.h"
#include "net/mud_server_mgr.h"
#include "world/actors/character_base.h"
#include "world/actors/ground_plane.h"

namespace client {

REGISTER(FollowTarget)

void FollowTarget::Created() {
    character = Get<CharacterBase>();
    // A sibling and not a child, or it would move along with the character. Destroyed must
    // therefore remove it separately.
    target = &SceneObject::Make("[follow]", Object().Parent()).GetTransform();
    ResetPos(GetTransform().Position());
}

void FollowTarget::Destroyed() {
    if (target) target->Object().Destroy();
    if (targetVfx) targetVfx->Destroy();
}

void FollowTarget::ResetPos(glm::vec3 pos) {
    // Noted as told already, so that SendPlayerPos finds no change here.
    told = pos;
    GetTransform().SetPosition(pos);
    target->SetPosition(pos);
    // A path from before would lead the agent away again.
    if (auto* agent = Get<NavAgent>()) agent->ResetPath();
}

void FollowTarget::LateUpdate() {
    constexpr float least = 0.01f;
    // CanMove holds back only the player's own character; others walk on.
    if (!character || (character->isMe && !CanMove())) return;
    if (glm::distance(target->Position(), GetTransform().Position()) > least)
        moveType == MoveType::ai ? MoveByAgent() : MoveStraight();
    if (character->isMe && !character->isSingle) SendPlayerPos();
}

void FollowTarget::MoveStraight() {
    const auto from = GetTransform().Position(), to = target->Position();
    const float way = glm::distance(from, to), step = speed * Clock::Delta();
    // With 2 units to go and a step of 0.1 it covers a twentieth of the way. The last step lands
    // exactly on the target.
    const auto place = way <= step ? to : from + (to - from) * (step / way);
    GetTransform().SetPosition(VectorExtension::HitTerrainPos(place, terrain));
}

// ---- around what stands there

void FollowTarget::UseAgent() {
    moveType = MoveType::ai;
    auto& agent = Object().GetOrAdd<NavAgent>();
    agent.speed = 5;
    // The agent moves the character but does not turn it.
    agent.angularSpeed = 0;
    agent.acceleration = 20;
    agent.stoppingDistance = 0.05f;
    agent.autoBraking = false;
}

void FollowTarget::MoveByAgent() {
    auto* agent = Get<NavAgent>();
    if (!agent || !agent->IsOnNavMesh()) return;
    agent->SetDestination(target->Position());
    // It has arrived only when it stands still and at most 0.05 is left, for it may also stand
    // before it sets out.
    const bool isMoving = agent->HasPath() && agent->Velocity() != glm::vec3(0);
    if (isMoving || agent->RemainingDistance() > agent->stoppingDistance) return;
    Const::Get().autoWalk = AutoWalkMode::none;
    Const::Get().isAutoWalkByMiniMapMode = false;
}

void FollowTarget::RemoveWalkableVFX() {
    if (!targetVfx || !targetVfx->IsSwitchedOn()) return;
    targetVfx->SetActive(false);
    Const::Get().autoWalk = AutoWalkMode::none;
    character->FindNearNpcButton(GetTransform().Position(), false);
}

// ---- what the server hears

/// Once for every whole unit.
void FollowTarget::SendPlayerPos() {
    const glm::ivec3 place = GetTransform().Position();
    // Compares and stores in one step. Fractions are cut off, so going from 3.2 to 3.9 sends
    // nothing and reaching 4 sends once.
    if (place == std::exchange(told, place)) return;
    CommonServices::ServerManager().SMoveTo.SendData(place.x, place.y, place.z, 0, 0);
    character->FindNearNpcButton(place, true);
}

}  // namespace client
