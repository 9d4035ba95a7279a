#pragma once

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/panel.h"

namespace engine {
class Label;
}

namespace client {

class AbilityData;
class ButtonPlus;
class ItemIcon;
class Pet;

/// Raises the innate ability of one of the player's pets: what it does now, what it will do, and what that costs.
class PetAbilityInfo : public Panel {
    DESCRIBE(PetAbilityInfo, Panel,
             FIELDS(nowAbilityNameText, nowAbilityLevelText, nowAbilityDescriptionText, nextAbilityNameText,
                    nextAbilityLevelText, nextAbilityDescriptionText, upgradeAbilityItem, upgradeAbilityText,
                    confirmUpgradeAbilityButton),
             OPERATIONS(UpgradeAbility))

 public:
    void Show(const Pet& pet);

 private:
    void Created() override;
    void Refresh();
    void UpgradeAbility();

    Ref<Label> nowAbilityNameText, nowAbilityLevelText, nowAbilityDescriptionText;
    Ref<Label> nextAbilityNameText, nextAbilityLevelText, nextAbilityDescriptionText;
    Ref<ItemIcon> upgradeAbilityItem;
    Ref<Label> upgradeAbilityText;
    Ref<ButtonPlus> confirmUpgradeAbilityButton;

    std::string guid;  // of the pet
    CoveredRequest raising{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
