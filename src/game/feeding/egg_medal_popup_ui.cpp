/*
 * Shows the medals of a creature's kind and, for a tapped one, the attribute gains it requires.
 * Opening starts with no medal picked and gives each button its own copy of the gains; a tap then
 * looks the medal up and fills the requirement block, which takes turns with the empty notice.
 */
#include "game/feeding/egg_medal_popup_ui.h"

#include "core/color_tool.h"
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "data/tables/rows/book_pet_medal.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/training/training_texts.h"
#include "game/training/widgets/training_modules.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(EggMedalPopupUI)

void EggMedalPopupUI::Open(const HatchData& box, const std::array<int, 6>& gained) {
    Object().SetActive(true);
    const auto petId = CreatureOf(box).Id();
    beastIcon->SetPetDisplay(petId);
    NameTxt->SetText(CreatureName(box));
    medals->RefreshUI(box);
    ResetPetMedalData();
    // Medals count from 1, so button 0 stands for medal 1.
    for (size_t i = 0; i < medalButtons.size(); ++i)
        Extensions::On(*medalButtons[i],
                       [this, petId, medal = int(i) + 1, gained] { SetPetMedalData(petId, medal, gained); });
}

void EggMedalPopupUI::SetPetMedalData(const std::string& petId, int medal, const std::array<int, 6>& gained) {
    const auto* row = FindMedal(petId, medal);
    if (!row) return ResetPetMedalData();
    const std::array needed{row->attr_1, row->attr_2, row->attr_3, row->attr_4, row->attr_5, row->attr_6};
    bool isMet = true;
    for (size_t i = 0; i < needed.size(); ++i) {
        const bool isEnough = gained[i] >= needed[i];
        // A requirement of 0 or less can't spoil the medal, even against a negative gain; its row
        // is hidden below. With 5 needed and 3 gained, the number turns red and the medal counts
        // as unmet.
        isMet = isMet && (isEnough || needed[i] <= 0);
        text_requirement[i]->SetText(Format("<color={0}>{1} ↑</color>", isEnough ? "white" : "red", needed[i]));
        text_requirement[i]->Object().Parent()->SetActive(needed[i] > 0);
    }
    requirement_content->SetText(Text("Incubate_10001", Text(row->qq_id)));
    medalIcon->Show(MedalIconKey(medal));
    medalIcon->SetMaterial(isMet ? nullptr : ColorTool::ColorManager().GrayScaleMaterial);
    requirement->SetActive(true);
    noneMedalObj->SetActive(false);
}

void EggMedalPopupUI::ResetPetMedalData() {
    requirement->SetActive(false);
    noneMedalObj->SetActive(true);
}

}  // namespace client
