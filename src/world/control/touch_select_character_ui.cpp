/*
 * Shows a button for each character in the argument; a click closes the window and then runs that
 * character's action.
 */
#include "world/control/touch_select_character_ui.h"

#include "app/const.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/framework/neighbours.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TouchSelectCharacterUI)

void TouchSelectCharacterUI::OnShow(const Arg& obj) {
    moveHold.Begin();
    Tell(&IMyCharacter::StopMePlayerMove, false);
    // While this is set TouchCtrl drops its press, so the taps made here do not also walk the
    // player; OnClose has to clear it again.
    Const::Get().isDialogue = true;
    options.Fill(obj.To<std::vector<SelectCharacterType>>(),
                 [this](ButtonPlus& option, const SelectCharacterType& who) {
                     ShowAsWritten(*option.Object().GetBelow<Label>(Among::All), who.name);
                     Extensions::On(option, [this, meet = who.action] {
                         const auto chosen = meet;  // closing may take this button away
                         Close();
                         chosen();
                     });
                 });
}

void TouchSelectCharacterUI::OnClose() {
    Const::Get().isDialogue = false;
}

}  // namespace client
