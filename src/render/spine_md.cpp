/*
 * Sets up a model around one skeleton, which stands either in the world or on a screen, and
 * governs its direction, size and material. Initialize chooses that skeleton, and the accessors
 * return null when it is of the other kind. Materials therefore reach world skeletons only.
 * Resetting or destroying the model first ends the requests still under way.
 */
#include "render/spine_md.h"

#include <algorithm>

#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/base/log.h"
#include "engine/render/material.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "render/model_anim.h"

namespace client {

REGISTER(SpineMD)

// ---- the places on it

Transform* SetupTransform::GetLaunchTransByName(std::string_view name) const {
    // Empty entries in the list are skipped.
    const auto found =
        std::ranges::find_if(launchList, [&](const auto& point) { return point && point->Object().Name() == name; });
    return found == launchList.end() ? nullptr : found->Get();
}

Transform* SetupTransform::GetLaunchTransByEnum(LaunchTransform which) const {
    const auto index = size_t(which);
    // With three places, index 5 logs an error and yields the first one. A negative value turns
    // into a huge index and ends up there too.
    if (index < launchList.size()) return launchList[index].Get();
    Log::Error("<color=red>index is not legitimate : {}</color>", int(which));
    return launchList.empty() ? nullptr : launchList.front().Get();
}

// ---- its life

void SpineMD::Initialize() {
    // The flag is set before the work, so a second call does nothing. ResetData leaves it set.
    if (std::exchange(isInitialized, true)) return;
    InitAnim(mainAnimator);
    InitMeshRenderer();
    // A skeleton in the world wins over one on a screen, which is searched for only if none was
    // assigned.
    if (auto* inWorld = FindLive<SkeletonRenderer>(Object()))
        skeleton = inWorld;
    else if (!skeletonGraphicUi)
        skeletonGraphicUi = FindLive<SkeletonGraphic>(Object());
    if (!skeleton) skeleton = skeletonGraphicUi.Get();
    if (auto* shown = SkeletonComponent()) shown->Begin();
    SetFacing(facing);
    if (mountType != MountType::none) SetMount(mountType).Forget();
}

void SpineMD::CancelPendingSkeletonGraphic() {
    requests.End();
    auras.End();
    // A fresh lifetime is in place before the old one is cancelled, so whatever starts from then
    // on is not cancelled with it.
    std::exchange(lifetime, {}).Cancel();
}

void SpineMD::ResetData() {
    CancelPendingSkeletonGraphic();
    looks.End();
    mainChar = nullptr;
    isDressed = false;
    animControllerName.clear();
    wantedState.clear();
    if (skeletonGraphicUi) skeletonGraphicUi->SetData(nullptr);
    addressableName.clear();
    ClearPetMedalFxVisual();
}

void SpineMD::Destroyed() {
    CancelPendingSkeletonGraphic();
    ClearPetMedalFxVisual();
}

SkeletonView* SpineMD::SkeletonComponent() const {
    return skeleton ? skeleton->As<SkeletonView>() : nullptr;
}
SkeletonRenderer* SpineMD::WorldSkeleton() const {
    return skeleton ? skeleton->As<SkeletonRenderer>() : nullptr;
}
SkeletonGraphic* SpineMD::ScreenSkeleton() const {
    return skeleton ? skeleton->As<SkeletonGraphic>() : nullptr;
}

// ---- its place

void SpineMD::SetFacing(Facing newFacing) {
    flipSign = int(newFacing);
    auto angles = GetTransform().LocalAngles();
    angles.y = newFacing == Facing::Left ? 180.0f : 0.0f;
    GetTransform().SetLocalAngles(angles);
}

void SpineMD::FlipByTargetForMoving(glm::vec3 target) {
    auto scale = GetTransform().LocalScale();
    const float x = GetTransform().Position().x;
    // From x = 5, a target at 2 gives -1, and a scale of 0.8 becomes -0.8. At equal x the present
    // side is kept.
    flipSign = x == target.x ? (scale.x < 0 ? -1 : 1) : x > target.x ? -1 : 1;
    scale.x = std::abs(scale.x) * float(flipSign);
    GetTransform().SetLocalScale(scale);
}

void SpineMD::SetScale(float scale) {
    GetTransform().SetLocalScale(glm::vec3(scale));
}

// ---- how it is painted

void SpineMD::SetShader(const std::string& name) {
    shade = Material::Make(name);
    if (!shade) return Log::Error("<color=red>Cant find Shader {}</color>", name);
    if (auto* shown = WorldSkeleton()) shown->SetMaterial(shade);
}

void SpineMD::SetFloat(std::string_view property, float value) {
    if (shade) shade->SetFloat(property, value);
}

void SpineMD::ClearMatProperty() {
    // Makes the material anew from its own shader, leaving behind the values given to SetFloat.
    if (shade) SetShader(shade->GetShader().name);
}

void SpineMD::ClearCustomSlotMat() {
    // From here SetFloat and ClearMatProperty do nothing until SetShader makes another material.
    shade = nullptr;
    if (auto* shown = WorldSkeleton()) shown->SetMaterial(nullptr);
}

}  // namespace client
