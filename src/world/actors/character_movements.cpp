/*
 * Turns speed, facing and commands into animations of a character's figure. SetSpeed drives the
 * walk or ride animation, the smoke and the arrow. PlayAni starts a coroutine that plays numbered
 * movements one after another; PlayAniName clears hasMovementEnded and the end of a trigger sets
 * it, which is what the coroutine waits for. The sequence stops early when its run lapses or, for
 * the player's own character, when an automatic walk begins.
 */
#include <algorithm>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/split.hpp>
#include <boost/algorithm/string/trim.hpp>

#include "app/const.h"
#include "core/ground.h"
#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/base/clock.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"
#include "render/spine_md.h"
#include "world/actors/anim_type.h"
#include "world/actors/character_base.h"
#include "world/actors/flat_figure.h"
#include "world/actors/follow_target.h"
#include "world/actors/ground_plane.h"

// How a player walks, and what else he does.
namespace client {

using Names = ModelAnim::AnimName;

// ---- walking

void CharacterBase::SetFacing(Facing facing) {
    // The record takes the facing even while there is no figure to turn.
    record->facing = facing;
    if (spineMD) FlatFigure::Look(*spineMD, facing);
}

void CharacterBase::SetSpeed(float speed) {
    if (!spineMD) return;
    const bool isWalking = speed > 0.01f;
    PlayWalk(isWalking);
    if (walkSmoke) walkSmoke->SetActive(isWalking && spineMD->GetMountType() == MountType::none);
    if (!dirArrow) return;
    dirArrow->Object().SetActive(isWalking && isMe);
    if (isWalking && isMe) TurnArrow();
}

/// Called in every frame, so it changes only what is not as it should be.
void CharacterBase::PlayWalk(bool isWalking) {
    const auto* animator = spineMD->modelAnim->GetAnimator();
    if (!animator) return;
    if (spineMD->GetMountType() == MountType::none) {
        // While the player stands and gathers, the loop below must leave the felling movement on,
        // or it would end it in the next frame.
        const bool isGathering = isMe && !isWalking && Const::Get().isCollection;
        for (const char* other : {Names::Fell01, Names::Fell02, Names::RideIdle, Names::RideWalk})
            if (!isPet && !isGathering && animator->GetBool(other)) spineMD->PlayBoolAnim(other, false, {});
        return spineMD->PlayWalk(isWalking, isPet);
    }
    const char* on = isWalking ? Names::RideWalk : Names::RideIdle;
    const char* off = isWalking ? Names::RideIdle : Names::RideWalk;
    // The ride animation is started only on a change between standing and walking, not again in
    // each frame.
    if (animator->GetBool(on)) return;
    spineMD->PlayBoolAnim(on, true, {});  // which ends all others
    spineMD->SetMountAni(off, false);
    spineMD->SetMountAni(on, true);
}

/// It lies on the slope and turns, not too fast, to where he goes.
void CharacterBase::TurnArrow() {
    auto way = followTarget->target->Position() - GetTransform().Position();
    const auto ground = VectorExtension::RaycastTerrain(GetTransform().Position(), terrain);
    const auto up = ground ? ground->normal : glm::vec3(0, 1, 0);
    // Takes out the part of the way along the ground's normal, so that the arrow lies in the
    // slope. On level ground (3, 2, 4) becomes (3, 0, 4).
    way -= up * glm::dot(way, up);
    // So short a way has no direction to normalize.
    if (glm::length(way) <= 0.01f) return;
    const auto wanted = glm::quatLookAtLH(glm::normalize(way), up);
    // At 0.02 seconds a frame it turns a tenth of what is left. The limit of 1 keeps a long frame
    // from turning it past the goal.
    dirArrow->SetRotation(glm::slerp(dirArrow->Rotation(), wanted, std::min(Clock::Delta() * 5, 1.0f)));
}

// ---- what else he does

void CharacterBase::PlayAni(const std::string& commands) {
    std::vector<std::string> all;
    boost::split(all, commands, boost::is_any_of(","));
    PlayContinuousAnimator(std::move(all)).Forget();
}

Task<> CharacterBase::PlayContinuousAnimator(std::vector<std::string> commands) {
    const auto run = sequences.Begin();
    auto& world = Const::Get();
    // An automatic walk still on would make isLeft true at once and end the sequence after its
    // first movement.
    if (isMe && commands.size() > 1) {
        world.autoWalk = AutoWalkMode::none;
        world.isAutoWalkByMiniMapMode = false;
    }
    for (const auto& command : commands) {
        const auto number = ToNumber<int>(boost::trim_copy(command));
        const auto name = number ? NameOf(AnimType(*number)) : std::string_view();
        // A command that is no number, or has no name, ends the whole sequence and is not just
        // skipped.
        if (name.empty()) co_return;
        PlayAniName(std::string(name));
        const auto isLeft = [&] { return !run || (isMe && world.autoWalk != AutoWalkMode::none); };
        co_await Until([&] { return hasMovementEnded || isLeft(); }, this);
        if (isLeft()) co_return;
    }
}

void CharacterBase::PlayAniName(const std::string& name) {
    const auto* animator = spineMD ? spineMD->modelAnim->GetAnimator() : nullptr;
    if (!animator) return;
    const auto moments = animator->Parameters(ParameterKind::Trigger);
    // Whatever is not a trigger is switched on as a state and has no end to report.
    if (std::ranges::find(moments, name) == moments.end()) return spineMD->PlayBoolAnim(name, true, {});
    // Cleared before the trigger starts, so that it cannot wipe out the end that the callback
    // reports.
    hasMovementEnded = false;
    spineMD->PlayTriggerAnim(name, {}, [this] { hasMovementEnded = true; });
}

}  // namespace client
