/*
 * Keeps the state of each nightmare event by its id, as the server last told it, and sends the
 * requests to buy tries or to sweep. A request changes no count here; the numbers move only when
 * the server's next info arrives in CEvent. That info also settles a pending purchase, so an
 * action that depends on it is handed to AfterPurchase between BuyChallengeCount and the reply.
 */
#include "story/events/nightmare_stage.h"

#include "core/subscriptions.h"
#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "net/mud_server_mgr.h"
#include "story/events/event_definitions.h"

namespace client {

void NightmareStageActivityData::CEvent(const std::string& eventId, int cmd, const boost::json::array& data) {
    constexpr int activityInfo = 1;
    Log::Info("[噩夢關卡] 封包資料 eventId:{}, cmd:{}, data:{}", eventId, cmd, boost::json::serialize(data));
    if (cmd != activityInfo) {
        Log::Error("[噩夢關卡] 未處理的 CEvent：eventId={}, cmd={}", eventId, cmd);
        return Notify(NotifyKey::RefreshNightmareStageActivity);
    }

    EventState state;
    const ArrayReader row(data);
    row.ReadInto(state.RemainingChallengeCount, state.TodayMaxChallengeCount);
    state.CanBuyChallengeCount = row.Get<int>(2) > 0;
    state.StageFlag = row.Get<int>(3, EventState::None);
    // An unknown flag leaves the earlier state and a pending purchase as they were, and sends no
    // notification.
    if (state.StageFlag < EventState::None || state.StageFlag > EventState::Hard)
        return Log::Error("[噩夢關卡] 未定義的關卡旗幟：eventId={}, flag={}", eventId, state.StageFlag);
    eventStates[eventId] = state;
    Notify(NotifyKey::RefreshNightmareStageActivity);

    // Taken out before it runs, so the action happens at most once and may itself start another
    // purchase. The new state is already stored by then, so the action sees the bought try.
    const auto purchase = std::exchange(pending[eventId], {});
    if (!purchase.next) return;
    if (state.RemainingChallengeCount == purchase.challengeCount)
        purchase.next();
    else if (!state.CanChallenge())
        Log::Error("[噩夢關卡] 購買挑戰次數後仍不可挑戰，取消自動前往：eventId={}", eventId);
}

const NightmareStageActivityData::EventState* NightmareStageActivityData::TryGetReadyState(
    const std::string& eventId) const {
    const auto known = eventStates.find(eventId);
    return known == eventStates.end() ? nullptr : &known->second;
}

void NightmareStageActivityData::BuyChallengeCount(const std::string& eventId) {
    if (!NightmareStageActivityDefinition::TryGet(eventId)) return;
    const auto* state = TryGetReadyState(eventId);
    if (!state) return Log::Error("[噩夢關卡] 挑戰資訊尚未就緒，取消購買：eventId={}", eventId);
    // With 0 tries left, the info that completes the purchase must say 1. A second purchase before
    // the reply replaces the first, together with its action.
    pending[eventId] = {state->RemainingChallengeCount + 1, {}};
    constexpr int buy = 0;
    CommonServices::ServerManager().SEvent.SendData(eventId, buy);
}

void NightmareStageActivityData::AfterPurchase(const std::string& eventId, std::function<void()> next) {
    // A count of 0 means that no purchase is pending, and the action is dropped. A real one
    // expects at least 1, as long as the remaining count isn't negative.
    if (auto& purchase = pending[eventId]; purchase.challengeCount > 0) purchase.next = std::move(next);
}

void NightmareStageActivityData::Sweep(const std::string& eventId, int count) {
    if (!NightmareStageActivityDefinition::TryGet(eventId)) return;
    const auto* state = TryGetReadyState(eventId);
    if (!state || !state->CanSweep()) return Log::Error("[噩夢關卡] 尚不可掃蕩：eventId={}", eventId);
    // The count shares its place in the message with the 0 that means buying, so it has to be at
    // least 1. The upper end is whichever is less, the tries left or 32767.
    if (count < 1 || count > std::min<int>(state->RemainingChallengeCount, INT16_MAX))
        return Log::Error("[噩夢關卡] 掃蕩次數超出可用範圍：eventId={}, count={}, remaining={}", eventId, count,
                          state->RemainingChallengeCount);
    CommonServices::ServerManager().SEvent.SendData(eventId, count);
}

int NightmareStageActivityData::GetCurrentNeedCoin() const {
    const auto* price = Find<args>("nightmare_stage_need_coin");
    return price ? price->args_value : 0;
}

}  // namespace client
