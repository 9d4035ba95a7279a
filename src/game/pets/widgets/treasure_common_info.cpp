/*
 * Shows a treasure from two sources: Apply sets the icon from what was prepared, and Refresh reads
 * name, marks and abilities from the player's current data. Only the guid is kept between calls,
 * and packets about treasures lead to Refresh as well.
 */
#include "game/pets/widgets/treasure_common_info.h"

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/widgets/treasure_info.h"
#include "net/mud_client_mgr.h"
#include "ui/widgets/icons/ability_info.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

REGISTER(TreasureCommonInfo)

void TreasureCommonInfo::Created() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&TreasureCommonInfo::Refresh>(packets.CGemUpdate);
    subscriptions.Listen<&TreasureCommonInfo::Refresh>(packets.CGemTag);
}

void TreasureCommonInfo::Apply(const Prepared& next) {
    // Has to be set before Refresh, which finds the treasure by it.
    guid = next.treasure.guid;
    itemIcon->SetTreasure(next.treasure, false);
    Refresh();
}

void TreasureCommonInfo::Refresh() {
    const auto* found = Player().treasures.Find(guid);
    // A treasure that the player no longer has leaves the last contents standing.
    if (!found) return;
    const Treasure& treasure = **found;
    nameText->SetText(Text(treasure.data.Name()));
    formationTip->SetActive(treasure.isFormation);
    refinedTip->SetActive(treasure.IsRefined());
    tagImage->Show(IconAddresses::TagBadge(treasure.tag));
    TreasureInfo::ShowAbilities(abilityInfos, treasure);
}

}  // namespace client
