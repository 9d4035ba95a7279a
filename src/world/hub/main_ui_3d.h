#pragma once

#include <glm/vec3.hpp>
#include <optional>

#include "world/actors/scene_npc_button.h"
#include "world/hub/main_ui.h"

namespace engine {
class CanvasGroup;
class ScrollBar;
}  // namespace engine

namespace client {

class ActionUI;
class MiniRadarUI;
class NoticeItem;

/// The screen over the plaza and the other scenes in which the player walks. He can hide it, it can fade while he
/// walks, and it has a button for whoever or whatever he stands near.
class MainUI3D : public MainUI {
    DESCRIBE(MainUI3D, MainUI,
             FIELDS(miniRadar, miniMapNotice, actionNotice, actionBtn, actionUI, actionUIMoveBlocker, displayUi,
                    hideBtn, showSign, nearNpcBtn, fingerRoot, gathering, panels),
             OPERATIONS(HideDisplay, ShowAction))

 public:
    bool IsBlockingGameKeyboardInput() const override;

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void Enabled() override;
    void Update() override;
    void HandleKeys() override;
    void RefreshMainTopBar() override;

    void ShowAction();
    bool TryHandleActionEscape() override;

    // What shows of it.
    void RefreshDisplay();
    void HideDisplay() { isHidden = true; }
    void ShowAgainWhenTouched();
    bool IsWalking();

    // Whom the player meets.
    void ShowSceneNPCButton();
    void ShowGathering();

    Ref<MiniRadarUI> miniRadar;
    Ref<NoticeItem> miniMapNotice, actionNotice;
    Ref<SceneObject> actionBtn;
    Ref<ActionUI> actionUI;
    Ref<SceneObject> actionUIMoveBlocker;  // catches all taps, so that nobody walks
    Ref<CanvasGroup> displayUi;
    std::vector<Ref<RectTransform>> panels;  // of the display; no names show under them
    Ref<SceneObject> hideBtn, showSign;
    Ref<ButtonPlus> nearNpcBtn;
    Ref<SceneObject> fingerRoot;
    Ref<ScrollBar> gathering;  // fills again and again while he gathers

    bool isHidden = false;     // by the player, until he touches the screen
    bool wasTouched = false;   // since then
    int64_t blockedUntil = 0;  // the frame in which the touch that showed it again is over
    std::optional<glm::vec3> lastPlace;
    double walkedAt = -1;
    Subscriptions meetings{this};
};

}  // namespace client
