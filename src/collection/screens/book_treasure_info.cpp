/*
 * Fills the page with one treasure, leaving out the effects when it has no abilities.
 */
#include "collection/screens/book_treasure_info.h"

#include "engine/scene/register.h"
#include "engine/ui/control.h"
#include "game/pets/treasure.h"
#include "game/pets/widgets/treasure_info.h"

namespace client {

REGISTER(BookTreasureInfo)

void BookTreasureInfo::Show(const Treasure& treasure) {
    info->SetUp(treasure);
    ShowSources(resourceGroup, sources, treasure.data.SourceStr());
    effectGroup->SetActive(!treasure.data.abilities.empty());
    // Sections switched off for the former treasure are on again for this one.
    for (const auto& title : sections) title->SetOnSilently(true);
}

}  // namespace client
