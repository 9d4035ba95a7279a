#pragma once

#include "game/pets/pet_spirit.h"
#include "game/pets/widgets/icon_grid.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

/// What an awakening costs: a pet, an item that stands in for pets, or the slot for one of them. Whatever is asked for
/// last is what shows in the end. The forms that end in Async are over when the pictures are there, or known to be
/// missing.
class MaterialIcon : public Component {
    DESCRIBE(MaterialIcon, Component, FIELDS(beast, item, button))

 public:
    /// A pet with its power, or one unit of an item.
    Task<> ShowAsync(const AwakeningMaterialCandidate& material);
    void Show(const AwakeningMaterialCandidate& material) { ShowAsync(material).Forget(); }
    /// A slot for a copy of that pet, in grey.
    Task<> ShowWantedAsync(const Pet& pet);
    void ShowWanted(const Pet& pet) { ShowWantedAsync(pet).Forget(); }
    /// A slot for any creature of that element, 1 to 3, and rarity, 1 to 5. Fails for others.
    Task<> ShowWantedAsync(int element, int rarity);
    void ShowWanted(int element, int rarity) { ShowWantedAsync(element, rarity).Forget(); }

    /// Which one it is of those that the player has chosen, from 1; 0 for none.
    void Mark(int order);
    /// The same for an item of which he has chosen several.
    void MarkSeveral();
    void Select(bool value);

    Ref<BeastIcon> beast;
    Ref<ItemIcon> item;
    Ref<ButtonPlus> button;  ///< takes the taps for both

 private:
    /// Shows one of the two, without any marks.
    void ShowOnly(const Component& one);
};

/// A grid of them. Each key is what AwakeningMaterialCandidate::SelectionKey tells.
class MaterialGrid : public IconGrid<MaterialIcon, AwakeningMaterialCandidate> {
    DESCRIBE(MaterialGrid, VirtualList)

 private:
    std::string KeyOf(const AwakeningMaterialCandidate& material) const override { return material.SelectionKey(); }
    Task<> ShowEntry(MaterialIcon& icon, const AwakeningMaterialCandidate& material) const override {
        return icon.ShowAsync(material);
    }
};

}  // namespace client
