/*
 * Puts a character on a mount and takes him off again. SetMount picks a row of the table, starts
 * the trail and the puff without waiting for them, and loads the back and front skeletons before
 * it shows either. Dismounting loads nothing and hides the parts at the end of the frame. Every
 * loader carries the run from `rides` and drops its result when a newer SetMount has begun.
 */
#include <algorithm>
#include <array>

#include "app/assets/object_loader.h"
#include "core/object_tools.h"
#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/borrow.h"
#include "engine/task/waits.h"
#include "render/model_anim.h"
#include "render/spine_md.h"

namespace client {
namespace {

/// What is drawn of it behind the rider and before him, and what trails after it. Each may be missing.
struct Mount {
    const char *back = "", *front = "", *effect = "";
};
// The number of a MountType is the index here, so the rows keep the order of the enum, with none
// first. ridepet_003 is number 4 and finds the fifth row, which has no front.
constexpr std::array<Mount, 13> mounts = {{
    {},
    {"ridepet_000_b", "ridepet_000_f"},
    {"ridepet_001_b", "ridepet_001_f", "ridepet_001_fx"},
    {"ridepet_002_b", "ridepet_002_f", "ridepet_002_fx"},
    {"ridepet_003_b", "", "ridepet_003_fx"},
    {"ridepet_004_b"},
    {"ridepet_005_b", "ridepet_005_f", "ridepet_005_fx"},
    {"ridepet_006_b", "ridepet_006_f"},
    {"ridepet_007_b", "ridepet_007_f"},
    {"ridepet_008_b"},
    {"ridepet_009_b", "ridepet_009_f"},
    {"ridepet_010_b", "", "ridepet_010_fx"},
    {"ridepet_011_b", "ridepet_011_f", "ridepet_011_fx"},
}};

std::string EffectAddress(std::string_view name) {
    return fmt::format("MountVFX/{}.prefab", name);
}

// False without an animator, so a caller may use the pointer once this is true.
bool HasAnimatorTrigger(const Animator* animator, const std::string& name) {
    if (!animator) return false;
    const auto known = animator->Parameters(ParameterKind::Trigger);
    return std::ranges::find(known, name) != known.end();
}

}  // namespace

Task<> SpineMD::SetMount(MountType type) {
    const auto run = rides.Begin();
    // Throws for a number beyond the table, before mountType is changed.
    const auto& mount = mounts.at(size_t(type));
    // Set before anything has loaded, because InterruptActionAnimation goes by it at once.
    mountType = type;
    const bool isMounted = type != MountType::none;
    if (isMounted) {
        // The old trail has to go first: LoadMountFX overwrites mountFxObj, the only reference to
        // it.
        CloseVFX();
        LoadMountFX(run, mount.effect).Forget();
        LoadWithPlayInitFX(run).Forget();
        co_await LoadMount(run, mountBackMecanim, mount.back);
        co_await LoadMount(run, mountFrontMecanim, mount.front);
    } else {
        auto* rider = modelAnim->GetAnimator();
        if (HasAnimatorTrigger(rider, ModelAnim::AnimName::Idle)) rider->SetTrigger(ModelAnim::AnimName::Idle);
        co_await EndOfFrame(this);
        // A newer SetMount may have begun during the wait, and the trail would then be its own.
        if (run) CloseVFX();
    }
    // Otherwise a dismounting that was overtaken would hide the parts of the newer mount.
    if (!run) co_return;
    for (const auto& part : {mountBackMecanim, mountFrontMecanim})
        if (part) part->Object().SetActive(isMounted);
}

void SpineMD::SetMountAni(const std::string& name, bool on) {
    for (const auto& animator : {mountBackAnimator, mountFrontAnimator})
        if (animator) animator->SetBool(name, on);
}

Task<> SpineMD::LoadMount(Generation::Run run, Ref<SkeletonRenderer> part, std::string name) {
    if (!part) co_return;
    // An empty name is not skipped but sets null data. A change from ridepet_002 to ridepet_003
    // thereby takes off the old front.
    const auto data = IsValid(name) ? co_await Borrow<SkeletonData>("SkeletonData/" + name) : nullptr;
    if (run && part) part->SetData(data);
}

/// What trails after it, as long as it is ridden.
Task<> SpineMD::LoadMountFX(Generation::Run run, std::string name) {
    if (name.empty() || !mountFxPoint) co_return;
    const auto effect = co_await GameObjectLoader::Load(EffectAddress(name), &mountFxPoint->Object(), this);
    if (!effect) co_return;
    if (!run) co_return effect->Destroy();
    TransformExtension::Zero(effect->GetTransform(), true);
    mountFxObj = effect;
}

/// The puff out of which it comes.
Task<> SpineMD::LoadWithPlayInitFX(Generation::Run run) {
    if (!mountInitFxPoint) co_return;
    const auto puff = co_await GameObjectLoader::Load(EffectAddress("Mount_emerge"), &mountInitFxPoint->Object(), this);
    if (!puff) co_return;
    if (!run) co_return puff->Destroy();
    TransformExtension::Zero(puff->GetTransform(), true);
    // No field keeps the puff, so CloseVFX does not reach it; this timer removes it.
    puff->DestroyAfter(3);
}

void SpineMD::CloseVFX() {
    if (mountFxObj) mountFxObj->Destroy();
}

}  // namespace client
