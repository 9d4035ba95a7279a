/*
 * Puts a pet on its icon and gives each of its drop weights an item icon; the item's id is passed
 * on, the weight itself is not.
 */
#include "game/farm/screens/idle_income_strip.h"

#include "engine/scene/register.h"
#include "game/farm/idle_income.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(IdleInComeStrip)

void IdleInComeStrip::Set(const Pet& pet) {
    beastIcon->SetPet(pet);
    items.Fill(IdleInCome::DropWeightsOf(pet),
               [](ItemIcon& icon, const IdleInCome::DropWeight& drop) { icon.SetItemByIdleIncomeStrip(drop.itemId); });
}

}  // namespace client
