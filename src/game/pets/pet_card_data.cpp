/*
 * Asks the server for a pet card and takes over the answer. Request notes where the player was
 * when he asked; SetData reads the card and notifies the screens, which can use IsWanted to learn
 * whether he is still there.
 */
#include "game/pets/pet_card_data.h"

#include "core/subscriptions.h"
#include "data/state/neighbours.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "net/mud_server_mgr.h"

namespace client {

namespace {

ProcessState<std::function<bool()>> isWaiting;  // where the player has asked for the latest; unset before the first

}  // namespace

void PetCardData::Request(const std::string& petGuid) {
    AskFor("card of " + petGuid, [=] {
        if (const auto* screens = IWantedScreens::Current()) *isWaiting = screens->StaysHere();
        CommonServices::ServerManager().SClick.SendData("ui_pet_card", petGuid);
    });
}

bool PetCardData::IsWanted() const {
    // Before the first request there is nothing to ask, and a card counts as wanted.
    return !*isWaiting || (*isWaiting)();
}

void PetCardData::SetData(const boost::json::array& jData) {
    try {
        const ArrayReader row = ArrayReader(jData).Array(0);
        PetCardData card;
        size_t place = 0;
        // Values are read in the order of FIELDS, so that list has to match the order in the
        // packet. The card is filled apart and moved only when complete, since a bad value throws
        // midway.
        Access::AllFields<PetCardData>([&](std::string_view, auto field) {
            card.*field = row.Get<std::remove_cvref_t<decltype(card.*field)>>(place++);
        });
        *this = std::move(card);
    } catch (const BadElement& error) {
        Log::Error("{}", error.what());
    }
    Notify(NotifyKey::OnUpDataPetCardInfo);
}

}  // namespace client
