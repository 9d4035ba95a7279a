#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "render/spine_md.h"

namespace client {

Task<> SpineMD::SetAvatarRenderOrder(std::shared_ptr<Character> character, IsCurrent isCurrent) {
    constexpr int pixelsInWorld = 500, pixelsOnScreen = 1000;  // above 1022 each look would cost a draw call
    mainChar = character;
    if (!character) co_return;
    const auto run = looks.Begin();
    Initialize();
    auto* shown = SkeletonComponent();
    if (!shown || !shown->Data()) throw std::runtime_error("[SpineMD] no skeleton to dress: " + Place());
    // Undressed it is not seen; whoever changes clothes wears the old ones until the new ones are there.
    if (!isDressed) SetMeshRendererVisible(false);
    co_await SetAnimator(character->Animator, isCurrent);
    const auto look = co_await Dress(character, shown->Data(), ScreenSkeleton() ? pixelsOnScreen : pixelsInWorld);
    if (!run || (isCurrent && !isCurrent())) throw OperationCancelled();
    Wear(look.skin);
    isDressed = true;
    SetMeshRendererVisible(true);
}

void SpineMD::SetAvatarRenderOrder(const std::string& skinName) {
    if (auto* shown = SkeletonComponent(); IsValid(skinName) && shown && shown->Data())
        Wear(shown->Data()->Skin(skinName));
}

void SpineMD::Wear(std::shared_ptr<const SkeletonSkin> skin) {
    auto& pose = PoseOf(*SkeletonComponent());
    pose.SetSkin(std::move(skin));
    pose.ResetSlots();
}

/// Also of a model that is still asleep.
SkeletonPose& SpineMD::PoseOf(SkeletonView& view) {
    if (!view.Pose()) view.SetData(view.Data());
    return *view.Pose();
}

Task<> SpineMD::SetAnimator(std::string controllerName, IsCurrent isCurrent) {
    if (IsInvalid(controllerName)) co_return;
    if (!WorldSkeleton()) {
        animControllerName = controllerName;
        co_return;
    }
    const auto controller = co_await Assets::Load<StateMachine>("Controller/" + controllerName);
    if (!controller) throw std::runtime_error("[SpineMD] 動畫控制器載入失敗：" + controllerName);
    Assets::Release(controller);
    if (IsDestroyed() || (isCurrent && !isCurrent())) throw OperationCancelled();
    if (mainAnimator && mainAnimator->Machine() != controller) mainAnimator->SetMachine(controller);
}

}  // namespace client
