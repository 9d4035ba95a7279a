/*
 * Lists the servers with a lamp for their load and starts the change to the one that is tapped.
 * Show asks the server for the list, RefreshUI turns the JSON answer into rows, and ShowServer
 * dresses each row and ties it to ChangeServerTransition.
 */
#include "login/change_server_ui.h"

#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "login/change_server_transition.h"
#include "net/mud_server_mgr.h"

namespace client {

REGISTER(ChangeServerUI)

namespace {

struct ServerEntry {
    int id, load;
};

// Both bounds belong to the lower colour: 60 is green, 61 to 80 yellow, 81 and above red.
constexpr Color LampOf(int load) {
    if (load <= 60) return Color::Hex(0x00FF00);
    return load <= 80 ? Color::Hex(0xFFEB04) : Color::Hex(0xFF0000);
}

}  // namespace

void ChangeServerUI::AskForServers() {
    CommonServices::ServerManager().SInput.SendData("serverlist");
}

void ChangeServerUI::Show() {
    AskForServers();
    // Rows from an earlier answer stay visible while the new list is on its way, so the waiting
    // word is needed only when there are none.
    connecting->SetActive(rows.Size() == 0);
    Object().SetActive(true);
}

void ChangeServerUI::RefreshUI(const boost::json::array& serverList) {
    connecting->SetActive(false);
    std::vector<ServerEntry> servers;
    for (size_t i = 0; i < serverList.size(); ++i) {
        const auto* entry = serverList[i].if_array();
        // The id is at index 0 and the load at index 2, so an entry needs at least three elements.
        // A malformed one is logged and left out, and the others still get their rows.
        if (entry && entry->size() > 2)
            servers.push_back({ArrayReader(*entry).Get<int>(0), ArrayReader(*entry).Get<int>(2)});
        else
            Log::Error("[Server分流資料 CServerList] 解析錯誤 server_list[{}]", i);
    }
    rows.Fill(servers, [this](ButtonPlus& row, const ServerEntry& server) { ShowServer(row, server.id, server.load); });
}

void ChangeServerUI::ShowServer(ButtonPlus& row, int id, int load) const {
    const bool isHere = id == PlayerSetting::Login::serverId;
    const auto name = Text("settings00049", id);
    auto& label = *row.Object().FindDeep<Label>("nameText");
    auto& lamp = *row.Object().FindDeep<Image>("loadIcon");
    label.SetText(name);
    label.SetColor(isHere ? Color::Hex(0xDCDCDC) : Color::Hex(0x1F2937));
    lamp.SetColor(isHere ? Color::Hex(0x969696) : LampOf(load));
    row.Get<Image>()->SetColor(isHere ? Color::Hex(0x787878) : Color::white);
    row.SetInteractable(!isHere);
    // The values are captured as copies because the tap comes long after this call has returned.
    Extensions::On(row, [id, name, load] {
        Log::Info("你選擇了分流 {} - {}，負載 {}", id, name, load);
        ChangeServerTransition::Begin(id).Forget();
    });
}

}  // namespace client
