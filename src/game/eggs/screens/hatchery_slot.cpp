/*
 * Draws one hatchery box in small and marks the chosen one with its marks and a slight growth.
 */
#include "game/eggs/screens/hatchery_slot.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "game/pets/beast_data.h"

namespace client {

REGISTER(HatcherySlot)

void HatcherySlot::Show(const HatcheryBox& box) {
    // An unknown kind has no pet, and the icon keys below are read through it.
    const bool isCreature = box.state == HatcheryBox::Creature && box.pet;
    lockIcon->SetActive(box.state == HatcheryBox::Locked);
    emptyIcon->SetActive(box.state == HatcheryBox::Empty);
    eggIcon->Show(box.EggPicture());
    mobIcon->Show(isCreature ? box.pet->IconKey() : "");
    strategyIcon->Show(isCreature ? box.pet->StrategyIconKey() : "");
    rareIcon->Show(box.RarityFrame());
}

void HatcherySlot::Select(bool selected) {
    for (const auto& mark : selectMarks) mark->SetActive(selected);
    // The same selection again stops here, so the tween doesn't restart.
    if (std::exchange(isSelected, selected) == selected) return;
    // Ends a growth still running before another one takes over the scale.
    growth.Kill();
    growth = TweenScale(GetTransform(), glm::vec3(selected ? 1.08f : 1), 0.15f).SetEase(Ease::OutBack);
}

}  // namespace client
