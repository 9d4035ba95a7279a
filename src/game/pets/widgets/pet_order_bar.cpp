/*
 * Keeps the player's choice of sorting and turns it into dropdown entries, and back. Pets and
 * treasures each remember their own criterion, while the direction is shared. A choice changes the
 * state first and then calls `changed`, so that the owner can call Arrange and ShowValue at once
 * with the new order.
 */
#include "game/pets/widgets/pet_order_bar.h"

#include <optional>

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(PetOrderBar)

namespace {

/// Text ids, by PetOrder and by TreasureOrder.
constexpr const char* petOptions[] = {"PU000095",   "TEAM000016", "TEAM000022", "TEAM000017", "TEAM000015",
                                      "TEAM000020", "TEAM000018", "TEAM000019", "TEAM000021"};
// The position in each table is the number of the enum value, since ShowOptions and ChangeOption
// cast between the two. Reorder tables and enums together.
constexpr const char* treasureOptions[] = {"TEAM000034", "TEAM000016", "TEAM000022"};

// Empty means that the icon shows no number. Sorting by rarity shows the power.
std::optional<int> ValueOf(const Pet& pet, PetOrder by) {
    switch (by) {
        case PetOrder::GetTime:
            return {};
        case PetOrder::Power:
        case PetOrder::Rarity:
            return pet.Power();
        case PetOrder::Hp:
            return pet.fightQuality.MaxHp;
        case PetOrder::PhysicalAttack:
            return pet.fightQuality.PhysicalAttack;
        case PetOrder::PhysicalDefense:
            return pet.fightQuality.PhysicalDefense;
        case PetOrder::MagicAttack:
            return pet.fightQuality.MagicAttack;
        case PetOrder::MagicDefense:
            return pet.fightQuality.MagicDefense;
        case PetOrder::Speed:
            return pet.fightQuality.Speed;
    }
    return {};
}

}  // namespace

void PetOrderBar::SwitchTo(Kind newKind) {
    kind = newKind;
    ShowOptions();
}

// Leaves the kind and the treasures' criterion alone, and does not call `changed`, so the caller
// has to arrange its list again.
void PetOrderBar::Reset() {
    petOrder = PetOrder::Power;
    order = Order::Descending;
    ShowOptions();
}

void PetOrderBar::ShowOptions() {
    std::vector<std::string> texts;
    if (kind == Kind::Pet)
        for (const char* id : petOptions) texts.push_back(Text(id));
    else
        for (const char* id : treasureOptions) texts.push_back(Text(id));
    orderDropdown->SetOptions(std::move(texts));
    // Follows the options, because the value is an index into them. Silent, since this also runs
    // whenever the bar is enabled and is no choice of the player's.
    orderDropdown->SetValueSilently(kind == Kind::Pet ? int(petOrder) : int(treasureOrder));
}

void PetOrderBar::ChangeOption(int option) {
    if (kind == Kind::Pet)
        petOrder = PetOrder(option);
    else
        treasureOrder = TreasureOrder(option);
    if (changed) changed();
}

void PetOrderBar::SwitchOrder() {
    order = order == Order::Descending ? Order::Ascending : Order::Descending;
    if (changed) changed();
}

void PetOrderBar::ShowValue(BeastIcon& icon, const Pet& pet) const {
    const auto value = ValueOf(pet, petOrder);
    if (value)
        icon.ShowPower(*value);
    else
        icon.valueText->Object().SetActive(false);
}

void PetOrderBar::ShowValue(ItemIcon& icon, const Treasure& treasure) const {
    const bool hasValue = treasureOrder == TreasureOrder::Levels;
    // Set both ways, because an icon that hid its text under another order has to show it again.
    icon.valueText->Object().SetActive(hasValue);
    if (hasValue) icon.valueText->SetText(Format("Lv. {0}", treasure.Levels()));
}

}  // namespace client
