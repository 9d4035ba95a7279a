/*
 * Carries the player's choice of window size, frame rate and fullscreen between the stored
 * settings and the screen. Save checks the choice, stores it, applies it and then waits for the
 * end of the frame.
 */
#include "app/settings/display_choice.h"

#include "app/core_system.h"
#include "app/settings/config_setting.h"
#include "core/settings/player_setting.h"
#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/task/waits.h"

namespace client {

using Shown = PlayerSetting::Display;

DisplayChoice DisplayChoice::Stored() {
    return {Shown::gameResolutions(), Shown::targetFrameRate(), Shown::isGameFull()};
}

bool DisplayChoice::IsOffered() const {
    // With three resolutions the places 0 to 2 pass; the check must come before the list is
    // indexed.
    return size >= 0 && size < int(ConfigSetting::Get().resolutions.size());
}

void DisplayChoice::ShowSize() const {
    if (!IsOffered() || !Screen::Now().hasWindow) return;
    const auto wanted = ConfigSetting::Get().resolutions[size_t(size)];
    Screen::SetResolution(wanted.x, wanted.y, isFullscreen);
}

Task<> DisplayChoice::Save(DisplayChoice chosen) {
    // A size out of range drops the whole choice, frame rate and fullscreen included.
    if (!chosen.IsOffered()) {
        Log::Error("[GameSettingUIUpdate] 解析度索引超出範圍，myResolution={}", chosen.size);
        co_return;
    }
    Shown::isGameFull.Set(chosen.isFullscreen);
    Shown::gameResolutions.Set(chosen.size);
    Shown::targetFrameRate.Set(chosen.fps);
    chosen.ShowSize();
    CoreSystem::SetTargetFrameRate(0, chosen.fps, 1);
    co_await EndOfFrame();
}

}  // namespace client
