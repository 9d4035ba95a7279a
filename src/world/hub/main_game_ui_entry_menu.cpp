/*
 * Fills a floating menu with the options offered at a house and places it there, kept within the
 * screen. A press on a row hands its command to the caller's callback, and a press outside goes to
 * a callback of its own.
 */
#include "world/hub/main_game_ui_entry_menu.h"

#include <algorithm>

#include "core/data_tools.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(MainGameUIEntryMenuOption)
REGISTER(MainGameUIEntryMenu)

void MainGameUIEntryMenu::Show(const ButtonPlus& house, const std::vector<Option>& offered, const Picked& picked,
                               std::function<void()> pressedOutside) {
    Object().SetActive(true);
    Extensions::On(*outsideCloser, std::move(pressedOutside));
    options.Fill(offered, [&](MainGameUIEntryMenuOption& row, const Option& option) {
        // Each row keeps its own copy of the callback and the command, because the arguments of
        // Show may be gone when it is pressed.
        row.label->SetText(StringExtensions::ParsingQQID(option.text));
        Extensions::On(*row.button, [picked, command = option.command] { picked(command); });
    });
    // The panel needs its new size now, as PlaceAt measures it.
    LayoutNow(panel->Object());
    PlaceAt(house);
}

/// Beside it, as far as the screen goes.
void MainGameUIEntryMenu::PlaceAt(const ButtonPlus& house) {
    constexpr float margin = 16;
    const auto* anchor = house.Object().FindDeep("MenuAnchor");
    panel->SetPosition((anchor ? *anchor : house.Object()).GetTransform().Position());
    const auto screen = Rect().Bounds(), taken = panel->BoundsIn(Rect());
    // The limits hold for the panel's lower left corner. On a screen from 0 to 1000, a panel 300
    // wide may start between 16 and 684, so one at 800 moves left by 116.
    const glm::vec2 lowest = screen.LowerLeft() + margin, highest = screen.UpperRight() - margin - taken.Size();
    // For a panel larger than the screen highest would fall below lowest; the maximum keeps the
    // range valid and the lower left corner in sight.
    const auto corner = glm::clamp(taken.LowerLeft(), lowest, glm::max(lowest, highest));
    panel->SetLocalPosition(panel->LocalPosition() + glm::vec3(corner - taken.LowerLeft(), 0));
}

ButtonPlus* MainGameUIEntryMenu::OptionButton(size_t index) const {
    return Object().IsActive() && index < options.Size() ? options[index].button.Get() : nullptr;
}

}  // namespace client
