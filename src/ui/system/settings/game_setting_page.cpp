/*
 * Binds groups of toggles to stored settings. Created and its helpers pass a group to Add with one
 * function that reads the chosen place and one that stores it: the second runs on a choice, the
 * first is kept in refreshes until ForceRefreshUI calls it to light the right toggle. Display mode
 * and resolution share ApplyResolution, which reads both back from storage, so a choice has to be
 * stored before it is applied. The sound buttons stand apart and are redrawn by RefreshMusic.
 */
#include "ui/system/settings/game_setting_page.h"

#include <algorithm>

#include "app/core_system.h"
#include "app/settings/config_setting.h"
#include "core/settings/player_setting.h"
#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(GameSettingPage)

namespace {

using Shown = PlayerSetting::Display;
using Heard = PlayerSetting::Volume;

constexpr const char* DisplayFullscreenKey = "GAME_SETTING_DISPLAY_FULLSCREEN";
Setting<int> resolutionIndex{"GAME_SETTING_RESOLUTION_INDEX", 1};

bool IsFullscreen() {
    // Until a mode has been saved, the present state of the screen counts.
    return LocalRecord::Load<bool>(DisplayFullscreenKey, Screen::Now().isFullScreen);
}

int ResolutionIndex() {
    // An index saved for a longer list falls back to the last entry: 7 among three resolutions
    // becomes 2. The list must not be empty, or the clamp has no valid range.
    return std::clamp(resolutionIndex(), 0, int(ConfigSetting::Get().resolutions.size()) - 1);
}

void ApplyResolution(std::string_view what) {
    const auto size = ConfigSetting::Get().resolutions.at(size_t(ResolutionIndex()));
    Screen::SetResolution(size.x, size.y, IsFullscreen());
    Log::Info("{} {}x{}", what, size.x, size.y);
}

}  // namespace

void GameSettingPage::Created() {
    for (const auto& [button, setting] : {std::pair(BGMBtn, &Heard::BgmVolume), {GeneralBtn, &Heard::GeneralVolume}})
        Extensions::On(*button, [this, setting = setting] {
            setting->Set(!(*setting)());
            RefreshMusic();
        });

    const auto& groups = settingToggles;
    // The number stored is the place itself. The inner functions outlive this call and go on
    // referring to the setting, which must therefore live as long as the page.
    const auto addNumber = [this](const ToggleChoice& toggles, Setting<int>& setting) {
        Add(
            toggles, [&] { return setting(); }, [&](int place) { setting.Set(place); });
    };
    // The first toggle stands for on and the second for off, so true is place 0.
    const auto addSwitch = [this](const ToggleChoice& toggles, Setting<bool>& setting) {
        Add(
            toggles, [&] { return setting() ? 0 : 1; }, [&](int place) { setting.Set(place == 0); });
    };
    AddCharacters();
    // The three places store 0, 5 and 10. Other counts fall into a range when read: 3 lights the
    // second toggle, 8 the third.
    Add(
        groups.petToggles, [] { return Shown::PetViewCount() < 1   ? 0
                                       : Shown::PetViewCount() < 6 ? 1
                                                                   : 2; },
        [](int place) { Shown::SetPetViewCount(place * 5); });
    addNumber(groups.fashionToggles, Shown::showWeaponAvatar);
    addSwitch(groups.myNameToggles, Shown::showSelfName);
    addSwitch(groups.otherPlayerNameToggles, Shown::showOtherName);
    addNumber(groups.petNameToggles, Shown::showPetName);
    addSwitch(groups.battleCameraToggles, PlayerSetting::Fight::BattleCamera);
    AddControls();
    AddDisplay();
}

void GameSettingPage::Add(const ToggleChoice& toggles, std::function<int()> stored,
                          const std::function<void(int)>& store) {
    if (toggles.empty()) return;
    OnChoice(toggles, store);
    // This keeps a reference to the group, which must be a member of the page and no temporary
    // list. The clamp stops a stored number beyond the group from naming a toggle that is not
    // there.
    refreshes.push_back([&toggles, stored = std::move(stored)] {
        ShowChoice(toggles, std::clamp(stored(), 0, int(toggles.size()) - 1));
    });
}

void GameSettingPage::AddCharacters() {
    const auto& toggles = settingToggles.characterToggles;
    // The number of toggles decides what the group means: two switch between window and full
    // screen, three choose which characters are seen.
    if (toggles.size() == 2) {
        Add(
            toggles, [] { return IsFullscreen() ? 1 : 0; },
            [](int place) {
                LocalRecord::Save(DisplayFullscreenKey, place == 1);
                ApplyResolution(place == 1 ? "[顯示模式切換] 全螢幕" : "[顯示模式切換] 視窗化");
            });
    } else if (toggles.size() == 3) {
        // Reading can also write: a stored 1 whose toggle is switched off becomes 0 for good, so a
        // mere refresh may change the setting.
        const auto stored = [&toggles] {
            // Who chose the family, where that can no longer be chosen, sees everyone.
            if (Shown::characterViewCount() == 1 && !toggles[1]->Object().IsSwitchedOn())
                Shown::characterViewCount.Set(0);
            return Shown::characterViewCount();
        };
        Add(toggles, stored, [](int place) { Shown::characterViewCount.Set(place); });
    } else if (toggles.empty()) {
        Log::Error("[GameSettingPage] 顯示/廣場顯示切換按鈕尚未指派。");
    } else {
        Log::Error(
            "[GameSettingPage] 顯示/廣場顯示切換按鈕數量不符合預期，目前 {} 個，預期 "
            "2（視窗化/全螢幕）或 3（all/family/self）。",
            toggles.size());
    }
}

void GameSettingPage::AddControls() {
    const auto& toggles = settingToggles.GamePadToggles;
    if (!toggles.empty() && toggles.size() < 4)
        return Log::Error(
            "[GameSettingPage] 虛擬搖桿切換按鈕數量不足，目前 {} 個，預期 "
            "4（ClickToMove/UnfixedHideUI/Unfixed/Fixed）。",
            toggles.size());
    // One choice is made of two settings: place 0 stores neither gamepad nor hiding, place 1
    // stores both.
    Add(
        toggles, [] { return !Shown::UseVirtualGamePad() ? 0
                             : Shown::HideUIWhenMoving() ? 1
                                                         : 3; },
        [](int place) {
            Shown::SetUseVirtualGamePad(place != 0);
            Shown::SetHideUIWhenMoving(place == 1);
        });
}

void GameSettingPage::AddDisplay() {
    const auto& rates = settingToggles.FPSToggles;
    // A wrong count is logged without leaving, so the resolutions below are still set up.
    if (rates.size() == 1)
        Log::Error("[GameSettingPage] FPS 切換按鈕數量不足，目前 {} 個，預期至少 2（30/60）。", rates.size());
    else
        Add(
            rates, [] { return Shown::targetFrameRate() == 60 ? 1 : 0; },
            [](int place) {
                Shown::targetFrameRate.Set(place == 1 ? 60 : 30);
                CoreSystem::SetTargetFrameRate(0, Shown::targetFrameRate(), 1);
            });

    const auto& resolutions = settingToggles.resolutionToggles;
    if (!resolutions.empty() && resolutions.size() < 3)
        return Log::Error("[GameSettingPage] 解析度切換按鈕尚未指派或數量不足，目前 {} 個，預期 3。",
                          resolutions.size());
    Add(resolutions, ResolutionIndex, [](int place) {
        resolutionIndex.Set(place);
        ApplyResolution("[解析度切換]");
    });
}

void GameSettingPage::ForceRefreshUI() {
    RefreshMusic();
    for (const auto& refresh : refreshes) refresh();
}

void GameSettingPage::RefreshMusic() {
    BGMBtnOn->SetActive(Heard::BgmVolume());
    BGMBtnOff->SetActive(!Heard::BgmVolume());
    GeneralBtnOn->SetActive(Heard::GeneralVolume());
    GeneralBtnOff->SetActive(!Heard::GeneralVolume());
}

}  // namespace client
