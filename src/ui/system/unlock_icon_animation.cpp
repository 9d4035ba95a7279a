/*
 * Switches a button between locked and open, and runs the lock's animation when its part has
 * opened. A refresh either ends in SetUnLock, which hides this object, or locks the button and,
 * for a lock bound to a system id, goes on to DoUnLockAni. isPlaying marks the time from the start
 * of the animation until the object is switched off, so that Disabled knows there is something to
 * finish.
 */
#include "ui/system/unlock_icon_animation.h"

#include "core/color_tool.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/state/player_data.h"
#include "data/state/unlock_data.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/render/material.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/image.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/unlock_system_ui.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(UnlockIconAnimation)

namespace {

UnlockData& Unlocks() {
    return *Player().unlockData;
}

/// What goes with the time of day does so in grey, too. A little of its colours stays, for it is a large part of the
/// hub.
std::shared_ptr<const Material> GreyOf(const std::shared_ptr<const Material>& own) {
    constexpr const char* greyness = "_Greyness";
    if (!own || !own->Has(greyness)) return ColorTool::ColorManager().GrayScaleMaterial;
    // A copy, because the button needs its own material unchanged when it opens.
    const auto grey = std::make_shared<Material>(*own);
    grey->SetFloat(greyness, 0.7f);
    return grey;
}

}  // namespace

void UnlockIconAnimation::Created() {
    // Read at creation, since refreshes and SetUnLock switch the object later and the asset's own
    // setting would be lost.
    isShownByAsset = Object().IsSwitchedOn() && IsSwitchedOn();
    if (image) ownMaterial = image->GetMaterial();
}

void UnlockIconAnimation::Enabled() {
    // RefreshLockState switches the object on, which can lead here. The flag keeps this call from
    // refreshing with true when the caller asked for false.
    if (!isRefreshing && !isMiniMap) Refresh(true);
}

void UnlockIconAnimation::Started() {
    if (isMiniMap) RefreshLockState(false);
}

bool UnlockIconAnimation::IsLocked() const {
    return lockByPlazaFlag ? !Player().isPlazaOpen : !Unlocks().IsUnlockSystem(lockSystemId);
}

void UnlockIconAnimation::RefreshLockState() {
    // Below a hidden parent the animation would run unseen and still be saved as played.
    RefreshLockState(!Object().Parent() || Object().Parent()->IsActive());
}

void UnlockIconAnimation::RefreshLockState(bool canPlayUnlockAnimation) {
    isRefreshing = true;
    const ScopeExit done([this] { isRefreshing = false; });
    Object().SetActive(true);
    Refresh(canPlayUnlockAnimation);
}

void UnlockIconAnimation::Refresh(bool canPlay) {
    // A system id without a row in the unlock table counts as open. A lock that follows the plaza
    // never looks there.
    const bool neverLocked = !lockByPlazaFlag && !Find<unlock>(lockSystemId);
    if (neverLocked || (lockByPlazaFlag && !IsLocked())) return SetUnLock();
    isPlaying = false;
    SetLocked(true);
    if (!lockByPlazaFlag) DoUnLockAni(canPlay);
}

void UnlockIconAnimation::SetLocked(bool isLocked) {
    if (isMainUI2DBackground && lockedImage)
        lockedImage->Object().SetActive(isLocked);
    else if (image)
        image->SetMaterial(isLocked ? GreyOf(ownMaterial) : ownMaterial);
    if (rim) rim->SetMaterial(isLocked ? GreyOf(nullptr) : nullptr);
    if (light) light->SetActive(!isLocked);
    buttonPlus->SwitchOn(!isLocked);
}

// An open part has three outcomes: played before, the lock goes at once; not played and allowed,
// the animation starts; not played and not allowed, the button stays locked until a later call
// with true.
void UnlockIconAnimation::DoUnLockAni(bool canPlayUnlockAnimation) {
    auto& unlocks = Unlocks();
    if (!unlocks.IsUnlockSystem(lockSystemId)) return;
    if (unlocks.IsPlayIconUnlockAnimation(lockSystemId)) {
        Log::Info(" >>>>>>>>>>>>> icon解鎖動畫關閉 systemId : {}", lockSystemId);
        SetUnLock();
    } else if (canPlayUnlockAnimation) {
        Log::Info(" >>>>>>>>>>>>> icon解鎖動畫演出 systemId : {}", lockSystemId);
        isPlaying = true;
        // Saved before the clip starts, so one cut short by hiding the object does not come again.
        unlocks.SavePlayerPrefsUnlockData(lockSystemId);
        EndWithAnimation().Forget();
    }
}

/// The clip may also call SetUnLock itself, or hide the lock.
Task<> UnlockIconAnimation::EndWithAnimation() {
    if (animator) {
        animator->SetTrigger("unlock");
        // Advancing by zero lets the trigger take effect now, so that State() is the unlock clip
        // and not the one before it.
        animator->Advance(0);
        co_await animator->Through(animator->State(), RoutineToken());
    }
    SetUnLock();
}

void UnlockIconAnimation::SetUnLock() {
    SetLocked(false);
    Object().SetActive(false);
    CloseUnlockScreen();
}

void UnlockIconAnimation::ShowTip() {
    Unlocks().IsUnlockNpc(lockSystemId);
}

void UnlockIconAnimation::Disabled() {
    // Without an animation under way there is nothing to finish. The exchange also keeps the rest
    // from running twice for one animation.
    if (!std::exchange(isPlaying, false)) return;
    SetLocked(false);
    std::vector<NoticeId> notices{NoticeId::NoticeMainGameUILeftPageEntry, NoticeId::NoticeMainGameUIRightPageEntry};
    const auto* row = Find<unlock>(lockSystemId);
    if (row && row->UI_NoticeCondition != 0) notices.insert(notices.begin(), NoticeId(row->UI_NoticeCondition));
    RefreshNotices(notices);
    CloseUnlockScreen();
}

void UnlockIconAnimation::CloseUnlockScreen() const {
    auto* screen = UIManager::Instance() ? UI().GetComponent<UnlockSystemUI>(UIType::UnlockSystemUI) : nullptr;
    // The screen may be presenting another part by now, and must then stay open.
    if (screen && screen->IsDisplayed() && screen->SystemId() == lockSystemId) screen->Close();
}

}  // namespace client
