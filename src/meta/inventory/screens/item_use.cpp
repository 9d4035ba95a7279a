#include "meta/inventory/screens/item_use.h"

#include "data/state/data_center.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/follow_request.h"

namespace client {

void ItemUse::Use(const std::string& itemId, int count, boost::json::array choice) {
    if (IsPending() || count < 1 || count > mostAtOnce) return;
    usedId = itemId;
    owned = Player().packetData->AmountOf(itemId);
    subscriptions.Clear();
    const auto listen = [this](auto& packets) {
        subscriptions.Listen(packets.handler, [this](const auto& packet) { OnAmount(packet.guid, packet.amount); });
    };
    listen(CommonServices::ClientManager().CItemUpdate);
    listen(CommonServices::ClientManager().CMaterialUpdate);
    const auto ask = [=] { CommonServices::ServerManager().SUse.SendData(itemId, count, choice); };
    const auto left = [itemId] { return Player().packetData->AmountOf(itemId); };
    Follow(request.Pay("use " + itemId, ask, left), owner, pendingChanged).Forget();
}

/// The server takes what was used, and says how much is left. Before that he may be given more.
void ItemUse::OnAmount(const std::string& id, int amount) {
    if (id != usedId || amount >= std::exchange(owned, amount)) return;
    subscriptions.Clear();
    request.Answer();
    if (used) used(id);
}

}  // namespace client
