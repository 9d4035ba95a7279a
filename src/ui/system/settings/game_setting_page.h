#pragma once

#include "ui/system/settings/toggle_choice.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// A layout has those that it needs.
struct SettingToggles {
    ToggleChoice characterToggles, petToggles, fashionToggles, myNameToggles, otherPlayerNameToggles, petNameToggles,
        FPSToggles, resolutionToggles, GamePadToggles, battleCameraToggles;
    RECORD(SettingToggles, characterToggles, petToggles, fashionToggles, myNameToggles, otherPlayerNameToggles,
           petNameToggles, FPSToggles, resolutionToggles, GamePadToggles, battleCameraToggles)
};

/// What the world shows, and how the game is played. Every choice is stored at once.
class GameSettingPage : public Component {
    DESCRIBE(GameSettingPage, Component,
             FIELDS(BGMBtn, GeneralBtn, BGMBtnOn, BGMBtnOff, GeneralBtnOn, GeneralBtnOff, settingToggles))

 public:
    void ForceRefreshUI();

 private:
    void Created() override;
    void Enabled() override { ForceRefreshUI(); }

    void Add(const ToggleChoice& toggles, std::function<int()> stored, const std::function<void(int)>& store);
    void AddCharacters();
    void AddControls();
    void AddDisplay();
    void RefreshMusic();

    Ref<ButtonPlus> BGMBtn, GeneralBtn;
    Ref<SceneObject> BGMBtnOn, BGMBtnOff, GeneralBtnOn, GeneralBtnOff;
    SettingToggles settingToggles;
    std::vector<std::function<void()>> refreshes;  // of each choice
};

}  // namespace client
