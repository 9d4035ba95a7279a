#include <cmath>

#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/base/format.h"
#include "render/spine_md.h"

namespace client {
namespace {

/// Shows what accompanies a movement, in one of its looks: the first for a number that it lacks. Returns which.
int Show(SkeletonRenderer& companion, int look) {
    companion.Object().SetActive(true);
    const auto& skins = companion.Data()->skins;
    if (look < 0 || look >= std::ssize(skins)) look = 0;
    companion.Pose()->SetSkin(skins[size_t(look)]);
    companion.Pose()->ResetSlots();
    return look;
}

}  // namespace

void SpineMD::PlayWalk(bool isWalk, bool isBeast) {
    const auto* animator = modelAnim->GetAnimator();
    if (!animator || animator->GetBool(isBeast ? ModelAnim::AnimName::Walk : ModelAnim::AnimName::Walk1) == isWalk)
        return;
    isEmotion = false;
    if (isWalk) InterruptActionAnimation();
    modelAnim->PlayWalk(isWalk, isBeast);
}

bool SpineMD::CheckWalking() const {
    const auto* animator = modelAnim->GetAnimator();
    return animator && animator->GetBool(ModelAnim::AnimName::Walk);
}

void SpineMD::PlayTriggerAnim(const std::string& name, Callback hit, Callback end) {
    InterruptActionAnimation();
    if (name == ModelAnim::AnimName::Placard) PlayPlacardAnimation();
    if (name == ModelAnim::AnimName::Lookup) PlayLookupAnimation();
    isEmotion = true;
    modelAnim->PlayTriggerAnim(name, std::move(hit), std::move(end));
}

void SpineMD::PlayBoolAnim(const std::string& name, bool value, Callback end) {
    if (value) InterruptActionAnimation();
    modelAnim->PlayBoolAnim(name, value, std::move(end));
}

// ---- a sign in the hand, and what players look up at

void SpineMD::InterruptActionAnimation() {
    if (mountType != MountType::none) return;
    for (const auto& animator : {placardAnimator, lookupAnimator}) {
        if (!animator) continue;
        animator->SetTrigger("interrupt");
        animator->Object().SetActive(false);
    }
}

void SpineMD::PlayPlacardAnimation() {
    if (!placardAnimator || !placardMecanim || !mainChar) return;
    Show(*placardMecanim, mainChar->actionIndex - 1);
    // It has no pose, and so looks nowhere, before it is held up for the first time.
    if (const auto* body = WorldSkeleton(); body && body->Pose()) {
        auto& scale = placardMecanim->Pose()->scale;
        scale.x = std::copysign(scale.x, body->Pose()->scale.x);
    }
    placardAnimator->SetTrigger("play");
}

void SpineMD::PlayLookupAnimation() {
    if (!lookupAnimator || !lookupMecanim || !mainChar) return;
    const int look = Show(*lookupMecanim, mainChar->actionIndex);
    lookupAnimator->SetTrigger(Format("lookup_{0:000}", look));
}

}  // namespace client
