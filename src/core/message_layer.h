#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <unordered_map>

#include "core/service.h"
#include "core/subscriptions.h"

/// An older way of talking to the server. The game doesn't take it any more: its services only listen and log.
namespace client::MessageLayer {

/// The two numbers of a message, also as one.
struct MessageDefine {
    MessageDefine(uint8_t pCmd, uint8_t pAct) : Cmd(pCmd), Act(pAct), CmdAct(pCmd << 10 | pAct) {}
    uint8_t Cmd, Act;
    int CmdAct;
};

/// Knows the numbers of each serializer class.
class MessageMatcher : public ServiceBase {
 public:
    /// Null for a class without.
    const MessageDefine* GetDefine(std::type_index pType) const;

    std::unordered_map<std::type_index, MessageDefine> matcher;
};

struct SendData {};

template <class T>
struct MessageSerializer {
    T Request{};
    uint8_t cmd, act;

    [[noreturn]] SendData ToSendData() const { throw std::logic_error("this message cannot be sent"); }
};

class MessageSerializerCache : public ServiceBase {
 public:
    MessageSerializerCache() : messageMatcher(ServiceInstance::Default().GetService<MessageMatcher>()) {}

    /// The one serializer of a request class. Raises for a class without numbers.
    template <class T>
    MessageSerializer<T>& GetMessageSerializer() {
        using Serializer = MessageSerializer<T>;
        const auto* define = messageMatcher.GetDefine(typeid(Serializer));
        if (!define) throw std::invalid_argument("no message has this request");
        auto& known = cache[define->CmdAct];
        if (!known) known = std::make_shared<Serializer>(Serializer{{}, define->Cmd, define->Act});
        return *static_cast<Serializer*>(known.get());
    }

 private:
    MessageMatcher& messageMatcher;
    std::unordered_map<int, std::shared_ptr<void>> cache;
};

/// Base of the services that listen on the event bus until they are released.
class MessageHandler : public ServiceBase {
 public:
    void Release() override { subscriptions.Clear(); }

 protected:
    Subscriptions subscriptions{this};
};

class ServerConnect : public MessageHandler {
 public:
    ServerConnect();
    static Task<> WaitTimeStopConnect(float delayTime);
};

class BattleMessageHandler : public MessageHandler {
 public:
    void Initialize() override;

 private:
    void OnStartGame();
    void BattleSendRetrieve();
};

class HeartMessageHandler : public MessageHandler {
 public:
    void Initialize() override;

 private:
    void OnHeart();
};

// These have nothing to do.
class HeroMessageHandler : public MessageHandler {
 public:
    void Initialize() override;
};
class FriendsMessageHandler : public MessageHandler {};
class ChatMessageHandler : public MessageHandler {};
class LoginGSService : public MessageHandler {};

/// Would load the game's own assets.
class GameAssetManager : public ServiceBase {};

/// Begins and ends the services above.
struct MessageHandlerManager {
    static void Create();
    static void Release();
    static void ResetGameMessageHandlers();
};

}  // namespace client::MessageLayer
