/*
 * Takes a thing on the ground from its appearance to its end. Started shows the model and its
 * plate, EatItem swaps them for the closing effect, and KillMe, killTime seconds later, sends the
 * oid to the server and destroys the object. Once isEaten is set, further calls of EatItem do
 * nothing.
 */
#include "world/actors/item_model.h"

#include "core/common_services.h"
#include "core/string_tool.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/physics/collider.h"
#include "engine/scene/register.h"
#include "net/mud_server_mgr.h"
#include "world/actors/character_info_manager.h"

namespace client {

REGISTER(ItemModel)

namespace {

void Show(const Ref<SceneObject>& part, bool on) {
    if (part) part->SetActive(on);
}

}  // namespace

void ItemModel::Started() {
    Show(fxBron, true);
    Show(root, true);
    Show(fxEat, false);
    if (bronHideTime > 0) CallLater("HideFxBron", bronHideTime, [this] { Show(fxBron, false); });
    if (const auto* row = Find<npc_data>(npcID)) ShowName(InfoType::item, Text(row->npc_name));
}

void ItemModel::OnTriggerEnter(Collider& other) {
    if (exclusive && other.Object().Tag() == "Player") EatItem(CommonServices::myGuid());
}

void ItemModel::EatItem(const std::string& playerGuid) {
    // Another player's guid is turned away from an exclusive thing before isEaten is set, so the
    // player can still take it.
    if (isEaten || (exclusive && playerGuid != CommonServices::myGuid())) return;
    isEaten = true;
    if (auto* plates = CharacterInfoManager::Instance()) plates->RemoveCharacterInfo(guid);
    Show(fxBron, false);
    Show(root, false);
    Show(fxEat, true);
    CallLater("KillMe", killTime, [this] { KillMe(); });
}

void ItemModel::KillMe() {
    if (IsValid(oid)) CommonServices::ServerManager().SLook.SendData(oid);
    Object().Destroy();
}

}  // namespace client
