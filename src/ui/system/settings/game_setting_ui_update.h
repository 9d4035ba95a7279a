#pragma once

#include "app/settings/display_choice.h"
#include "ui/system/settings/toggle_choice.h"

namespace engine {
class Label;
}

namespace client {

/// What the player can set on the page of the game, to be able to put it back.
struct GameSettingSnapshot {
    bool bgmVolume, generalVolume, showSelfName, showOtherName;
    int showPetName, petViewCount, showWeaponAvatar, characterViewCount;

    static GameSettingSnapshot Take();
    void Restore() const;
    bool operator==(const GameSettingSnapshot&) const = default;
};

/// The pages of view and sound, and the buttons that save, close and leave. Choices act at once; closing asks whether
/// they are to stay.
class GameSettingUIUpdate : public Component {
    DESCRIBE(GameSettingUIUpdate, Component,
             FIELDS(ViewSettingTag, SoundSettingTag, toggles, togglesText, togglesResolutions, togglesFps,
                    OPTIONAL(modeGroup), OPTIONAL(resolutionGroup), OPTIONAL(movingViewGroup),
                    OPTIONAL(virtualJoystickGroup), sliderMusic, sliderSound, musicText, soundText),
             OPERATIONS(OnMinusMusic, OnAddMusic, OnMinusSound, OnAddSound, OnSaveSetting, OnClose, OnLeave,
                        ShowGameSettingCloseConfirm))

 public:
    void OnMinusMusic() { sliderMusic->SetValue(sliderMusic->Value() - 0.01f); }
    void OnAddMusic() { sliderMusic->SetValue(sliderMusic->Value() + 0.01f); }
    void OnMinusSound() { sliderSound->SetValue(sliderSound->Value() - 0.01f); }
    void OnAddSound() { sliderSound->SetValue(sliderSound->Value() + 0.01f); }
    void OnSaveSetting();
    /// Only asks; the screen closes by itself.
    void OnClose();
    void OnLeave();
    /// Asks whether the changes to the page of the game are to stay.
    void ShowGameSettingCloseConfirm();

 private:
    struct Volumes {
        float music, sound;
        static Volumes Stored();
        void Save() const;
        bool LooksLike(const Volumes& other) const;
    };

    void Created() override;
    void Enabled() override { gameSettingSnapshot = GameSettingSnapshot::Take(); }
    void InitDisplay();
    void InitSound();
    static Task<> Save(std::optional<DisplayChoice> display, std::optional<Volumes> volumes);
    Task<> SaveAndGoBack(std::optional<DisplayChoice> display, std::optional<Volumes> volumes);

    Ref<Toggle> ViewSettingTag, SoundSettingTag;
    ToggleChoice toggles, togglesResolutions, togglesFps;
    std::vector<Ref<Label>> togglesText;
    Ref<SceneObject> modeGroup, resolutionGroup, movingViewGroup, virtualJoystickGroup;
    Ref<Slider> sliderMusic, sliderSound;
    Ref<Label> musicText, soundText;
    DisplayChoice display{};
    Volumes volumes{};
    GameSettingSnapshot gameSettingSnapshot{};
};

}  // namespace client
