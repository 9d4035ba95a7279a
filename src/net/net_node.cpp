/*
 * Leads one web socket through opening, loss and new tries, and reports each change to the events
 * and the tips. Connect makes the socket, whose callbacks arrive in OnOpen and OnClose; OnUpdate
 * must be called regularly, since it alone acts on the two tickers. A playing reconnectTicker
 * means that a new try is pending. The callbacks hold this, so a node must stay at its address
 * while it has a socket.
 */
#include "net/net_node.h"

#include "engine/base/log.h"

namespace client {

using engine::Log;
using engine::WebSocket;

NetNode::NetNode(uint8_t id, NetOption option, Events events, std::shared_ptr<INetTips> tips)
    : id(id), option(std::move(option)), events(std::move(events)), tips(std::move(tips)) {}

void NetNode::Connect() {
    if (option.url.empty())
        Log::Error("<color=##FF0000>ERROR: Websocket Connect failed, net option URL cannot be null.</color>");
    WebSocket::Events heard;
    heard.opened = [this] { OnOpen(); };
    heard.received = events.received;
    heard.failed = [this](const std::string& error) {
        events.closed();
        SetStatus(NetStatus::CONNECTION_ERROR);
        tips->OnConnectionError(error);
    };
    heard.closed = [this](uint16_t code) { OnClose(code); };
    // Destroys the former socket, if there is one, before it makes the new one.
    socket.emplace(option.url, std::move(heard));
    SetStatus(NetStatus::CONNECTING);
    tips->OnConnecting();
}

void NetNode::CloseSocket() {
    socket.reset();
    events.closed();
    heartBeatTicker.Stop();
    reconnectTicker.Stop();
    // After a loss the tips have heard of it already, so closing while a new try is pending
    // doesn't tell them twice.
    if (status == NetStatus::DISCONNECTED) return;
    SetStatus(NetStatus::DISCONNECTED);
    tips->OnDisconnected(WebSocket::normalClosure);
}

void NetNode::OnUpdate() {
    if (heartBeatTicker.IsPlaying() && heartBeatTicker.IsTickTimeout()) events.heartBeat();
    if (reconnectTicker.IsPlaying()) ProcessAutoReconnect();
}

void NetNode::OnOpen() {
    SetStatus(NetStatus::CONNECTED);
    reconnectTicker.Stop();
    heartBeatTicker.Play();
    heartBeatTicker.SetTick(heartBeatTick);
    events.opened();
    tips->OnConnected();
}

void NetNode::OnClose(uint16_t code) {
    events.closed();
    heartBeatTicker.Stop();
    reconnectTicker.Stop();
    reconnectTicker.Play();
    reconnectTicker.SetTick(reconnectTick);
    SetStatus(NetStatus::DISCONNECTED);
    tips->OnDisconnected(code);
}

void NetNode::ProcessAutoReconnect() {
    // With a count of 2, two tries follow, leaving 1 and then 0; the next loss ends it. At 0 or
    // below it gives up at the next update, without waiting for the tick. Opening successfully
    // doesn't restore the count.
    if (option.autoReconnectCount > 0) {
        if (!reconnectTicker.IsTickTimeout()) return;
        reconnectTicker.Stop();  // until this try has failed, too
        --option.autoReconnectCount;
        Log::Info("<color=yellow>NetNode API _autoReconnectCount: {}</color>", option.autoReconnectCount);
        Connect();
        // Asked right after Connect, before the outcome needs to be known. On a no, the socket
        // just made is dropped and the node gives up below.
        if (tips->OnReconnect()) {
            Log::Info("<color=#FF0000>NetNode 嘗試重新連接...</color>");
            SetStatus(NetStatus::RECONNECTING);
            tips->OnReconnecting();
            return;
        }
        socket.reset();
    }
    reconnectTicker.Stop();
    tips->OnStopReconnect(id);
    SetStatus(NetStatus::DISCONNECTED);
    // There is no close code to pass on here, hence 0.
    tips->OnDisconnected(0);
}

void NetNode::SetStatus(NetStatus next) {
    status = next;
    Log::Info("<Color=#08a0ff>NetNode API {} status:{}</Color>", option.url, NameOf(status));
}

}  // namespace client
