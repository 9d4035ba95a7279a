#pragma once

#include <optional>

#include "engine/render/material.h"
#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Animator;
class Image;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;

/// The lock over a button that leads to a part of the game. While that is closed the button is grey and dead, and a tap
/// on the lock tells what opens it; then the lock plays its animation once on each device, and goes away.
class UnlockIconAnimation : public Component {
    DESCRIBE(UnlockIconAnimation, Component,
             FIELDS(lockSystemId, lockByPlazaFlag, OPTIONAL(image), OPTIONAL(rim), buttonPlus, OPTIONAL(animator),
                    OPTIONAL(light), isMainUI2DBackground, OPTIONAL(lockedImage), isMiniMap),
             OPERATIONS(SetUnLock, ShowTip))

 public:
    /// For the hub and the map, which refresh those that their assets show.
    bool CanRefreshFromOwner() const { return isShownByAsset; }
    void RefreshLockState();
    void RefreshLockState(bool canPlayUnlockAnimation);

    const std::string& SystemId() const { return lockSystemId; }
    bool IsLocked() const;
    bool IsPlaying() const { return isPlaying; }
    /// Only for a part that is open; plays the animation unless the player has seen it.
    void DoUnLockAni(bool canPlayUnlockAnimation);
    void SetUnLock();
    void ShowTip();

 private:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Disabled() override;

    void Refresh(bool canPlay);
    void SetLocked(bool isLocked);
    Task<> EndWithAnimation();
    void CloseUnlockScreen() const;

    std::string lockSystemId;
    bool lockByPlazaFlag = false;  // closed as long as the plaza is
    Ref<Image> image;
    Ref<Image> rim;  // around the image, and grey with it
    Ref<ButtonPlus> buttonPlus;
    Ref<Animator> animator;
    Ref<SceneObject> light;             // that nobody has lit yet
    bool isMainUI2DBackground = false;  // shows another picture instead of turning grey
    Ref<Image> lockedImage;
    bool isMiniMap = false;

    bool isShownByAsset = false, isPlaying = false, isRefreshing = false;
    std::shared_ptr<const Material> ownMaterial;
};

}  // namespace client
