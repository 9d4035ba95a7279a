/*
 * Passes the treasure it is opened with to treasureInfo, and closes at once when given none.
 */
#include "game/pets/screens/treasure_common_ui.h"

#include "engine/scene/register.h"
#include "game/pets/treasure.h"

namespace client {

REGISTER(TreasureCommonUI)

void TreasureCommonUI::OnShow(const Arg& shown) {
    const auto* treasure = shown.As<Treasure>();
    if (!treasure) return Close();
    treasureInfo->SetUp(*treasure);
}

}  // namespace client
