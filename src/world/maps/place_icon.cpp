/*
 * Registers the map icons and fills the one for resource places, where a sweep that is not
 * possible merely looks disabled.
 */
#include "world/maps/place_icon.h"

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/stages/episode.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(PlaceIcon)
REGISTER(AdventurePlaceIcon)
REGISTER(ExplorePlaceIcon)
REGISTER(TowerPlaceIcon)
REGISTER(ResourcePlaceIcon)

void ResourcePlaceIcon::SetData(const Episode& episode) {
    clear->SetActive(episode.clear);
    objTicket->SetActive(false);
    const bool hasTries = episode.timesLeft + Player().GetMaterialAmount(episode.ExpendItemId()) > 0;
    // Free tries and tickets add up, so 0 and 2 suffice, but without a cleared stage there is
    // nothing to repeat.
    const bool canSweep = hasTries && !episode.latestClear.empty() && episode.latestClear != StageData::neverId;
    image->SetSprite(canSweep ? enabledSweepButtonSprite : disabledSweepButtonSprite);
    image->SetColor(Color::white);
    text->SetColor(*Color::Read(canSweep ? "#234F0D" : "#414141"));
}

}  // namespace client
