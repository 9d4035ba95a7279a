/*
 * Keeps at most one node per connection number and joins it to the two packet managers. Received
 * messages go straight to ClientManager, where they wait for Update to hand them out; requests
 * wait in ServerManager until Update or Flush sends them. The managers live apart from the nodes,
 * so closing a connection leaves their buffers to be cleared separately. A closed node moves to
 * closed and is destroyed at the next Update.
 */
#include "net/network.h"

#include "core/colorize.h"
#include "core/common_services.h"
#include "engine/base/clock.h"
#include "engine/base/process_state.h"
#include "engine/scene/register.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "net/server_state.h"

namespace client {

REGISTER(Network)

namespace {

ProcessState<MudServerMgr> serverManager;
ProcessState<MudClientMgr> clientManager;

/// Nobody cares about the connections yet.
struct NoTips : INetTips {
    void OnConnecting() override {}
    void OnConnected() override {}
    void OnConnectionError(const std::string&) override {}
    void OnDisconnected(uint16_t) override {}
    void OnReconnecting() override {}
    void OnStopReconnect(uint8_t) override {}
    // NetNode therefore gives up right after its first new try.
    bool OnReconnect() override { return false; }
};

/// The game server pings by itself; this only notes that the player has to come back by hand.
void CheckHeartBeat() {
    static constexpr std::string_view sceneNeedCheckHeartBeat[] = {
        "MainScene", "Scene002", "Scene005", "Scene003", "Scene004", "Scene051", "Scene052", "Scene053",
    };
    // Only writes to the log, and only in the scenes listed above.
    if (ServerState::GetState() != ServerState::GameServerConnected &&
        std::ranges::count(sceneNeedCheckHeartBeat, CommonServices::curSceneName()))
        LogIn(Colorize::Yellow, "[心跳包] 己斷線,等待玩家手動重連");
}

}  // namespace

// NetNode calls its tips without a null check, so there has to be an object from the start.
Network::Network() : tips(std::make_shared<NoTips>()) {}

Network& Network::Instance() {
    // Adding the component has to set the instance that the next line dereferences.
    if (!SingletonBase::Instance()) SceneObject::Make("Network").Add<Network>();
    return *SingletonBase::Instance();
}

MudServerMgr& Network::ServerManager() {
    return *serverManager;
}

MudClientMgr& Network::ClientManager() {
    return *clientManager;
}

Network& CommonServices::Network() {
    return client::Network::Instance();
}

MudServerMgr& CommonServices::ServerManager() {
    return client::Network::ServerManager();
}

MudClientMgr& CommonServices::ClientManager() {
    return client::Network::ClientManager();
}

void Network::SetTips(std::shared_ptr<INetTips> next) {
    // Nodes that exist keep the tips they were made with; the new ones count from the next
    // OpenConnection on.
    tips = std::move(next);
}

void Network::OpenConnection(const NetOption& option, uint8_t id) {
    // Comes first because closing the old node also closes the sending side under the same id,
    // which must not hit the new connection.
    CloseNode(id);
    NetNode::Events events{
        .opened =
            [id, masks = option.masks] {
                // Both directions start with the same masks, and the receiving side is ready
                // before the tag is queued.
                ClientManager().ResetFirstReceive(id, masks);
                ServerManager().FirstPacketLPCTalkVersion(id, masks);
            },
        .closed = [id] { ServerManager().Close(id); },
        .received = [id](const Bytes& message) { ClientManager().ResolvePacket(id, message); },
        .heartBeat = &CheckHeartBeat,
    };
    auto& node = nodes[id] = std::make_unique<NetNode>(id, option, std::move(events), tips);
    node->Connect();
}

void Network::CloseConnection(uint8_t id) {
    LogIn(Colorize::Magenta, "API Close時清除SendBuffer & ReadBuffer");
    CloseNode(id);
    // Whole frames that were received would otherwise be handed out after the next opening, as
    // ResetFirstReceive keeps them.
    ClearBuff(id);
}

void Network::CloseAllConnection() {
    CloseConnection(GAME_SERVER_ID);
    CloseConnection(LOGIN_SERVER_ID);
}

void Network::Flush(uint8_t id) {
    // Also makes sure that nodes[id] below finds a node and doesn't create an empty entry.
    if (!IsConnected(id)) return;
    while (ServerManager().HasData(id)) nodes[id]->Send(ServerManager().GetData(id));
    nodes[id]->WaitUntilSent();
}

void Network::ClearBuff(uint8_t id) {
    ServerManager().ClearBuffer(id);
    ClientManager().ClearBuffer(id);
}

bool Network::IsConnected(uint8_t id) const {
    const auto found = nodes.find(id);
    return found != nodes.end() && found->second->IsConnected();
}

void Network::CloseNode(uint8_t id) {
    const auto found = nodes.find(id);
    if (found == nodes.end()) return;
    NetNode& node = *closed.emplace_back(std::move(found->second));
    // Out of the map before the socket closes, so whoever hears of the closing already finds the
    // id unconnected. The reference stays good, since only the pointer to the node has moved.
    nodes.erase(found);
    node.CloseSocket();
}

void Network::Update() {
    // Before the updates below, so that a node which gets closed during them lives until the next
    // frame.
    closed.clear();
    // Looks each node up by its id instead of walking the map, which an event may change by
    // opening or closing a connection.
    for (const uint8_t id : {LOGIN_SERVER_ID, GAME_SERVER_ID})
        if (const auto found = nodes.find(id); found != nodes.end()) found->second->OnUpdate();
    for (const uint8_t id : {LOGIN_SERVER_ID, GAME_SERVER_ID}) {
        // While a connection isn't open, its received frames wait, too.
        if (!IsConnected(id)) continue;
        if (ServerManager().HasData(id)) nodes[id]->Send(ServerManager().GetData(id));
        ClientManager().ReadNetProtocol(id, engine::Clock::Delta());
    }
}

}  // namespace client
