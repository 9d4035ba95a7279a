/*
 * Takes a snapshot of one hatchery box from the player's data and words it for the screens. The
 * constructor settles state, data and pet once; the methods only read them, and fall back to a raw
 * id or an empty string for an unknown kind.
 */
#include "game/eggs/screens/hatchery_box.h"

#include "data/state/data_center.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/pets/pet.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

HatcheryBox::HatcheryBox(int boxNumber) : number(boxNumber) {
    const auto& hatchery = *Player().mobEggFactoryData;
    const auto& unlocked = hatchery.GetUnLockData();
    // Boxes count from 1 and the list from 0, so box 3 reads entry 2. A number outside the list
    // stays Locked, as does the 0 from NextLocked.
    if (number < 1 || size_t(number) > unlocked.size() || !unlocked[size_t(number - 1)]) return;
    data = hatchery.GetHatchData(number);
    if (!data) {
        state = Empty;
        return;
    }
    state = data->Type == HatchData::Egg ? Egg : Creature;
    // For an egg PetId is the id of an item, and the kind of pet comes from that item's row.
    const PetData kind(state == Egg ? PetInEgg(data->PetId) : data->PetId);
    if (kind.Check()) pet = std::make_shared<PetData>(kind);
}

int HatcheryBox::NextLocked() {
    const auto& unlocked = Player().mobEggFactoryData->GetUnLockData();
    const auto next = std::ranges::find(unlocked, false);
    // With the first two boxes open and the third closed, the index 2 becomes box 3.
    return next == unlocked.end() ? 0 : int(next - unlocked.begin()) + 1;
}

HatcheryBox::Step HatcheryBox::NextStep() const {
    if (!data) return ChooseBooks;
    // Without the first test, a maximum of 0 would count as reached by 0 rounds and lead straight
    // to Feed.
    if (data->MaxTrainingRound > 0 && data->TrainingRound >= data->MaxTrainingRound) return Feed;
    return data->TrainingRound > 0 || !data->Fables.empty() ? Train : ChooseBooks;
}

std::string HatcheryBox::Name() const {
    if (!data) return {};
    if (state == Creature) return pet ? Text(pet->Name()) : data->PetId;
    const auto* egg = Find<item_data>(data->PetId);
    return egg ? Text(egg->IT_NAME) : data->PetId;
}

std::string HatcheryBox::EggPicture() const {
    return pet && state == Egg ? IconAddresses::Egg(int(pet->Element())) : "";
}

std::string HatcheryBox::RarityFrame() const {
    return pet ? IconAddresses::RarityFrame(pet->Rarity()) : "";
}

std::string PetInEgg(const std::string& eggId) {
    const auto* egg = Find<item_data>(eggId);
    return egg ? egg->IT_ATTR01 : "";
}

}  // namespace client
