#include "meta/shop/screens/missed_wish.h"

#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/base/process_state.h"
#include "meta/inventory/packet_data.h"
#include "meta/shop/gacha_contents.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"

namespace client {

namespace {

ProcessState<MissedWish> last;

enum GachaCommand { Results = 1, Logs = 2 };

}  // namespace

void MissedWish::Expect(const std::string& eventId) {
    last->pool = eventId;
    last->since = TimeHelper::GetCurrentServerTimestamp();
    last->isBack = false;
    auto& packets = CommonServices::ClientManager();
    last->subscriptions.Listen<&MissedWish::OnSignal>(packets.CSignal);
    last->subscriptions.Listen<&MissedWish::OnGacha>(packets.CGacha);
}

/// The server has told anew what the player has, but not what is new of it.
void MissedWish::OnSignal(const DataPacket::CSignal& packet) {
    enum { DataComplete = 1 };
    if (packet.signalId != DataComplete) return;
    isBack = true;
    CommonServices::ServerManager().SGacha.SendData(pool, Logs, {""});
}

void MissedWish::OnGacha(const DataPacket::CGacha& packet) {
    if (packet.event_id != pool || (packet.cmd != Results && !(packet.cmd == Logs && isBack))) return;
    subscriptions.Clear();
    if (packet.cmd == Logs) Show();
}

void MissedWish::Show() const {
    constexpr int inaccuracy = 2;
    constexpr size_t mostAtOnce = 10;
    const auto* row = Find<wishing_pool_data>(pool);
    const auto draws = GachaDraws(Player().gachaServerData->GachaLogs(pool, mostAtOnce), row ? row->wish_group : "");
    if (!row || draws.empty() || draws.front().front().timer < since - inaccuracy) return;
    boost::json::array drawn;
    for (const auto& thing : draws.front()) drawn.insert(drawn.end(), {boost::json::value(thing.itemId), thing.amount});
    ShowRewards({MakeRewardItems(drawn), row->pool_name});
}

}  // namespace client
