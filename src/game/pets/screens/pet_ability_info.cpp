/*
 * Shows a pet's ability beside its next level and asks the server to raise it. Only the guid is
 * kept, and Refresh looks the pet up anew each time, so the texts follow the player's current
 * data. Level packets, changed amounts and changes of the pending request all lead back to
 * Refresh.
 */
#include "game/pets/screens/pet_ability_info.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(PetAbilityInfo)

void PetAbilityInfo::Show(const Pet& pet) {
    guid = pet.guid;
    // This has to come before Refresh, which returns at once while the object is switched off.
    Object().SetActive(true);
    Refresh();
}

void PetAbilityInfo::Created() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&PetAbilityInfo::Refresh>(packets.CObjPropByte.subHandlers[CObjPropByteType::PetAbilityLv]);
    subscriptions.Listen<&PetAbilityInfo::Refresh>(amountsChanged);
    raising.changed = [this] { Refresh(); };
}

void PetAbilityInfo::Refresh() {
    if (!Object().IsSwitchedOn()) return;
    const auto* found = Player().pets.Find(guid);
    // The pet may have been spent or taken away since Show; the panel then hides itself.
    if (!found) return Object().SetActive(false);
    const Pet& pet = **found;
    const PetData& kind = pet.data;
    nowAbilityNameText->SetText(Text(kind.AbilityName()));
    nowAbilityLevelText->SetText(ToText(pet.abilityLevel));
    nowAbilityDescriptionText->SetText(Text(kind.AbilityDescription()));

    const bool canRise = pet.abilityLevel < PetData::maxAbilityLevel;
    // The key is the ability id with the level appended, so level 2 looks up the id followed by 3.
    // At the highest level the default object stands for no next level: the three texts go blank
    // and the button is off.
    const auto next = canRise ? AbilityData(kind.AbilityId() + ToText(pet.abilityLevel + 1)) : AbilityData();
    nextAbilityNameText->SetText(next ? Text(next.Name()) : "");
    nextAbilityLevelText->SetText(next ? ToText(next.Level()) : "");
    nextAbilityDescriptionText->SetText(next ? Text(next.Description()) : "");

    const auto* medicine = Player().petMedicines.Find(kind.AbilityItemId());
    // No entry for the item counts as owning 0. Exactly the needed amount is enough.
    const int owned = medicine ? medicine->amount : 0, needed = kind.AbilityItemAmount();
    upgradeAbilityItem->SetItem(kind.AbilityItemId(), owned, {.amountSpent = needed, .showInfoUI = true});
    upgradeAbilityText->SetText(Text(ItemData(kind.AbilityItemId()).Name()));
    confirmUpgradeAbilityButton->SetInteractable(next && owned >= needed && !raising.IsPending());
}

void PetAbilityInfo::UpgradeAbility() {
    auto& levels = CommonServices::ClientManager().CObjPropByte.subHandlers[CObjPropByteType::PetAbilityLv];
    const auto isHis = [](const std::string& pet, const DataPacket::CObjPropByte& packet) {
        return packet.guid == pet;
    };
    // The guid goes into both the request and the test of the reply, so a level packet for another
    // pet is not taken for the answer.
    raising
        .Pay("a higher ability of " + guid, {CommonServices::ServerManager().SPetAbilityLv, guid},
             {levels, isHis, guid})
        .Forget();
    ShowConfirm(ConfirmMessageArgs{.title = Text("nur_lv_up_01"), .content = Text("nur_lv_up_02")});
}

}  // namespace client
