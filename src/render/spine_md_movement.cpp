#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "render/spine_md.h"

namespace client {

void SpineMD::ResetAnimator() {
    if (!mainAnimator) return;
    mainAnimator->SetSpeed(1);
    Extensions::ResetAllTrigger(*mainAnimator);
    Extensions::ResetAllBoolean(*mainAnimator);
    Extensions::ResetAllInteger(*mainAnimator);
}

void SpineMD::PlayWalk(bool isWalk, bool isBeast) {
    const std::string name = isBeast ? "Walk" : "Walk1";
    if (mainAnimator && mainAnimator->GetBool(name) != isWalk) PlayBoolAnim(name, isWalk, {});
}

bool SpineMD::CheckWalking() const {
    return mainAnimator && mainAnimator->GetBool("Walk");
}

void SpineMD::PlayTriggerAnim(const std::string& name, Callback, Callback) {
    if (!mainAnimator || IsInvalid(name)) return;
    ResetAnimator();
    mainAnimator->SetTrigger(name);
}

void SpineMD::PlayBoolAnim(const std::string& name, bool value, Callback) {
    if (!mainAnimator || IsInvalid(name)) return;
    ResetAnimator();
    mainAnimator->SetBool(name, value);
}

void SpineMD::PlayIdle() {
    PlayTriggerAnim("Idle", {}, {});
}
void SpineMD::PlayFightIdle() {
    PlayTriggerAnim("F_Idle", {}, {});
}
void SpineMD::PlayFightRun() {
    PlayTriggerAnim("F_Run", {}, {});
}
void SpineMD::PlayFightAttack1(Callback end, Callback, Callback hit) {
    PlayTriggerAnim("F_NorAtk", std::move(hit), std::move(end));
}
void SpineMD::PlayFightAttack2(Callback end, Callback, Callback) {
    PlayTriggerAnim("F_CstAtk", {}, std::move(end));
}
void SpineMD::PlayFightHit(Callback end) {
    PlayTriggerAnim("F_Hit", {}, std::move(end));
}
void SpineMD::PlayFightDie(Callback end) {
    PlayTriggerAnim("F_Die", {}, std::move(end));
}
void SpineMD::PlayBeastHappy(Callback end) {
    PlayTriggerAnim("I_Happy", {}, std::move(end));
}
void SpineMD::PlayBeastSad(Callback end) {
    PlayTriggerAnim("I_Sad", {}, std::move(end));
}

}  // namespace client
