/*
 * Shows a treasure list's choice as badges, hidden for a value of 0, and then calls the screen's
 * action if there is one.
 */
#include "ui/widgets/filters/treasure_filter_info.h"

#include "engine/asset/sprite.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "ui/widgets/filters/filter_parts.h"

namespace client {

REGISTER(TreasureFilterInfo)

void TreasureFilterInfo::Refresh() {
    all->SetActive(treasureFilter.IsAll());
    FilterParts::ShowBadge(typeImage, typeSprites, treasureFilter.type);
    FilterParts::ShowBadge(rarityImage, raritySprites, treasureFilter.rarity);
    if (filterAction) filterAction();
}

}  // namespace client
