#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/pets/pet.h"
#include "game/pets/treasure.h"

namespace engine {
class Dropdown;
}

namespace client {

class BeastIcon;
class ItemIcon;

/// The player chooses by what his pets are sorted, and turns the list round. The same bar serves for treasures, which
/// keep an order of their own.
///
///     bar->changed = [this] { Refresh(); };
///
///     bar->Arrange(pets);
///     list->Show<BeastIcon>(pets, [this](BeastIcon& icon, const std::shared_ptr<Pet>& pet) {
///         icon.SetPet(*pet);
///         bar->ShowValue(icon, *pet);
///     });
class PetOrderBar : public Component {
    DESCRIBE(PetOrderBar, Component, FIELDS(orderDropdown), OPERATIONS(ChangeOption, SwitchOrder))

 public:
    enum class Kind { Pet, Treasure };

    /// The player wants another order.
    std::function<void()> changed;

    /// What the bar is for from now on.
    void SwitchTo(Kind newKind);
    /// The strongest pets first, as in the beginning.
    void Reset();

    void Arrange(std::vector<std::shared_ptr<Pet>>& pets) const { Pet::OrderPets(pets, petOrder, order); }
    void Arrange(std::vector<std::shared_ptr<Treasure>>& treasures) const {
        Treasure::OrderTreasures(treasures, treasureOrder, order);
    }
    // The number by which they are sorted, on an icon that shows one already. Some orders have none.
    void ShowValue(BeastIcon& icon, const Pet& pet) const;
    void ShowValue(ItemIcon& icon, const Treasure& treasure) const;

 private:
    void Enabled() override { ShowOptions(); }
    void ShowOptions();
    void ChangeOption(int option);
    void SwitchOrder();

    Ref<Dropdown> orderDropdown;

    Kind kind = Kind::Pet;
    PetOrder petOrder = PetOrder::Power;
    TreasureOrder treasureOrder = TreasureOrder::Levels;
    Order order = Order::Descending;
};

}  // namespace client
