/*
 * Takes a new nickname for the pet handed to Show and sends it to the server with that pet's guid.
 */
#include "game/pets/screens/pet_edit_name_info.h"

#include "core/common_services.h"
#include "core/popup_text.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "game/pets/pet.h"
#include "net/mud_server_mgr.h"

namespace client {

REGISTER(PetEditNameInfo)

void PetEditNameInfo::Show(const Pet& pet) {
    guid = pet.guid;
    Object().SetActive(true);
    nameInputField->SetText(pet.nickname);
}

void PetEditNameInfo::Rename() {
    const auto& name = nameInputField->Text();
    // A name caught by either check leaves the panel open with the typed text still in it, so the
    // player can correct it.
    if (StringTool::CheckSymbols(name)) return ShowPopupText(Text("240030"));
    if (StringTool::CheckIllWord(name)) return ShowPopupText(Text("240031"));
    CommonServices::ServerManager().SPetNickname.SendData(guid, name);
    Object().SetActive(false);
}

}  // namespace client
