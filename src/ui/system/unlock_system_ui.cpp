#include "ui/system/unlock_system_ui.h"

#include "app/assets/atlas_mgr.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "ui/system/unlock_icon_animation.h"

namespace client {

REGISTER(UnlockSystemUI)

void UnlockSystemUI::OnShow(const Arg& obj) {
    display.End();
    auto& icon = unlockImage->Rect();
    Tween::KillTarget(icon);
    icon.SetLocalScale({1, 1, 1});
    icon.SetAnchoredPosition({0, 0});
    canvasGroup->SetAlpha(1);
    const auto* info = obj.As<UnlockInfo>();
    if (!info) return;

    systemId = info->systemId;
    systemName->SetText(info->unlockSystemName);
    unlockImage->Show(AtlasMgr::GetSpritePath(eAtlasType::Unlock, info->unlockIcon));
    if (auto* target = FindTarget(info->uiEntrance)) {
        ShowTweenFlow(target).Forget();
        return;
    }
    Log::Info(
        " >>>>>>>>>>>>> 解鎖流程動畫演出 找不到Target, systemName : {}, unlock 表格參數 unlockInfo.uiEntrance : {}",
        info->unlockSystemName, info->uiEntrance);
    Close();
}

/// The buttons that lead to the parts of the game bear this tag. One in sight comes first.
SceneObject* UnlockSystemUI::FindTarget(const std::string& name) {
    for (const auto among : {Among::Active, Among::All})
        for (const auto* rect : Scenes::FindAll<RectTransform>(among))
            if (rect->Object().Tag() == "TargetGoal" && rect->Object().Name() == name) return &rect->Object();
    return nullptr;
}

Task<> UnlockSystemUI::ShowTweenFlow(Ref<SceneObject> target) {
    const auto run = display.Begin();
    co_await UnscaledDelay(1, this);
    if (!run) co_return;
    if (!target) co_return Close();
    auto& icon = unlockImage->Rect();
    if (!target->IsActive()) {  // on another page of the hub, where the lock goes once the player comes by
        co_await TweenScale(icon, {0, 0, 0}, 0.3f).SetEase(Ease::InBack);
        co_return Close();
    }
    const auto goal = CanvasToScreen(target->Rect(), target->Rect().Bounds().Center());
    const auto place = ScreenToLocal(icon.Object().Parent()->Rect(), goal).value_or(glm::vec2(0));
    TweenScale(icon, {0.5f, 0.5f, 0.5f}, 1);
    co_await TweenLocalPosition(icon, {place, 0}, 1);
    if (!run) co_return;
    if (!target) co_return Close();
    PlayUnlockIconAni(*target);
}

/// From here on the button itself shows that it can be used. Unseen, this screen keeps touches away until it has.
void UnlockSystemUI::PlayUnlockIconAni(const SceneObject& target) {
    Player().unlockData->SetUnlockIconAniList(systemId);
    const auto locks = target.GetAllBelow<UnlockIconAnimation>();
    const auto own = std::ranges::find(locks, systemId, &UnlockIconAnimation::SystemId);
    if (own == locks.end()) return Close();
    canvasGroup->SetAlpha(0);
    (*own)->DoUnLockAni(true);
    if (!(*own)->IsPlaying()) Close();
}

void UnlockSystemUI::OnClose() {
    display.End();
    Tween::KillTarget(unlockImage->Rect());
}

/// However far the presentation came, the part is open.
void UnlockSystemUI::Destroyed() {
    if (systemId.empty()) return;
    auto& unlocks = *Player().unlockData;
    unlocks.SetUnlockIconAniList(systemId);
    unlocks.CheckUnlockAni();
}

}  // namespace client
