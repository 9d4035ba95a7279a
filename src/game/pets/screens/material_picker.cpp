/*
 * Handles the taps by which a player chooses pets to spend. A tap on a chosen pet takes it out,
 * and an ordinary one is added at once. A tagged or last owned pet has to pass a question first,
 * and a tag must be off before the pet is added.
 */
#include "game/pets/screens/material_picker.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "game/pets/pet.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(MaterialPicker)

namespace {

bool IsTagged(const std::string& guid) {
    // A pet that is no longer found counts as untagged, so this says nothing about whether it can
    // still be spent.
    const auto* pet = Player().pets.Find(guid);
    return pet && (*pet)->tag != 0;
}

}  // namespace

void MaterialPicker::Created() {
    subscriptions.Listen<&MaterialPicker::OnPetTagUpdated>(CommonServices::ClientManager().CPetTag);
}

void MaterialPicker::OnPetTagUpdated() {
    if (Object().IsActive()) Refresh();
}

void MaterialPicker::TogglePet(MaterialChoice& there, const AwakeningMaterialCandidate& pet) {
    if (there.OrderOf(pet) > 0) {
        there.Remove(pet);
    } else if (there.most > 0 && pet.IsMaterialAvailable()) {
        // The candidate must hold a pet from here on. The callback below keeps `there` by
        // reference, so the choice has to outlive the question.
        const bool isTagged = IsTagged(pet.pet->guid), isLastOwned = WillConsumeLastOwnedPet(Choices(), there, pet);
        if (isTagged || isLastOwned)
            return ChooseWarned(pet, BuildSelectionWarning(*pet.pet, isTagged, isLastOwned),
                                [&there, pet] { there.Add(pet); })
                .Forget();
        there.Add(pet);
    }
    Refresh();
}

Task<> MaterialPicker::ChooseWarned(AwakeningMaterialCandidate pet, std::string warning, std::function<void()> choose) {
    const auto run = showings.Current();
    const bool isSure =
        co_await AskConfirm({.title = Text("common_title_01"), .content = warning, .confirmText = Text("410002")});
    // The player may take long to answer: by then the panel may be in another showing or the pet
    // gone. Untagging waits as well, so both are tested again after it.
    if (!isSure || !run || !pet.IsMaterialAvailable()) co_return;
    if (!co_await Untag(pet.pet->guid) || !run || !pet.IsMaterialAvailable()) co_return;
    choose();
    Refresh();
}

/// False when the server does not answer in time, or was asked already.
Task<bool> MaterialPicker::Untag(std::string guid) {
    if (!IsTagged(guid)) co_return true;
    const auto isFree = [](const std::string& pet) { return !IsTagged(pet); };
    constexpr double patience = 1;
    // The test looks up this pet's tag in the player's data, so a tag packet about another pet
    // does not count as the answer.
    co_return co_await untagging.Ask("untag", {CommonServices::ServerManager().SPetTag, guid, 0},
                                     {CommonServices::ClientManager().CPetTag, isFree, guid}, patience);
}

void MaterialPicker::ShowPetDetail(const AwakeningMaterialCandidate& material) {
    if (material.pet) UI().Show(UIType::BeastDetailUI, material.pet).Forget();
}

}  // namespace client
