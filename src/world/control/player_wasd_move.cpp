/*
 * Turns the stick or the keys into a goal one step ahead of the player, worked out anew in
 * LateUpdate while the input lasts. Direction picks the input, OverGround turns it by the camera,
 * StepFrom fits the step to the navigation mesh, and Steer writes the result both to aiTargetPos
 * and to the follow target. The flag hadInputLastFrame makes letting go lead to a single stop.
 */
#include "world/control/player_wasd_move.h"

#include <glm/geometric.hpp>

#include "app/const.h"
#include "app/move_hold.h"
#include "core/settings/player_setting.h"
#include "engine/base/log.h"
#include "engine/device/input.h"
#include "engine/nav/nav_mesh.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/character_base.h"
#include "world/actors/follow_target.h"
#include "world/actors/ground_plane.h"
#include "world/control/virual_game_pad.h"

namespace client {

REGISTER(PlayerWASDMove)

namespace {

/// To the right and up; zero without any.
glm::vec2 Keys() {
    const auto any = [](Key a, Key b) { return float(Input::IsDown(a) || Input::IsDown(b)); };
    // Opposite keys cancel out. W with D gives (1, 1), which is no faster than W alone, since
    // OverGround normalizes it.
    return {any(Key::D, Key::Right) - any(Key::A, Key::Left), any(Key::W, Key::Up) - any(Key::S, Key::Down)};
}

/// The stick comes first. Without one a finger steers by itself, and the keys wait for it.
glm::vec2 Direction() {
    if (UI().ShouldBlockGameKeyboardInput()) return {0, 0};
    const bool usesPad = PlayerSetting::Display::UseVirtualGamePad();
    const auto* pad = usesPad ? VirualGamePad::Instance() : nullptr;
    return pad && pad->TouchDir() != glm::vec2(0) ? pad->TouchDir() : Keys();
}

/// As the camera sees it.
glm::vec3 OverGround(glm::vec2 direction) {
    const auto* camera = Camera::Main();
    // The direction must not be zero here, as normalizing it would give NaN; LateUpdate calls
    // Steer with nothing but a real one.
    if (!camera) return glm::normalize(glm::vec3(direction.x, 0, direction.y));
    auto way = camera->GetTransform().Right() * direction.x;
    auto ahead = camera->GetTransform().Forward();
    // Flattened before it is normalized, so a tilted camera does not weaken the way ahead: (0,
    // -0.8, 0.6) becomes (0, 0, 0.6) and then (0, 0, 1).
    ahead.y = 0;
    way += glm::normalize(ahead) * direction.y;
    way.y = 0;
    return glm::normalize(way);
}

/// One step ahead, and along the wall where one is in the way.
glm::vec3 StepFrom(glm::vec3 place, glm::vec3 way) {
    const auto ahead = place + way;
    const auto blocked = NavMesh::Blocked(place, ahead);
    if (!blocked) return ahead;
    const auto beside = NavMesh::Nearest(ahead, 1);
    // The nearest point may lie on the far side of a thin wall, so it counts only with a free
    // straight way to it. Otherwise he goes as far as the wall.
    return beside && !NavMesh::Blocked(place, *beside) ? *beside : *blocked;
}

}  // namespace

void PlayerWASDMove::Created() {
    characterBase = Get<CharacterBase>();
}

void PlayerWASDMove::LateUpdate() {
    if (!characterBase || !characterBase->isMe || !characterBase->IsReady() || !CanMove()) return;
    const bool isTouched = Input::IsDown(leftMouse) || !Input::Touches().empty();
    if (!PlayerSetting::Display::UseVirtualGamePad() && isTouched) return;
    const auto direction = Direction();
    // The exchange clears the flag as it reads it. Without it, every idle frame would cancel walks
    // that a tap or a map had begun.
    if (direction != glm::vec2(0))
        Steer(direction);
    else if (std::exchange(hadInputLastFrame, false))
        StopWASDMove();
}

void PlayerWASDMove::Steer(glm::vec2 direction) {
    hadInputLastFrame = true;
    auto& world = Const::Get();
    const auto place = characterBase->GetTransform().Position(), way = OverGround(direction);
    world.aiTargetPos = StepFrom(place, way);
    if (debugLog)
        Log::Info("[WASD] dir:{} len:{:.3f} cur:{} target:{} canMove:{} autoWalk:{}", InBrackets(way),
                  glm::distance(place, world.aiTargetPos), InBrackets(place), InBrackets(world.aiTargetPos), CanMove(),
                  int(world.autoWalk));
    characterBase->followTarget->target->SetPosition(world.aiTargetPos);
    // Steering by hand takes over from a walk in progress, so its mode and its mark on the ground
    // go too.
    if (world.autoWalk == AutoWalkMode::none) return;
    world.StopAutoWalk();
    characterBase->followTarget->RemoveWalkableVFX();
}

/// Where he stands, of which the server hears only with his next step.
void PlayerWASDMove::StopWASDMove() {
    auto& world = Const::Get();
    // His own place becomes the goal; otherwise he would still finish the last step.
    world.aiTargetPos = characterBase->GetTransform().Position();
    characterBase->followTarget->ResetPos(world.aiTargetPos);
    world.StopAutoWalk();
    characterBase->followTarget->RemoveWalkableVFX();
    if (debugLog) Log::Info("[WASD] Stop -> {}, autoWalk:{}", InBrackets(world.aiTargetPos), int(world.autoWalk));
}

}  // namespace client
