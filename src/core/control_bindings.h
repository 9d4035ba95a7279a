#pragma once

#include "core/audio_ctrl.h"
#include "core/string_tool.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/slider.h"

namespace client {

enum class ButtonClickSoundType {
    None = 0,
    Common = 1,
    Close = 2,
    IncreaseAmount = 3,
    DecreaseAmount = 4,
    Block = 5,
    Confirm = 6,
    Training = 7,
};
enum class ToggleClickSoundType { None = 0, Common = 1 };

/// Screens bind their controls by these. Each replaces what code bound before, so a screen may bind at every opening,
/// and adds the control's sound.
namespace Extensions {

/// Empty for no sound.
std::string SoundOf(ButtonClickSoundType type);
std::string SoundOf(ToggleClickSoundType type);
void PlaySound(const std::string& id);
inline void PlaySound(ButtonClickSoundType type) {
    PlaySound(SoundOf(type));
}

void On(Button& button, std::function<void()> clicked, const std::string& soundId);
inline void On(Button& button, std::function<void()> clicked,
               ButtonClickSoundType sound = ButtonClickSoundType::Common) {
    // A plain button has no sound of training.
    On(button, std::move(clicked), sound == ButtonClickSoundType::Training ? "" : SoundOf(sound));
}

void On(Toggle& toggle, std::function<void(bool)> changed, const std::string& onSound, const std::string& offSound);
inline void On(Toggle& toggle, std::function<void(bool)> changed,
               ToggleClickSoundType on = ToggleClickSoundType::Common,
               ToggleClickSoundType off = ToggleClickSoundType::None) {
    On(toggle, std::move(changed), SoundOf(on), SoundOf(off));
}

/// Of several toggles only that one is on from now; no event is raised.
void SetOnly(const std::vector<Ref<Toggle>>& toggles, size_t place);
/// The place of the first one that is on.
std::optional<int> FirstOn(const std::vector<Ref<Toggle>>& toggles);

void On(ScrollArea& area, std::function<void(glm::vec2)> moved);
void On(Slider& slider, std::function<void(float)> changed);

enum class InputEvents { Changed = 0, Ended = 1, Selected = 2, Deselected = 3 };
void On(InputField& field, InputEvents event, std::function<void(const std::string&)> callback);

}  // namespace Extensions

struct ButtonExtension {
    /// Makes a button deaf for that long, and gives it back.
    static Task<Ref<Button>> Clear(Ref<Button> button, int milliseconds = 100);
};

}  // namespace client
