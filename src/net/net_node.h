#pragma once

#include <optional>

#include "core/timer.h"
#include "engine/base/describe.h"
#include "engine/net/web_socket.h"
#include "net/mud_cryptogram_tool.h"

namespace client {

/// Where a connection leads, and how.
struct NetOption {
    std::string url;
    int autoReconnectCount = -1;  ///< how often it is tried again by itself when it is lost
    CipherMasks masks{};
};

enum class NetStatus { CONNECTING, CONNECTED, CONNECTION_ERROR, DISCONNECTED, RECONNECTING };
ENUM_NAMES(NetStatus, CONNECTING, CONNECTED, CONNECTION_ERROR, DISCONNECTED, RECONNECTING)

/// Hears how the connections fare.
class INetTips {
 public:
    virtual ~INetTips() = default;
    virtual void OnConnecting() = 0;
    virtual void OnConnected() = 0;
    virtual void OnConnectionError(const std::string& error) = 0;
    virtual void OnDisconnected(uint16_t code) = 0;
    virtual void OnReconnecting() = 0;
    /// It is not tried again by itself.
    virtual void OnStopReconnect(uint8_t connection) = 0;
    /// Asked after each new try: whether to go on trying.
    virtual bool OnReconnect() = 0;
};

/// One connection to a server, with its heartbeat and its new tries after a loss.
class NetNode {
 public:
    struct Events {
        std::function<void()> opened, closed;
        std::function<void(const Bytes& message)> received;
        std::function<void()> heartBeat;  ///< every ten seconds while it is open
    };
    static constexpr double heartBeatTick = 10, reconnectTick = 5;

    NetNode(uint8_t id, NetOption option, Events events, std::shared_ptr<INetTips> tips);

    void Connect();
    /// For good: nothing is heard of it afterwards.
    void CloseSocket();
    bool IsConnected() const { return socket && socket->IsOpen(); }
    bool Send(Bytes message) { return socket && socket->Send(std::move(message)); }
    void WaitUntilSent() const {
        if (socket) socket->WaitUntilSent();
    }
    /// Once per frame.
    void OnUpdate();

 private:
    void OnOpen();
    void OnClose(uint16_t code);
    void ProcessAutoReconnect();
    void SetStatus(NetStatus next);

    const uint8_t id;
    NetOption option;
    Events events;
    std::shared_ptr<INetTips> tips;
    NetStatus status = NetStatus::DISCONNECTED;
    std::optional<engine::WebSocket> socket;
    RealTimer heartBeatTicker, reconnectTicker;
};

}  // namespace client
