/*
 * Shows the player's pets with one of them chosen, and asks the server to mark that one. Opening
 * the screen, pressing an icon and messages about pets all end in Refresh, which draws everything
 * from the player's data and the chosen guid. Mark sends the request and leaves the screen once it
 * has succeeded.
 */
#include "devtools/sample01_ui.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(Sample01UI)

void Sample01UI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&Sample01UI::Refresh>(packets.CPetAdd);
    subscriptions.Listen<&Sample01UI::Refresh>(packets.CPetDel);
    subscriptions.Listen<&Sample01UI::Refresh>(packets.CPetTag);
    Extensions::On(*mark, [this] { Mark().Forget(); });
}

void Sample01UI::OnShow(const Arg& guid) {
    Choose(guid.To<std::string>());
}

void Sample01UI::Choose(std::string guid) {
    chosen = std::move(guid);
    Refresh();
}

void Sample01UI::Refresh() {
    const auto owned = Player().pets.Values();
    // The chosen pet may have gone since the last time. Then the first one owned takes its place,
    // or an empty guid if there is none.
    if (!Player().pets.Find(chosen)) chosen = owned.empty() ? "" : owned.front()->guid;

    pets->Show<BeastIcon>(owned, [this](BeastIcon& icon, const std::shared_ptr<Pet>& pet) {
        icon.SetPet(*pet);
        icon.Select(pet->guid == chosen);
        // Keeps the guid and not the pet, so a press looks for the pet as it is by then.
        Extensions::On(*icon.button, [this, guid = pet->guid] { Choose(guid); });
    });
    const auto* pet = Player().pets.Find(chosen);
    mark->SetInteractable(pet != nullptr);
    if (!pet) return;
    portrait->SetPet(**pet);
    petName->SetText((*pet)->Nickname());
    power->SetText(std::to_string((*pet)->Power()));
}

/// Gives the pet the next mark, and leaves.
Task<> Sample01UI::Mark() {
    const auto* pet = Player().pets.Find(chosen);
    if (!pet) co_return;
    // Marks go round from 1 to 10: 0 gives 1, 9 gives 10, and 10 gives 1 again.
    const int next = (*pet)->tag % 10 + 1;
    const bool isMarked = co_await marking.Send({.name = "mark a pet",
                                                 .ask = {CommonServices::ServerManager().SPetTag, chosen, next},
                                                 .answer = CommonServices::ClientManager().CPetTag});
    if (isMarked) OnBack();
}

}  // namespace client
