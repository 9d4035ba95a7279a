/*
 * Asks for the server connection service when the component is created, and on start asks for the
 * start page, sets the loading bar to zero and listens for the start of the game, which creates
 * the message handlers. The configured host then replaces the default address: what precedes its
 * colon is the ip.
 */
#include "core/server_mgr.h"

#include "app/settings/config_setting.h"
#include "core/message_layer.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "ui/framework/ui_type.h"

namespace client::MessageLayer {

REGISTER(ServerMgr)

void ServerMgr::Created() {
    ServiceInstance::Default().GetService<ServerConnect>();
}

void ServerMgr::Started() {
    // These are the values held before the settings are read further down.
    Log::Info("<Color=#10a010>[ServerMgr 登入] </Color> ip:{},port:{}", ip, port);
    Notify(NotifyKey::CheckShowUI, UIType::StartGameUI, true);
    Notify(NotifyKey::SET_LOADING_BAR, 0.0f);
    subscriptions.Listen<&ServerMgr::OnStartGame>(NotifyKey::GS_CLIENT_STARTGAME);

    const auto& config = ConfigSetting::Get();
    uuid = config.uuid;
    const SplitReader host(config.GetHost(ConfigSetting::ServerType::Local), ':');
    ip = host.Text(0);
    port = host.Number(1, port);
    Log::Info("<Color=#fff010>[連線] IP: {}, Port: {} </Color>", ip, port);
}

void ServerMgr::OnStartGame() {
    Log::Info("<Color=#10ff10>[開始遊戲]</Color>");
    MessageHandlerManager::Create();
}

}  // namespace client::MessageLayer
