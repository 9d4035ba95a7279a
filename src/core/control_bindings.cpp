/*
 * Binds callbacks to controls by emptying an event's listeners and adding new ones, so that a
 * later binding replaces the earlier. Buttons and toggles get a sound listener ahead of the
 * caller's own. PlaySound also notes the current frame, and IsHeardNow compares that with the
 * frame in which it is asked.
 */
#include "core/control_bindings.h"

#include "core/heard_now.h"
#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/task/waits.h"

namespace client {

namespace {

struct LastSound {
    int64_t frame = -1;
};
ProcessState<LastSound> lastSound;

/// All fields sound alike.
[[maybe_unused]] const bool doFieldsSound = [] {
    // The hook is a static member, so this one assignment, made while the program's statics are
    // initialized, serves every field.
    InputField::whenAnyChosen = [] { Extensions::PlaySound(Extensions::SoundOf(ToggleClickSoundType::Common)); };
    return true;
}();

}  // namespace

std::string Extensions::SoundOf(ButtonClickSoundType type) {
    switch (type) {
        case ButtonClickSoundType::Common:
            return "20001";
        case ButtonClickSoundType::Close:
            return "20002";
        case ButtonClickSoundType::IncreaseAmount:
            return "20004";
        case ButtonClickSoundType::DecreaseAmount:
            return "20005";
        case ButtonClickSoundType::Block:
            return "20006";
        case ButtonClickSoundType::Confirm:
            return "20007";
        case ButtonClickSoundType::Training:
            return "20300";
        case ButtonClickSoundType::None:
            break;
    }
    // Reached by None through its break, and by a number outside the enum.
    return {};
}

std::string Extensions::SoundOf(ToggleClickSoundType type) {
    return type == ToggleClickSoundType::Common ? "20003" : "";
}

void Extensions::PlaySound(const std::string& id) {
    if (!IsValid(id)) return;
    // Noted only for an id that passed the check, so a silent control does not count as heard.
    lastSound->frame = Clock::Frame();
    AudioCtrl::GetInstance().Play(id);
}

bool Extensions::IsHeardNow() {
    return lastSound->frame == Clock::Frame();
}

void Extensions::On(Button& button, std::function<void()> clicked, const std::string& soundId) {
    button.clicked.RemoveListeners();
    // The id is captured by copy, because the caller's string may be gone by the time of a click.
    button.clicked.Add([soundId] { PlaySound(soundId); });  // first: the call may bind the button anew
    button.clicked.Add(std::move(clicked));
}

void Extensions::On(Toggle& toggle, std::function<void(bool)> changed, const std::string& onSound,
                    const std::string& offSound) {
    toggle.changed.RemoveListeners();
    // With the header's defaults, switching on plays "20003" and switching off passes an empty id.
    toggle.changed.Add([onSound, offSound](bool isOn) { PlaySound(isOn ? onSound : offSound); });
    toggle.changed.Add(std::move(changed));
}

void Extensions::SetOnly(const std::vector<Ref<Toggle>>& toggles, size_t place) {
    // A place beyond the end switches all of them off.
    for (size_t i = 0; i < toggles.size(); ++i) toggles[i]->SetOnSilently(i == place);
}

std::optional<int> Extensions::FirstOn(const std::vector<Ref<Toggle>>& toggles) {
    const auto on = std::ranges::find_if(toggles, [](const auto& toggle) { return toggle->IsOn(); });
    return on == toggles.end() ? std::nullopt : std::optional(int(on - toggles.begin()));
}

void Extensions::On(ScrollArea& area, std::function<void(glm::vec2)> moved) {
    area.changed.RemoveListeners();
    area.changed.Add(std::move(moved));
}

void Extensions::On(Slider& slider, std::function<void(float)> changed) {
    slider.changed.RemoveListeners();
    slider.changed.Add(std::move(changed));
}

void Extensions::On(InputField& field, InputEvents event, std::function<void(const std::string&)> callback) {
    // The order must follow the values of InputEvents, which serve as indexes: Selected = 2 picks
    // field.selected. Only the chosen event loses its listeners; the other three keep theirs.
    BoundEvent<std::string>* const events[] = {&field.changed, &field.ended, &field.selected, &field.deselected};
    auto& bound = *events[static_cast<size_t>(event)];
    bound.RemoveListeners();
    bound.Add(std::move(callback));
}

Task<Ref<Button>> ButtonExtension::Clear(Ref<Button> button, int milliseconds) {
    if (button) button->SetInteractable(false);
    co_await Delay(milliseconds / 1000.0);
    // Tested again after the wait, since the button may have been destroyed meanwhile. The default
    // of 100 milliseconds waits 0.1 seconds.
    if (button) button->SetInteractable(true);
    co_return button;
}

}  // namespace client
