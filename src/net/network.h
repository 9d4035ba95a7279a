#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/singleton_base.h"
#include "net/net_node.h"
#include "net/protocol_func.h"

namespace client {

class MudServerMgr;
class MudClientMgr;

/// The connections to the login server and the game server. Every frame it sends one waiting request and hands out a
/// few messages for each.
class Network : public SingletonBase<Network> {
    DESCRIBE(Network, SingletonBase<Network>)

 public:
    Network();
    /// Made when there is none yet.
    static Network& Instance();

    /// The packets; they stay for the whole run, so their listeners never have to ask for them anew.
    static MudServerMgr& ServerManager();
    static MudClientMgr& ClientManager();

    /// The login flow hears how the connections fare.
    void SetTips(std::shared_ptr<INetTips> tips);

    /// Connects anew, in place of the connection that there was.
    void OpenConnection(const NetOption& option, uint8_t id);
    /// Closes and forgets what waits on either side.
    void CloseConnection(uint8_t id);
    void CloseAllConnection();
    /// Sends at once all that waits, which otherwise goes out one per frame, and goes on when it has left.
    void Flush(uint8_t id);
    void ClearBuff(uint8_t id);
    bool IsConnected(uint8_t id) const;

 private:
    void Update() override;
    void CloseNode(uint8_t id);

    std::shared_ptr<INetTips> tips;  ///< never null
    std::map<uint8_t, std::unique_ptr<NetNode>> nodes;
    std::vector<std::unique_ptr<NetNode>> closed;  ///< until the next frame: one may have been closed by its own event
};

}  // namespace client
