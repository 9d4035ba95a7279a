/*
 * Shows the pet list's current choice as badges, then calls the action the screen has set, so the
 * list is told after the badges are up to date.
 */
#include "ui/widgets/filters/pet_filter_info.h"

#include "engine/asset/sprite.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "ui/widgets/filters/filter_parts.h"

namespace client {

REGISTER(PetFilterInfo)

void PetFilterInfo::Refresh() {
    using FilterParts::ShowBadge;
    all->SetActive(petFilter.IsAll());
    ShowBadge(elementImage, elementSprites, petFilter.element);
    ShowBadge(strategyImage, strategySprites, petFilter.strategy);
    ShowBadge(rarityImage, raritySprites, petFilter.rarity);
    // A filter that is not enabled passes 0, which hides its badge whatever value is stored.
    // Sprites start at 1 here, so generation 2 shows the second.
    ShowBadge(generationImage, generationSprites, enableGenerationFilter ? petFilter.generation : 0, 1);
    ShowBadge(awakeningImage, awakeningSprites, enableAwakeningFilter ? petFilter.awakening : 0, 1);
    if (filterAction) filterAction();
}

}  // namespace client
