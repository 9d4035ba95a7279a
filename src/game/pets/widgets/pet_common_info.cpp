/*
 * Shows a pet through its portrait and keeps only the guid, not the pet. Apply sets the portrait
 * and then calls Refresh, which the packets call as well; it looks the pet up again each time, so
 * marks and values come from the player's current data. The portrait itself changes only through
 * Apply.
 */
#include "game/pets/widgets/pet_common_info.h"

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/attribute_texts.h"
#include "net/mud_client_mgr.h"
#include "ui/widgets/icons/icon_addresses.h"
#include "ui/widgets/icons/pet_level_star.h"

namespace client {

REGISTER(PetCommonInfo)

void PetCommonInfo::Created() {
    auto& packets = CommonServices::ClientManager();
    // These handlers do not ask which pet a packet is about: a change to another one merely
    // refreshes the pet on show.
    subscriptions.Listen<&PetCommonInfo::Refresh>(packets.CObjPropStr.subHandlers[CObjPropStrType::PetNick]);
    subscriptions.Listen<&PetCommonInfo::Refresh>(packets.CObjPropMix.subHandlers[CObjPropMixType::PetBaseAttr]);
    subscriptions.Listen<&PetCommonInfo::Refresh>(packets.CObjPropByte.subHandlers[CObjPropByteType::PetStatus]);
    subscriptions.Listen<&PetCommonInfo::Refresh>(packets.CPetTag);
}

void PetCommonInfo::Apply(const PetPortrait::Prepared& next) {
    guid = next.pet->guid;
    portrait->Apply(next);
    Refresh();
}

void PetCommonInfo::Refresh() {
    const auto* found = Player().pets.Find(guid);
    // If the player no longer has the pet, the last contents stay as they are.
    if (!found) return;
    const Pet& pet = **found;
    nameText->SetText(pet.Nickname());
    formationTip->SetActive(pet.isFormation);
    farmTip->SetActive(pet.isFarm);
    matingTip->SetActive(pet.isMating);
    tagImage->Show(IconAddresses::TagBadge(pet.tag));
    medalGroup->SetActive(pet.medal != 0);
    // The number is padded to two digits: medal 3 gives "MedalIcon/PetMedal_03_01.png".
    if (pet.medal != 0) medalImage->Show(Format("MedalIcon/PetMedal_{0:00}_01.png", int(pet.medal)));
    ShowAttributes(attributeTexts, AttributeValueProvider::ExtractDisplayAttributes(pet.fightQuality));
    if (petLevelStar) petLevelStar->SetLevelStar(pet.level);
}

}  // namespace client
