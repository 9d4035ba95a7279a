/*
 * Waits for the answer to a wish and shows its rewards when the gacha screen is not there to
 * reveal them. Expect notes the pool and the time and starts to listen. The answer is either the
 * results themselves or, after a signal that the data is complete, the logs that OnSignal asks
 * for. The first answer accepted ends the listening.
 */
#include "meta/shop/screens/missed_wish.h"

#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/base/process_state.h"
#include "meta/inventory/packet_data.h"
#include "meta/shop/gacha_contents.h"
#include "meta/shop/screens/gacha_draw.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {

ProcessState<MissedWish> last;

enum GachaCommand { Results = 1, Logs = 2 };

void Show(const wishing_pool_data& from, const auto& things) {
    boost::json::array drawn;
    // Ids and amounts alternate in one flat array, so two things give four entries.
    for (const GachaResult& thing : things) drawn.insert(drawn.end(), {boost::json::value(thing.itemId), thing.amount});
    ShowRewards({MakeRewardItems(drawn), from.pool_name});
}

}  // namespace

void MissedWish::Expect(const std::string& eventId) {
    last->pool = eventId;
    last->since = TimeHelper::GetCurrentServerTimestamp();
    // Logs count only after a signal that follows this wish.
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
    // Results are accepted at once, logs only after OnSignal has asked for them, and both only for
    // the awaited pool.
    if (packet.event_id != pool || (packet.cmd != Results && !(packet.cmd == Logs && isBack))) return;
    // Cleared before the returns below, so that the wait ends even when the pool has no row.
    subscriptions.Clear();
    const auto* from = Find<wishing_pool_data>(pool);
    if (!from) return;
    if (packet.cmd == Logs) return ShowLatest(*from);
    latestSeen = TimeHelper::GetCurrentServerTimestamp();
    const auto* springs = UI().GetUI(UIType::GachaUI);  // they reveal it, unless the player has left them
    if ((!springs || !springs->IsDisplayed()) && !OffersFirst(*from))
        Show(*from, Player().gachaServerData->GachaResults(pool));
}

/// Only what has come of this wish; the clocks may differ a little.
void MissedWish::ShowLatest(const wishing_pool_data& from) const {
    constexpr int inaccuracy = 2;
    constexpr size_t mostAtOnce = 10;
    const auto draws = GachaDraws(Player().gachaServerData->GachaLogs(pool, mostAtOnce), from.wish_group);
    if (draws.empty()) return;
    const int drawnAt = draws.front().front().timer;
    // With since at 1000, a draw at 998 still counts and one at 997 does not. If results were last
    // seen at 997, the draw at 998 is dropped too, as it must be later than 998.
    if (drawnAt >= since - inaccuracy && drawnAt > latestSeen + 1) Show(from, draws.front());
}

}  // namespace client
