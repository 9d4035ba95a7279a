#pragma once

#include "core/subscriptions.h"
#include "engine/scene/rect_transform.h"
#include "engine/tween/tween.h"

namespace engine {
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

/// The menu that slides in from the side, with the player's name and how far he is as a beast master.
class HubMenu : public Component {
    DESCRIBE(HubMenu, Component,
             FIELDS(_buttonGroupMenu, menuPopupPanel, menuPopupSlideDuration, menuPlayerNameText, menuBeastMasterLvText,
                    menuBeastMasterCurrentExpText, menuBeastMasterMaxExpText, menuBeastMasterExpScrollbar),
             OPERATIONS(ShowMenu, HideMainUIMenu))

 public:
    /// Opens it, or closes it again.
    void ShowMenu();
    void HideMainUIMenu();
    void HideMainUIMenuImmediately();
    /// In sight, also while it slides.
    bool IsOpen() const { return _buttonGroupMenu->IsActive(); }

 private:
    void Created() override;
    void Disabled() override;
    void Slide(float to, std::function<void()> end);
    void RefreshMenuPlayerInfo();
    void RefreshMenuBeastMasterInfo();

    Ref<SceneObject> _buttonGroupMenu;
    Ref<RectTransform> menuPopupPanel;
    float menuPopupSlideDuration = 0.3f;
    Ref<Label> menuPlayerNameText, menuBeastMasterLvText, menuBeastMasterCurrentExpText, menuBeastMasterMaxExpText;
    Ref<ScrollBar> menuBeastMasterExpScrollbar;

    bool isLeaving = false;
    Tween slide;
    Subscriptions subscriptions{this};
};

}  // namespace client
