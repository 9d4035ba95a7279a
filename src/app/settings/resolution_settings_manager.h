#pragma once

#include <glm/vec2.hpp>

#include "ui/framework/panel.h"

namespace engine {
class Dropdown;
class Toggle;
}  // namespace engine

namespace client {

using namespace engine;

/// Lets the player choose among the display's 16 : 9 resolutions, until the program ends. Nothing changes before the
/// button is pressed.
class ResolutionSettingsManager : public Panel {
    DESCRIBE(ResolutionSettingsManager, Panel,
             FIELDS(resolutionDropdown, fullscreenToggle, width, height, isFullscreen),
             OPERATIONS(Open, BtnSetResolution))

 public:
    void Open() { Object().SetActive(true); }
    void BtnSetResolution();

 private:
    void Started() override;

    Ref<Dropdown> resolutionDropdown;
    Ref<Toggle> fullscreenToggle;
    int width = 1920, height = 1080;
    bool isFullscreen = true;
    std::vector<glm::ivec2> resolutions;
};

}  // namespace client
