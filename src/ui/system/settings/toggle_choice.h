#pragma once

#include "core/control_bindings.h"
#include "engine/scene/scene_object.h"

namespace client {

/// Toggles of which one is on. Only that one shows its child "after".
using ToggleChoice = std::vector<Ref<Toggle>>;

/// Raises no event. A place beyond the toggles means none.
inline void ShowChoice(const ToggleChoice& toggles, int place) {
    for (int i = 0; i < int(toggles.size()); ++i) {
        toggles[size_t(i)]->SetOnSilently(i == place);
        if (auto* after = toggles[size_t(i)]->Object().Find("after")) after->SetActive(i == place);
    }
}

/// Tells the place of each toggle that is turned on.
inline void OnChoice(const ToggleChoice& toggles, const std::function<void(int place)>& chosen) {
    for (int i = 0; i < int(toggles.size()); ++i)
        Extensions::On(*toggles[size_t(i)], [toggles, chosen, i](bool isOn) {
            if (!isOn) return;
            ShowChoice(toggles, i);
            chosen(i);
        });
}

}  // namespace client
