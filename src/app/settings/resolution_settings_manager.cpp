/*
 * Fills a dropdown with the display's 16 : 9 sizes and keeps what the player picks in width,
 * height and isFullscreen. Only BtnSetResolution hands these to the screen, then closes the panel.
 */
#include "app/settings/resolution_settings_manager.h"

#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"

namespace client {

REGISTER(ResolutionSettingsManager)

void ResolutionSettingsManager::Started() {
    std::vector<std::string> texts;
    int current = 0;
    for (const auto size : Screen::Now().resolutions) {
        // Multiplied crosswise to stay with whole numbers: 1920 x 1080 gives 17280 on both sides,
        // while 1366 x 768 gives 12294 and 12288 and is left out.
        if (size.x * 9 != size.y * 16) continue;
        // Taken before the size is added, so it is the place in the filtered list, which the
        // dropdown shares.
        if (size == Screen::Now().size) current = int(resolutions.size());
        resolutions.push_back(size);
        texts.push_back(fmt::format("{} x {}", size.x, size.y));
    }
    const auto choose = [this](int index) {
        width = resolutions[size_t(index)].x;
        height = resolutions[size_t(index)].y;
    };
    if (!resolutions.empty()) choose(current);
    resolutionDropdown->SetOptions(std::move(texts));
    resolutionDropdown->SetValueSilently(current);
    resolutionDropdown->changed.Add([choose, this](int index) {
        choose(index);
        Log::Info("設置解析度為: {}x{}, 全螢幕: {}", width, height, Screen::Now().isFullScreen);
    });
    fullscreenToggle->SetOnSilently(isFullscreen);
    fullscreenToggle->changed.Add([this](bool isOn) {
        isFullscreen = isOn;
        Log::Info("設置全螢幕模式為: {}", isOn);
    });
}

void ResolutionSettingsManager::BtnSetResolution() {
    Screen::SetResolution(width, height, isFullscreen);
    Close();
}

}  // namespace client
