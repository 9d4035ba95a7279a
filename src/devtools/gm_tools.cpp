/*
 * Carries out what the test console offers: it lists log messages as rows, passes typed lines on,
 * and lets buttons flip settings or remove parts of the running game. A typed line goes from the
 * input field through commandLineText to SendCommandLine, which handles those that begin with
 * "client" here and sends the rest to the server. The rows exist twice, as children of the scroll
 * content and as references in msgList, and both have to be kept in step.
 */
#include "devtools/gm_tools.h"

#include "app/const.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/npc_ctrl.h"
#include "world/maps/scene_data_manager.h"

namespace client {

REGISTER(GMTools)

void GMTools::HandleLog(const std::string& message) {
    auto& row = msgItem->Copy(&screenViewContext->Object());
    row.SetActive(true);
    if (auto* text = row.Get<Label>()) text->SetText(message);
    // Makes room before the new row is added, so the list never holds more than msgMaxCount rows.
    // The oldest may be gone already, hence the check before it is destroyed.
    if (msgList.size() >= msgMaxCount) {
        if (msgList.front()) msgList.front()->Destroy();
        msgList.erase(msgList.begin());
    }
    msgList.emplace_back(&row);
}

void GMTools::SendCommandLine(const std::string& line) {
    // From here on nothing reaches the server: a line that begins with "client" but fits no
    // command is dropped.
    if (!line.starts_with("client")) return CommonServices::ServerManager().SInput.SendData(line);
    constexpr std::string_view scene = "client scene ";
    if (line.starts_with(scene)) return SceneDataManager::LoadScene(line.substr(scene.size()));
    if (!line.starts_with("client unlock")) return;
    auto& shown = *Player().unlockData;
    if (line == "client unlock resetall") return shown.ResetAllKey();
    if (line == "client unlock all") return shown.ResetAllKey(true);
    // The ID is the fourth word, so a line with fewer or more words does nothing.
    if (const auto words = Split(line, ' '); words.size() == 4) shown.ResetKey(words[3]);
}

void GMTools::BtnShow(bool on) {
    uiRoot->SetActive(on);
    btnShow->SetActive(!on);
}

void GMTools::BtnUISend() {
    commandLineText = TProInput->Text();
    BtnSend();
}

void GMTools::BtnUIClear() {
    const auto rows = screenViewContext->Object().Children();
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) (*row)->Destroy();
    // The rows are destroyed above; without this the references to them would still count towards
    // the limit in HandleLog.
    msgList.clear();
}

void GMTools::BtnMonsterHitMode() {
    int& mode = Const::Get().monsterHitMode;
    // Any value but 0 goes back to 0, so the mode is 0 or 1 after each press, and the label
    // follows it.
    mode = mode == 0 ? 1 : 0;
    monsterHitModeText->SetText(mode == 1 ? "明雷怪 (撞擊)" : "明雷怪 (點擊)");
}

void GMTools::BtnAiWalk() {
    bool& walks = Const::Get().useAIWalkMode;
    walks = !walks;
}

void GMTools::BtnDestroyUIManager() {
    if (auto* screens = UIManager::Instance()) screens->Object().Destroy();
}

void GMTools::BtnDestroyNPC() {
    if (auto* people = NpcCtrl::Instance()) people->Object().Destroy();
}

/// The server knows whether the pet is out.
void GMTools::BtnTake() {
    if (petCmd == PetCmd::TakeOut || petCmd == PetCmd::TakeIn)
        CommonServices::ServerManager().SPetWalk.SendData(petGuid);
}

void GMTools::BtnResetAvatar() {
    PlayerSetting::Login::userLoginType.Set(-1);
    PlayerSetting::Login::userGuestUUID.Set("");
    Player().unlockData->ResetAllKey();
}

}  // namespace client
