/*
 * Turns a tap on a text link into an action. OnPointerClick finds the link under the pointer and
 * splits its id at the first underscore into a kind and an argument. CreateLinkActive picks by
 * kind whether to open a screen, ask the server or start a trip, and GotoEvent asks the player
 * before such a trip begins.
 */
#include "ui/router/link_handler.h"

#include "app/settings/web_url.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/neighbours.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/item.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/router/system_ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"

namespace client {

REGISTER(LinkHandler)

void LinkHandler::OnPointerClick(PointerEvent& event) {
    const auto* label = Get<Label>();
    const auto* link = label ? label->LinkAt(event.position) : nullptr;
    if (!link) {
        // A tap beside every link runs Action instead. The copy keeps the callable alive even if
        // the call replaces Action.
        if (const auto action = Action) action();
        return;
    }
    // Only the first underscore splits: "4_a_b_c" gives kind "4" and argument "a_b_c". An id
    // without one is ignored.
    const size_t line = link->id.find('_');
    if (line != std::string::npos)
        LinkActiveFactory::CreateLinkActive(link->id.substr(0, line), link->id.substr(line + 1));
}

void LinkActiveFactory::CreateLinkActive(const std::string& active, const std::string& arg) {
    enum { AskGuild = 7 };
    auto& server = CommonServices::ServerManager();
    if (active == "1") {
        const auto item = ItemBase::NewItemBaseByGid(arg);
        if (item) return Notify(NotifyKey::ShowUI, UIType::LinkInfoPage, Arg(item));
        Log::Warning("a link names the unknown item {}", arg);
    } else if (active == "2") {
        server.SClick.SendData("ui_pet_card", arg);
    } else if (active == "3") {
        server.SClick.SendData("eprofilepopup_playerinfo", arg);
    } else if (active == "4" && IsValid(arg)) {
        GotoEvent(arg);
    } else if (active == "5") {
        UI().Show(UIType::LinkTextHint, arg).Forget();
    } else if (active == "7") {
        server.SGuild.SendData(AskGuild, {arg});
    } else if (active == "99") {
        // An argument that is not a number opens nothing.
        if (const auto type = ToNumber<int>(arg)) EWebViewerUI::Emit(WebUrlType(*type));
    }
}

// Expects three parts and ignores the first: "0_77_NC12" gives text id "77" and key "NC12". The
// key keeps later underscores.
void LinkActiveFactory::GotoEvent(const std::string& srcStr) {
    const size_t first = srcStr.find('_'), second = first == std::string::npos ? first : srcStr.find('_', first + 1);
    if (second == std::string::npos) return Log::Error("任務行為資料格式錯誤!!");
    const std::string textId = srcStr.substr(first + 1, second - first - 1), key = srcStr.substr(second + 1);
    ShowConfirm(
        ConfirmMessageArgs{.title = Text("410012"), .content = Text("SRC00100") + Text(textId), .confirm = [key] {
                               auto* router = SystemUiManager::Instance();
                               if (router && router->TryStartPlayerNavigation(key)) return;
                               // Reached when no navigation took the key. "NC12" raises
                               // move_to_npc with npc_name "NC12"; another key is itself the
                               // event's name and is passed along as ui_name.
                               const bool isSomeone = key.starts_with("NC");
                               const boost::json::object args{{isSomeone ? "npc_name" : "ui_name", key}};
                               if (auto* events = IUiEvents::Current())
                                   events->SetUiEvent(isSomeone ? "move_to_npc" : key, &args);
                               Notify(NotifyKey::HideMainUIMenu);
                           }});
}

}  // namespace client
