#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "render/spine_md.h"

namespace client {

namespace {

/// The player may not want to see what people have in their hands.
std::shared_ptr<Character> AsSeenInWorld(const std::shared_ptr<Character>& character) {
    if (PlayerSetting::Display::showWeaponAvatar() != 0) return character;
    const auto seen = std::make_shared<Character>(*character);
    for (const auto hand : {AvatarType::LeftHand, AvatarType::RightHand}) seen->ApplyAvatarPart(int(hand), "");
    return seen;
}

}  // namespace

Task<> SpineMD::SetAvatarRenderOrder(std::shared_ptr<Character> character, IsCurrent isCurrent) {
    constexpr int pixelsInWorld = 500, pixelsOnScreen = 1000;  // from 1023 on, each look would cost a draw call
    mainChar = character;
    if (!character) co_return;
    Initialize();
    const auto* shown = SkeletonComponent();
    if (!shown || !shown->Data()) co_return;  // he is dressed as soon as his model comes
    const auto run = looks.Begin();
    if (!isDressed) Reveal(false);  // else he wears the old clothes until the new ones are there
    const auto moving = SetAnimator(run, character->Animator);
    const auto seen = ScreenSkeleton() ? character : AsSeenInWorld(character);
    const auto look = co_await Dress(seen, shown->Data(), ScreenSkeleton() ? pixelsOnScreen : pixelsInWorld);
    co_await moving;
    if (!run || (isCurrent && !isCurrent())) throw OperationCancelled();
    Wear(look.skin);
    Reveal(isDressed = true);
}

void SpineMD::Reveal(bool isReady) {
    SetMeshRendererVisible(isReady);
    if (skeletonGraphicUi) skeletonGraphicUi->SwitchOn(isReady);
}

void SpineMD::SetAvatarRenderOrder(const std::string& skinName) {
    if (auto* shown = SkeletonComponent(); IsValid(skinName) && shown && shown->Data())
        Wear(shown->Data()->Skin(skinName));
}

void SpineMD::Wear(std::shared_ptr<const SkeletonSkin> skin) {
    auto& pose = *SkeletonComponent()->Pose();
    pose.SetSkin(std::move(skin));
    pose.ResetSlots();
}

/// On a screen, its states only tell the names of the clips.
Task<> SpineMD::SetAnimator(Generation::Run run, std::string controllerName) {
    if (IsInvalid(controllerName)) co_return;
    if (!WorldSkeleton()) {
        animControllerName = controllerName;
        co_return PlayWantedClip();
    }
    const auto controller = co_await Assets::Load<StateMachine>("Controller/" + controllerName);
    if (!controller) throw std::runtime_error("[SpineMD] 動畫控制器載入失敗：" + controllerName);
    const auto* animator = modelAnim->GetAnimator();
    if (run && animator && animator->Machine() != controller)
        modelAnim->SetAnimator(controller);
    else
        Assets::Release(controller);  // he goes on with what he does
}

}  // namespace client
