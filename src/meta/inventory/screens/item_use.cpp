#include "meta/inventory/screens/item_use.h"

#include "data/state/data_center.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"

namespace client {

/// The server takes what was used, and says how much is left. Before that he may be given more.
void ItemUse::Use(const std::string& itemId, int count, const Values& choice) {
    if (count < 1 || count > mostAtOnce) return;
    const auto isTaken = [](const std::string& item, int& owned, const auto& packet) {
        return packet.guid == item && packet.amount < std::exchange(owned, packet.amount);
    };
    const int owned = Player().packetData->AmountOf(itemId);
    auto& packets = CommonServices::ClientManager();
    Pay("use " + itemId, {CommonServices::ServerManager().SUse, itemId, count, choice},
        Reply(packets.CItemUpdate, isTaken, itemId, owned).Or({packets.CMaterialUpdate, isTaken, itemId, owned}))
        .Forget();
}

}  // namespace client
