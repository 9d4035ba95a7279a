#pragma once

#include <vector>

#include "core/service.h"
#include "data/state/player_data.h"
#include "engine/base/event.h"
#include "engine/base/log.h"
#include "net/mud_client_mgr.h"

namespace client {

/// The mirror of what the server knows of the player. Packets fill it; screens and the game only read.
class DataCenter : public ServiceBase {
 public:
    /// Empties everything and listens to the server; a restart of the game does it again.
    void Initialize() override;
    void Release() override;
    /// What needs the tables.
    void InitData();

    // How far the server has come with the player's data. These outlive a restart, which clears them by itself.
    static inline bool isFinishUserItem = false, isFinishUserQuest = false, isFinishUserChallengeStar = false;
    static inline bool isOnDoneLogoAnimation = false;
    static void ClearData() { isFinishUserItem = isFinishUserQuest = isFinishUserChallengeStar = false; }

    PlayerData playerData;

 private:
    /// Calls the handler for each such packet until Release. A packet that it cannot read costs a line in the log.
    template <class Packet>
    void Listen(Packet& packet, void (DataCenter::*handler)(const Packet&)) {
        subscriptions.push_back(packet.handler.Add([this, handler](const Packet& arrived) {
            try {
                (this->*handler)(arrived);
            } catch (const std::exception& error) {
                Log::Error("[DataCenter] {}: {}", Access::Name<Packet>(), error.what());
            }
        }));
    }

    void CSignal(const DataPacket::CSignal& packet);
    void CReLogin(const DataPacket::CReLogin& packet);

    std::vector<Subscription> subscriptions;
};

}  // namespace client
