#pragma once

#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "net/mud_client_mgr.h"

namespace client {

/// What happens to the player's state when a packet of the server arrives. The handlers of a domain stand beside its
/// models, in a file that ends with one of these functions; a new packet takes its place there.
class PacketHandlers : public ProcessWide {
 public:
    explicit PacketHandlers(MudClientMgr& from);

 private:
    void ListenToPlayer();      // data/state/player_packets.cpp
    void ListenToProperties();  // data/state/property_packets.cpp
    void ListenToQueries();     // data/state/query_packets.cpp
    void ListenToPets();        // game/pets/pet_packets.cpp
    void ListenToStages();      // game/stages/stage_packets.cpp
    void ListenToItems();       // meta/inventory/item_packets.cpp
    void ListenToEvents();      // story/events/event_packets.cpp
    void ListenToWorld();       // world/maps/world_packets.cpp
    /// Those that one model alone understands.
    void HandOver();

    /// Calls the handler for each such packet. One that it cannot read costs a line in the log.
    template <class Packet, class Handler>
    void Listen(Packet& packet, Handler handler) {
        subscriptions.Listen(packet.handler, [handler](const Packet& arrived) {
            try {
                handler(arrived);
            } catch (const std::exception& error) {
                Log::Error("[DataCenter] {} {}: {}", Access::Name<Packet>(), boost::json::serialize(ToJson(arrived)),
                           error.what());
            }
        });
    }

    MudClientMgr& packets;
    Subscriptions subscriptions{this};
};

}  // namespace client
