/*
 * Switches between a pet icon and an item icon that share one place. Each showing method starts
 * with ShowOnly, which also clears the marks, so Mark or MarkSeveral has to follow it, not precede
 * it.
 */
#include "game/pets/widgets/material_icon.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(MaterialIcon)
REGISTER(MaterialGrid)

void MaterialIcon::ShowOnly(const Component& one) {
    beast->Object().SetActive(&one == beast.Get());
    item->Object().SetActive(&one == item.Get());
    Mark(0);
}

Task<> MaterialIcon::ShowAsync(const AwakeningMaterialCandidate& material) {
    if (!material.pet) {
        ShowOnly(*item);
        return item->SetItemAsync(Item(material.itemId, 0));
    }
    ShowOnly(*beast);
    // The same icon may have stood for a wanted pet before, which leaves it grey.
    beast->SetGrey(false);
    // Not awaited here, so the power is set without waiting for the pictures; the caller gets the
    // task to wait for.
    auto shown = beast->SetPetAsync(*material.pet);
    beast->ShowPower(material.pet->Power());
    return shown;
}

Task<> MaterialIcon::ShowWantedAsync(const Pet& pet) {
    ShowOnly(*beast);
    beast->SetGrey(true);
    auto shown = beast->SetPetAsync(pet);
    beast->petLevelStar->SetEmpty();
    return shown;
}

Task<> MaterialIcon::ShowWantedAsync(int element, int rarity) {
    ShowOnly(*beast);
    beast->SetGrey(false);
    return beast->SetRequirementAsync(element, rarity);
}

void MaterialIcon::Mark(int order) {
    Select(order > 0);
    beast->SetOrder(order);
    item->SetOrder(order);
}

void MaterialIcon::MarkSeveral() {
    // Selects the icon and sets a number, which the dash then replaces; the other way round the
    // number could win.
    Mark(1);
    item->orderText->SetText("-");
}

void MaterialIcon::Select(bool value) {
    beast->Select(value);
    item->Select(value);
}

}  // namespace client
