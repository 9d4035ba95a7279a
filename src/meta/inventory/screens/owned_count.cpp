/*
 * Writes on the label of its own object how much is owned of the item last given to Show, and
 * writes it again whenever the amounts change.
 */
#include "meta/inventory/screens/owned_count.h"

#include "core/number_tools.h"
#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "meta/inventory/owned_amounts.h"

namespace client {

REGISTER(OwnedCount)

void OwnedCount::Created() {
    subscriptions.Listen<&OwnedCount::Refresh>(amountsChanged);
}

void OwnedCount::Show(const ItemBase& item) {
    shown = item;
    // A negative count stands for what is not counted.
    Object().SetActive(ItemTool::MyOwenCount(shown) >= 0);
    Refresh();
}

void OwnedCount::Refresh() {
    Get<Label>()->SetText(Text("400006", UnitConverter::NumUnitToString(ItemTool::MyOwenCount(shown))));
}

}  // namespace client
