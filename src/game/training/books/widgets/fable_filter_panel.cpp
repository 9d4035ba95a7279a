/*
 * Collects the ticked properties into a set, which is empty when nothing is ticked, and tells the
 * owner when the player confirms.
 */
#include "game/training/books/widgets/fable_filter_panel.h"

#include "engine/scene/register.h"
#include "engine/ui/control.h"

namespace client {

REGISTER(FableFilterToggle)
REGISTER(FableFilterPanel)

std::set<FableProperty> FableFilterPanel::GetFilters() const {
    std::set<FableProperty> ticked;
    for (const auto& one : toggles)
        if (one->toggle->IsOn()) ticked.insert(one->property);
    return ticked;
}

void FableFilterPanel::OnBtn() {
    // The owner reads the filters inside this call, before the panel closes.
    if (action) action();
    OnClose();
}

/// The books change once the player confirms.
void FableFilterPanel::OnRest() {
    for (const auto& one : toggles) one->toggle->SetOn(false);
}

}  // namespace client
