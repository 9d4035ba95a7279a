/*
 * Lets the player pick which known skill makes room for a new one. Show fills the new skill and
 * the numbered slots, locks those that may not go, and preselects one through Choose, which clicks
 * use as well. The result stays in chosenSlot until the next Show or click.
 */
#include "game/training/screens/training_event_skill_replacement_panel.h"

#include <algorithm>

#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(TrainingEventSkillReplacementPanel)

void TrainingEventSkillReplacementPanel::Show(const HatchData& box, const std::string& newSkill) {
    const SkillSlots known = box.pet ? box.pet->skills : SkillSlots();
    ShowSkill(*skillIconGet, *skillInfoGet, newSkill);
    skillIconGet->MarkAsSuperior(Supersedes(newSkill, known));

    const auto isSuperseded = [&](const auto& slot) { return slot.second.data.SuperiorSkillId() == newSkill; };
    const int last = int(skillIconsReplace.size());
    // Looks just at the slots that have a button. A superseded skill beyond them would otherwise
    // lock each button there is.
    const bool mustSupersede =
        std::any_of(known.begin(), known.upper_bound(last), [&](const auto& slot) { return isSuperseded(slot); });
    for (int slot = 1; slot <= last; ++slot) {
        const auto skill = known.find(slot);
        const bool isKnown = skill != known.end();
        const size_t i = size_t(slot) - 1;
        ShowSkill(*skillIconsReplace[i], *skillInfoReplace[i], isKnown ? skill->second.data.Id() : "");
        // If slot 1 holds the superseded skill, slot 2 is locked even when it is empty.
        const bool isLocked = mustSupersede && !(isKnown && isSuperseded(*skill));
        skillIconsReplace[i]->SetGrayscale(isLocked);
        skillButtons[i]->SetInteractable(!isLocked);
        Extensions::On(*skillButtons[i], [this, slot] { Choose(slot); });
    }

    // Preselects the superseded skill, or else the least rare: rarities 3 and 2 give slot 2, and a
    // tie gives the lower slot. A creature without skills gets slot 1, and min keeps the number
    // within the buttons.
    auto worst = std::ranges::find_if(known, isSuperseded);
    if (worst == known.end())
        worst = std::ranges::min_element(known, {}, [](const auto& slot) { return slot.second.data.Rarity(); });
    Choose(worst == known.end() ? 1 : std::min(worst->first, last));
}

void TrainingEventSkillReplacementPanel::ShowSkill(SkillIcon& icon, Label& info, const std::string& skill) {
    if (IsInvalid(skill)) {
        icon.SetEmpty();
        return info.SetText(InLanguage("空的技能格", "An empty slot"));
    }
    // Has to come before the text, which is read from the icon's own skillData.
    icon.SetSkill(skill);
    info.SetText(Text(icon.skillData.Description()));
}

void TrainingEventSkillReplacementPanel::Choose(int slot) {
    chosenSlot = slot;
    for (size_t i = 0; i < skillSelectedFrames.size(); ++i) skillSelectedFrames[i]->SetActive(int(i) + 1 == slot);
}

}  // namespace client
