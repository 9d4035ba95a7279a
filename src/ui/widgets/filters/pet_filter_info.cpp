#include "ui/widgets/filters/pet_filter_info.h"

#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(PetFilterInfo)

void PetFilterInfo::ShowBadge(const Ref<Image>& badge, const Sprites& sprites, int value, int firstValue) {
    if (!badge) return;
    badge->Object().SetActive(value != 0);
    const auto place = size_t(value - firstValue);
    if (value > 0 && place < sprites.size()) badge->SetSprite(sprites[place]);
}

void PetFilterInfo::Refresh() {
    all->SetActive(petFilter.IsAll());
    ShowBadge(elementImage, elementSprites, petFilter.element, 0);
    ShowBadge(strategyImage, strategySprites, petFilter.strategy, 0);
    ShowBadge(rarityImage, raritySprites, petFilter.rarity, 0);
    ShowBadge(generationImage, generationSprites, enableGenerationFilter ? petFilter.generation : 0, 1);
    ShowBadge(awakeningImage, awakeningSprites, enableAwakeningFilter ? petFilter.awakening : 0, 1);
    if (filterAction) filterAction();
}

}  // namespace client
