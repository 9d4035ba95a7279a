/*
 * Turns a chosen number of points into a price, a preview of rewards and a purchase. A change of
 * the count or of the pending request runs Refresh, which redraws texts, button and rewards; news
 * of the pass goes through SetLimit to the counter instead. Confirm asks the player, Buy sends the
 * order, and the answer closes the screen.
 */
#include "meta/offers/screens/battle_pass_buy_exp_ui.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "meta/inventory/owned_amounts.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(BattlePassBuyEXPUI)

namespace {

const BattlePassData::Configuration& Pass() {
    const auto& model = *Player().battlePassData;
    return model.ConfigurationOf(model.CurrentKind());
}

const BattlePassData::PassState& Progress() {
    const auto& model = *Player().battlePassData;
    return model.StateOf(model.CurrentKind());
}

/// Until the last level, as far as the server sells them at once.
int MostToBuy() {
    // With 950 points of 1000, no more than 50 are on sale; from 1000 on the difference is zero or
    // negative and becomes 0.
    return std::clamp(Pass().maxBpPoint - Progress().exp, 0, BattlePassData::mostPointsAtOnce);
}

}  // namespace

void BattlePassBuyEXPUI::InitOnceEvents() {
    subscriptions.Listen<&BattlePassBuyEXPUI::SetLimit>(NotifyKey::RefreshBattlePass);
    subscriptions.Listen<&BattlePassBuyEXPUI::ShowCost>(amountsChanged);
    countAdjust->updateHandler = buying.changed = [this] { Refresh(); };
    buying.answered = [this] { Close(); };
    Extensions::On(*confirmBtn, [this] { Confirm(); });
}

void BattlePassBuyEXPUI::OnShow(const Arg& passGroup) {
    // ShowRewards filters this list, so it is loaded before SetLimit touches the counter, whose
    // handler leads there.
    levels = BattlePassData::GetBattlePassList(passGroup.To<int>());
    passEXPImage->Show(ItemIcon::LoadIconPath(ItemData(Pass().phaseGiftItemId)));
    SetLimit();
}

int BattlePassBuyEXPUI::Cost() const {
    return Pass().bpCoinPrice * countAdjust->Count();
}

/// What the player has chosen stays, as far as it can still be bought.
void BattlePassBuyEXPUI::SetLimit() {
    const int most = MostToBuy();
    // With nothing left the range is 0 to 0, and Refresh disables the button; otherwise the least
    // choice is 1.
    countAdjust->SetLimits(std::min(most, 1), most);
}

void BattlePassBuyEXPUI::Refresh() {
    curEXPText->SetText(ToText(Progress().exp));
    maxEXPText->SetText(ToText(Pass().maxBpPoint));
    ShowCost();
    confirmBtn->SetInteractable(countAdjust->Count() > 0 && !buying.IsPending());
    ShowRewards();
}

void BattlePassBuyEXPUI::ShowCost() {
    confirmBtnTxt->SetText(ToText(Cost()));
    confirmBtnTxt->SetColor(Player().mobi < Cost() ? Color(1, 0, 0) : Color(35 / 255.f, 79 / 255.f, 13 / 255.f));
}

void BattlePassBuyEXPUI::ShowRewards() {
    auto reached = levels;
    // At 50 points with 30 chosen, levels from 51 to 80 stay; one at exactly 50 was reached
    // before.
    std::erase_if(reached, [from = Progress().exp, to = Progress().exp + countAdjust->Count()](
                               const battle_pass& level) { return level.bp_point <= from || level.bp_point > to; });
    rewards.Fill(BattlePassData::RewardsOf(reached, true, Progress().isBuyBattlePass),
                 [](ItemIcon& icon, const BattlePassData::Reward& reward) {
                     icon.SetItem(reward.id, reward.amount, {.showInfoUI = true});
                 });
    textNone->SetActive(reached.empty());
}

// ---- buying

/// Quests may bring points while he is asked; then he needs fewer.
void BattlePassBuyEXPUI::Confirm() {
    const int quantity = countAdjust->Count();
    if (quantity < 1) return;
    // The count is compared again once he agrees, as SetLimit may have changed it meanwhile; then
    // Confirm asks anew with the new price. The Ref covers a screen that is gone by then.
    SpendMobi(Cost(), Text("season_pass08", Cost()), [self = Ref<BattlePassBuyEXPUI>(this), quantity] {
        if (self) quantity == self->countAdjust->Count() ? self->Buy(quantity) : self->Confirm();
    });
}

void BattlePassBuyEXPUI::Buy(int quantity) {
    const auto buy = [](int points) { Player().battlePassData->BuyBpExp(points); };
    const auto areThere = [](int before) { return Progress().exp > before; };
    // The points held before the purchase go along, so that a refresh of the pass can be told from
    // the answer: they must have grown.
    buying.Pay("points of a pass", {buy, quantity}, {NotifyKey::RefreshBattlePass, areThere, Progress().exp}).Forget();
}

}  // namespace client
