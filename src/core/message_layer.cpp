/*
 * Sets up services that listen on the event bus and write log lines when something arrives.
 * MessageHandlerManager::Create asks for four handlers; those for hero and heart ask for
 * ServerConnect in turn, whose constructor asks for MessageSerializerCache. Subscriptions made in
 * Initialize last until the handler's Release clears them.
 */
#include "core/message_layer.h"

#include "engine/base/log.h"
#include "engine/task/waits.h"

namespace client::MessageLayer {

const MessageDefine* MessageMatcher::GetDefine(std::type_index pType) const {
    const auto define = matcher.find(pType);
    // Points into the map, so it holds until that entry is erased; adding others does not move it.
    return define == matcher.end() ? nullptr : &define->second;
}

ServerConnect::ServerConnect() {
    ServiceInstance::Default().GetService<MessageSerializerCache>();
}

Task<> ServerConnect::WaitTimeStopConnect(float delayTime) {
    co_await Delay(delayTime);
}

// Create does not ask for this handler, so its subscription depends on something else asking for
// it.
void BattleMessageHandler::Initialize() {
    Log::Info("<Color=#80ff80>[戰鬥封包程序] BattleMessageHandler - Initialize</Color>");
    subscriptions.Listen<&BattleMessageHandler::OnStartGame>(NotifyKey::GS_STARTGAME);
}

void BattleMessageHandler::OnStartGame() {
    Log::Info("<Color=#80ff80>[戰鬥封包程序] BattleMessageHandler - OnStartGame</Color>");
    BattleSendRetrieve();
}

void BattleMessageHandler::BattleSendRetrieve() {
    Log::Info("<Color=#10ff10>[戰鬥的初始包]</Color>");
}

void HeartMessageHandler::Initialize() {
    ServiceInstance::Default().GetService<ServerConnect>();
    subscriptions.Listen<&HeartMessageHandler::OnHeart>(NotifyKey::SYNC_HEART);
}

void HeartMessageHandler::OnHeart() {
    Log::Info("<Color=#ffa010>[HeartMessageHandler]</Color> 心跳包事件 OnHeart");
}

void HeroMessageHandler::Initialize() {
    ServiceInstance::Default().GetService<ServerConnect>();
}

void MessageHandlerManager::Create() {
    auto& services = ServiceInstance::Default();
    services.GetService<HeroMessageHandler>();
    services.GetService<HeartMessageHandler>();
    services.GetService<FriendsMessageHandler>();
    services.GetService<ChatMessageHandler>();
}

void MessageHandlerManager::Release() {
    ServiceInstance::Default().ReleaseService<client::NotifyProxy>();
    ServiceInstance::Default().ReleaseService<GameAssetManager>();
}

// Releases the four handlers before Create asks for them again, so that they subscribe afresh.
// ServerConnect and the serializer cache are not released here.
void MessageHandlerManager::ResetGameMessageHandlers() {
    auto& services = ServiceInstance::Default();
    services.ReleaseService<HeroMessageHandler>();
    services.ReleaseService<HeartMessageHandler>();
    services.ReleaseService<FriendsMessageHandler>();
    services.ReleaseService<ChatMessageHandler>();
    Create();
}

}  // namespace client::MessageLayer
