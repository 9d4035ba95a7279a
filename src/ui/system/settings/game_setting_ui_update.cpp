/*
 * Shows the stored display and volume choices, applies and stores a change as it is made, and asks
 * for confirmation on saving and closing. The working copies, display and volumes, are filled in
 * Created() and changed by the handlers; closing compares them with what is stored. The other game
 * settings are covered by a snapshot, taken each time the component is enabled, which a refusal on
 * closing writes back.
 */
#include "ui/system/settings/game_setting_ui_update.h"

#include <algorithm>
#include <cmath>

#include "app/core_system.h"
#include "app/settings/config_setting.h"
#include "core/settings/player_setting.h"
#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/settings/game_setting_page.h"

namespace client {

REGISTER(GameSettingUIUpdate)

namespace {

using Shown = PlayerSetting::Display;
using Heard = PlayerSetting::Volume;

constexpr int frameRates[] = {30, 60, 120};

// 60 gives 1; a rate not in the list, such as 45, gives 3, one past the end. ShowChoice() then
// turns on none of three toggles.
int PlaceOfRate(int rate) {
    return int(std::ranges::find(frameRates, rate) - std::begin(frameRates));
}

/// Halves go to the even neighbour.
int Percent(float volume) {
    // In the default rounding mode 0.125 makes 12.5 and so 12, while 0.375 makes 37.5 and so 38.
    return int(std::nearbyint(volume * 100));
}

void Ask(std::function<void()> confirm, std::function<void()> cancel = {}) {
    ShowConfirm(ConfirmMessageArgs{.title = Text("SYSTEM_410012"),
                                   .content = InLanguage("是否儲存設定?", "Save the settings?"),
                                   .confirm = std::move(confirm),
                                   .cancel = std::move(cancel)});
}

// Lowers the name of each toggle before comparing, so the names passed in must be in lower case.
// Gives the first match, or null when there is none.
Toggle* FindToggle(const SceneObject& row, std::initializer_list<std::string_view> names) {
    for (auto* toggle : row.GetAllBelow<Toggle>(Among::All)) {
        std::string name = toggle->Object().Name();
        std::ranges::transform(name, name.begin(), [](unsigned char c) { return char(std::tolower(c)); });
        if (std::ranges::find(names, name) != names.end()) return toggle;
    }
    return nullptr;
}

void InitSwitch(const SceneObject& row, bool isOn, const std::function<void(bool)>& set) {
    const ToggleChoice choice{FindToggle(row, {"enable", "on"}), FindToggle(row, {"disable", "off"})};
    // ShowChoice() and OnChoice() dereference each toggle, so a missing one must end it here; the
    // row then gets neither state nor handler.
    if (!choice[0] || !choice[1])
        return Log::Error("[GameSettingUIUpdate] {} lacks a toggle to enable or to disable it", row.Name());
    ShowChoice(choice, isOn ? 0 : 1);
    OnChoice(choice, [set](int place) { set(place == 0); });
}

}  // namespace

// ---- what is kept

GameSettingSnapshot GameSettingSnapshot::Take() {
    // The values follow the order of the members. The first four are all bools, so swapping two
    // would still compile and restore the wrong setting.
    return {Heard::BgmVolume(),   Heard::GeneralVolume(), Shown::showSelfName(),     Shown::showOtherName(),
            Shown::showPetName(), Shown::PetViewCount(),  Shown::showWeaponAvatar(), Shown::characterViewCount()};
}

void GameSettingSnapshot::Restore() const {
    Heard::BgmVolume.Set(bgmVolume);
    Heard::GeneralVolume.Set(generalVolume);
    Shown::showSelfName.Set(showSelfName);
    Shown::showOtherName.Set(showOtherName);
    Shown::showPetName.Set(showPetName);
    Shown::SetPetViewCount(petViewCount);
    Shown::showWeaponAvatar.Set(showWeaponAvatar);
    Shown::characterViewCount.Set(characterViewCount);
}

GameSettingUIUpdate::Volumes GameSettingUIUpdate::Volumes::Stored() {
    return {Heard::bgmVolumeChange(), Heard::audioVolumeChange()};
}

void GameSettingUIUpdate::Volumes::Save() const {
    Heard::bgmVolumeChange.Set(music);
    Heard::audioVolumeChange.Set(sound);
}

bool GameSettingUIUpdate::Volumes::LooksLike(const Volumes& other) const {
    // Compares whole percents, as the labels show them: 0.501 and 0.504 both make 50 and count as
    // equal, while 0.504 and 0.506 make 50 and 51 and do not.
    return Percent(music) == Percent(other.music) && Percent(sound) == Percent(other.sound);
}

// ---- the pages

void GameSettingUIUpdate::Created() {
    InitDisplay();
    InitSound();
}

void GameSettingUIUpdate::InitDisplay() {
    if (modeGroup && resolutionGroup) {
        modeGroup->SetActive(Screen::Now().hasWindow);
        resolutionGroup->SetActive(Screen::Now().hasWindow);
    } else {
        Log::Warning("[GameSettingUIUpdate] 手機平台的畫面模式/解析度群組尚未指派（modeGroup / resolutionGroup）。");
    }
    if (movingViewGroup) InitSwitch(*movingViewGroup, Shown::MovingMainUiVisible(), Shown::SetMovingMainUiVisible);
    if (virtualJoystickGroup) {
        virtualJoystickGroup->SetActive(true);
        InitSwitch(*virtualJoystickGroup, Shown::UseVirtualGamePad(), Shown::SetUseVirtualGamePad);
    }

    const auto& offered = Screen::Now().resolutions;
    const auto& sizes = ConfigSetting::Get().resolutions;
    // The shortest list sets the end: with five toggles, five labels and four sizes, this loop
    // leaves the fifth toggle as it is.
    for (size_t i = 0; i < std::min({toggles.size(), togglesText.size(), sizes.size()}); ++i) {
        const auto size = sizes[i];
        const bool isSupported = std::ranges::find(offered, size) != offered.end();
        togglesText[i]->SetText(fmt::format("{} × {}", size.x, size.y));
        togglesText[i]->SetColor(isSupported ? Color::white : Color(1, 0, 0));
        toggles[i]->SetInteractable(isSupported);
        Log::Info("{} x {} 支援狀態: {}", size.x, size.y, isSupported);
    }

    display = DisplayChoice::Stored();
    ShowChoice(toggles, display.size);
    // Despite the name, these toggles choose the screen mode: place 0 is full screen.
    ShowChoice(togglesResolutions, display.isFullscreen ? 0 : 1);
    ShowChoice(togglesFps, PlaceOfRate(display.fps));
    OnChoice(toggles, [this](int place) {
        Log::Info("選擇解析度index : {}", place);
        display.size = place;
        Shown::gameResolutions.Set(place);
        display.ShowSize();
    });
    OnChoice(togglesResolutions, [this](int place) {
        display.isFullscreen = place == 0;
        Log::Info("全螢幕 : {}", display.isFullscreen);
        Shown::isGameFull.Set(display.isFullscreen);
        display.ShowSize();
    });
    OnChoice(togglesFps, [this](int place) {
        // The place is the index of a toggle, so togglesFps must hold no more toggles than
        // frameRates has entries.
        display.fps = frameRates[place];
        Log::Info("設定fps : {}", display.fps);
        Shown::targetFrameRate.Set(display.fps);
        CoreSystem::SetTargetFrameRate(0, display.fps, 1);
    });
}

void GameSettingUIUpdate::InitSound() {
    volumes = Volumes::Stored();
    const auto init = [](Slider& slider, Label& text, float& volume, AudioType type, Setting<float>& stored) {
        slider.SetValueSilently(volume);
        text.SetText(std::to_string(Percent(volume)));
        // The handler outlives this call and keeps references to the label, the member of volumes
        // and the setting, so these must live as long as the slider can call it.
        Extensions::On(slider, [&, type](float value) {
            text.SetText(std::to_string(Percent(value)));
            volume = value;
            AudioCtrl::GetInstance().SetAllSound(type, value);
            stored.Set(value);
        });
    };
    init(*sliderMusic, *musicText, volumes.music, AudioType::BGM, Heard::bgmVolumeChange);
    init(*sliderSound, *soundText, volumes.sound, AudioType::General, Heard::audioVolumeChange);
}

// ---- save, close, leave

Task<> GameSettingUIUpdate::Save(std::optional<DisplayChoice> display, std::optional<Volumes> volumes) {
    // Static and with arguments by value, so it can go on after the component is gone. An empty
    // optional leaves that part untouched.
    if (display) co_await DisplayChoice::Save(*display);
    if (volumes) volumes->Save();
}

Task<> GameSettingUIUpdate::SaveAndGoBack(std::optional<DisplayChoice> newDisplay, std::optional<Volumes> newVolumes) {
    // Taken anew before going back, so that an OnClose() on the way finds no changed game setting
    // to ask about.
    gameSettingSnapshot = GameSettingSnapshot::Take();
    co_await Save(newDisplay, newVolumes);
    UI().Back();
}

void GameSettingUIUpdate::OnSaveSetting() {
    const bool isView = ViewSettingTag->IsOn(), isSound = !isView && SoundSettingTag->IsOn();
    const bool isOther = !isView && !isSound;
    if (isOther && !Object().GetBelow<GameSettingPage>(Among::All))
        Log::Warning("[GameSettingUIUpdate] 找不到 GameSettingPage，將無法處理遊戲分頁儲存確認。");
    std::optional<DisplayChoice> newDisplay;
    std::optional<Volumes> newVolumes;
    // The tab of view or of sound hands over its own part in any case, any other tab only what
    // differs from the stored values.
    if (isView || (isOther && display != DisplayChoice::Stored())) newDisplay = display;
    if (isSound || (isOther && !volumes.LooksLike(Volumes::Stored()))) newVolumes = volumes;
    Ask([self = Ref<GameSettingUIUpdate>(this), newDisplay, newVolumes] {
        // The component may be gone when the player answers, and SaveAndGoBack() writes to its
        // snapshot.
        if (self) self->SaveAndGoBack(newDisplay, newVolumes).Forget();
    });
}

void GameSettingUIUpdate::OnClose() {
    std::optional<DisplayChoice> newDisplay;
    std::optional<Volumes> newVolumes;
    if (display != DisplayChoice::Stored()) newDisplay = display;
    if (!volumes.LooksLike(Volumes::Stored())) newVolumes = volumes;
    const bool isGameChanged = gameSettingSnapshot != GameSettingSnapshot::Take();
    if (!newDisplay && !newVolumes && !isGameChanged) return;
    // The screen is gone when the player answers.
    Ask([=] { Save(newDisplay, newVolumes).Forget(); },
        [isGameChanged, before = gameSettingSnapshot] {
            if (isGameChanged) before.Restore();
        });
}

void GameSettingUIUpdate::ShowGameSettingCloseConfirm() {
    // Confirming leaves the present values as they are. Cancelling writes back all eight from a
    // copy, which doesn't depend on the component still being there.
    Ask([] {}, [before = gameSettingSnapshot] { before.Restore(); });
}

void GameSettingUIUpdate::OnLeave() {
    AskToLeaveGame();
}

}  // namespace client
