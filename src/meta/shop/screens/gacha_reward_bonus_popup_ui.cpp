/*
 * Shows the extra rewards of a pool and lets the player claim those he has reached. RefreshUi
 * rebuilds everything from the player's bonus log: when the popup opens, when a matching packet
 * comes and when the state of the claim changes. StateOf decides for each reward whether it lies
 * ahead, waits or is claimed, and only a waiting one can be pressed.
 */
#include "meta/shop/screens/gacha_reward_bonus_popup_ui.h"

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(GachaRewardBonusItem)
REGISTER(GachaRewardBonusPopupUI)

namespace {

using State = GachaRewardBonusItem::State;
enum { Bonus = 3 };  // what is asked of a pool, and told of it

/// The rewards come in rounds. The one that shows is that of the latest claim; a full one shows until the next draw.
State StateOf(const gacha_bonus& bonus, GachaBonusLog log, int cycle) {
    // log.total counts the draws, log.count how far they are claimed. With a cycle of 50, count 60
    // and total 85, the round starts at 50: the reward at 10 is Claimed, the one at 30 Reached,
    // the one at 50 Ahead. At count 50 and total 50 the start is pulled back to 0, so all show as
    // Claimed; the next draw makes it 50 again, and all lie ahead.
    const bool isRoundOver = log.count > 0 && log.count % cycle == 0 && log.total == log.count;
    const int start = log.count / cycle * cycle - (isRoundOver ? cycle : 0);
    if (log.total - start < bonus.bonus_value) return State::Ahead;
    return log.count - start < bonus.bonus_value ? State::Reached : State::Claimed;
}

std::string TipOf(const wishing_pool_data& pool, int cycle) {
    const bool hasOwnTip = pool.EVENT_id == "EVENT091" || pool.EVENT_id == "EVENT092";
    return hasOwnTip ? Text(pool.EVENT_id + "_gachg_tip01") : Text("gacha_10007", cycle);
}

}  // namespace

void GachaRewardBonusItem::SetData(const gacha_bonus& row, State state) {
    const auto picture = size_t(row.bonus_label);
    // A negative label turns into a huge size_t, so this one check keeps out both ends.
    if (picture < ImageRewardBg.size()) bg->SetSprite(ImageRewardBg[picture]);
    phaseText->SetText(ToText(row.bonus_value));
    nowImage->SetActive(state == State::Reached);
    getGroup->SetActive(state == State::Claimed);
    const auto reward = GetRewardItemData(row.bonus_reward).AllItemList();
    if (!reward.empty()) itemIcon->SetItem(reward.front()->gid, reward.front()->amount, {.showInfoUI = true});
    // The other states keep the tap that SetItem has just set up, which shows the item's info.
    if (state != State::Reached) return;
    itemIcon->button->clicked.RemoveListeners();  // what waits is claimed wherever it is tapped
    itemIcon->button->clicked.Add([this] { buttonPlus->Click(); });
}

void GachaRewardBonusPopupUI::InitOnceEvents() {
    subscriptions.Listen<&GachaRewardBonusPopupUI::UpdateData>(CommonServices::ClientManager().CGacha);
}

void GachaRewardBonusPopupUI::OnShow(const Arg& eventId) {
    pool = Find<wishing_pool_data>(eventId.To<std::string>());
    // A cycle below 1 must not get further, because StateOf divides by it.
    if (!pool || BonusTotalNunber(pool->pool_bonus_quest) < 1) return Close();
    RefreshUi();
}

void GachaRewardBonusPopupUI::UpdateData(const DataPacket::CGacha& packet) {
    // Without a pool RefreshUi would dereference null, and packets for other commands or pools do
    // not concern this popup.
    if (!pool || packet.cmd != Bonus || packet.event_id != pool->EVENT_id) return;
    RefreshUi();
}

void GachaRewardBonusPopupUI::RefreshUi() {
    const int cycle = BonusTotalNunber(pool->pool_bonus_quest);
    const auto log = Player().gachaServerData->GachaBonusLogs(pool->EVENT_id);
    detail->SetText(TipOf(*pool, cycle));
    progress->Show(*pool);
    bonuses.Fill(GetGachaBonusList(pool->pool_bonus_quest), [&](GachaRewardBonusItem& each, const gacha_bonus* row) {
        const auto state = StateOf(*row, log, cycle);
        each.SetData(*row, state);
        // While a claim is under way every button is off, so the same rewards are not asked for
        // twice.
        each.buttonPlus->SetInteractable(state == State::Reached && !claim.IsPending());
        Extensions::On(*each.buttonPlus, [this] { Claim(); });
    });
}

/// All that is due, whichever is pressed.
void GachaRewardBonusPopupUI::Claim() {
    const auto isIt = [](const std::string& id, const DataPacket::CGacha& packet) {
        return packet.cmd == Bonus && packet.event_id == id;
    };
    // This is set before the request starts, so that the buttons follow it from the beginning.
    claim.changed = [this] { RefreshUi(); };
    claim
        .Ask("wish presents", {CommonServices::ServerManager().SGacha, pool->EVENT_id, int(Bonus), Values{""}},
             {CommonServices::ClientManager().CGacha, isIt, pool->EVENT_id})
        .Forget();
}

}  // namespace client
