/*
 * Switches each image of a row on while its index is below the count, so 0 hides the whole row.
 */
#include "game/feeding/star_group.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(StarGroup)

void StarGroup::SetStar(int count) {
    for (size_t i = 0; i < images.size(); ++i) images[i]->Object().SetActive(int(i) < count);
}

}  // namespace client
