/*
 * Animates and turns a player to suit the way to his follow target, frame by frame. LateUpdate
 * picks one of three courses for the own player: held still, led by the nav agent, or walking
 * while the mouse button is down; other players walk whenever their target is far enough off. The
 * end of a led walk goes through Arrive, which can open a screen that waited for it.
 */
#include "world/actors/player01.h"

#include <utility>

#include "app/const.h"
#include "app/move_hold.h"
#include "core/ground.h"
#include "data/state/neighbours.h"
#include "engine/device/input.h"
#include "engine/nav/nav_agent.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"
#include "ui/framework/neighbours.h"
#include "world/actors/flat_figure.h"
#include "world/actors/follow_target.h"
#include "world/actors/ground_plane.h"

namespace client {

REGISTER(Player01)

void Player01::LateUpdate() {
    if (!IsReady()) return;
    FlatFigure::FaceCamera(*spineMD);
    const auto place = GetTransform().Position();
    auto way = followTarget->target->Position() - place;
    // Height is left out, so a target straight above or below him does not count as a way to walk.
    way.y = 0;
    if (!isMe) return Walk(way, glm::length(way) > 0.1f);

    auto& world = Const::Get();
    world.playerPos = place;
    if (!CanMove()) {
        followTarget->ResetPos(place);
        SetSpeed(0);
    } else if (world.useAIWalkMode) {
        WalkByAgent();
    } else {
        Walk(way, Input::IsDown(leftMouse));
    }
}

void Player01::Walk(glm::vec3 way, bool isWalking) {
    // A halt pulls the target to where he stands, so no rest of the way is left for the next
    // frame.
    if (!isWalking) followTarget->target->SetPosition(GetTransform().Position());
    SetSpeed(isWalking ? 1 : 0);
    if (const auto facing = FacingAlong(way.x); isWalking && facing) SetFacing(*facing);
}

void Player01::WalkByAgent() {
    auto& own = GetTransform();
    auto* agent = Get<NavAgent>();
    // The step since the last call decides his facing below, since the agent's path around things
    // may lead away from the target's side.
    const auto place = own.Position(), before = std::exchange(lastPlace, place);
    const bool hasArrived = AIWalkInNpcRangeStopMoving(place);  // also at the very end of his way, which ends the walk
    if (!agent || !agent->IsOnNavMesh()) {
        own.SetPosition(VectorExtension::HitTerrainPos(followTarget->target->Position(), terrain));
    } else if (agent->RemainingDistance() > 0.1f) {
        agent->isStopped = false;
        SetSpeed(1);
        if (const auto facing = FacingAlong(place.x - before.x)) SetFacing(*facing);
    } else {
        agent->isStopped = true;
        followTarget->target->SetPosition(place);
        SetSpeed(0);
        followTarget->RemoveWalkableVFX();
    }
    // Comes last, so that the order to stop follows whatever speed the branches above have set.
    if (hasArrived) Arrive();
}

/// He stands before the one to whom he walked by himself. A screen may wait for that.
void Player01::Arrive() {
    auto& world = Const::Get();
    const bool isAwaited = !world.PendingGotoNpcID.empty() && world.PendingGotoNpcID == world.AutoWalkByNpcID;
    // Copied here, because the key is cleared before the screen is asked for.
    const auto screen = isAwaited ? world.PendingGotoUiEventKey : "";
    visit = {world.AutoWalkByNpcID, GetTransform().Position()};
    Tell(&IMyCharacter::StopMePlayerMove, true);
    if (screen.empty()) return;
    world.PendingGotoNpcID.clear();
    world.PendingGotoUiEventKey.clear();
    if (auto* events = IUiEvents::Current()) events->SetUiEvent(screen);
}

}  // namespace client
