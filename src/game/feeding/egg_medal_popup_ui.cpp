#include "game/feeding/egg_medal_popup_ui.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/training/training_texts.h"
#include "game/training/widgets/training_modules.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(EggMedalPopupUI)

void EggMedalPopupUI::Open(const HatchData& box) {
    Object().SetActive(true);
    beastIcon->SetPetDisplay(CreatureOf(box).Id());
    NameTxt->SetText(CreatureName(box));
    medals->RefreshUI(box);
}

}  // namespace client
