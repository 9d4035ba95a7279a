/*
 * Keeps the card of the latest round and the list of earlier ones in step with the training's
 * data. RefreshUI compares the last round with committedRound, the one on today's card, and either
 * lets Replace bring in a new card by animation or has ShowToday set it at once. ShowToday is also
 * where a replacement ends and where committedRound moves on. A pending duel offer takes today's
 * card over, which shifts the latest round into the history.
 */
#include "game/training/screens/training_event_log_panel.h"

#include <algorithm>

#include "engine/anim/animator.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/virtual_list.h"
#include "game/training/screens/training_log_card.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TrainingEventLogPanel)

void TrainingEventLogPanel::Created() {
    Extensions::On(*historyButton, [this] { SetHistoryExpanded(true); });
    Extensions::On(*historyDismissOverlayButton, [this] { SetHistoryExpanded(false); });
}

void TrainingEventLogPanel::ResetForShow(std::shared_ptr<const HatchData> newBox) {
    // Without an old box RefreshUI takes the new one for another training, so its last round
    // counts as seen and not as news.
    box = nullptr;
    pendingBattleOption.reset();
    SetSlotDisplaySuppressed(false);
    SetHistoryExpanded(false);
    RefreshUI(std::move(newBox));
}

void TrainingEventLogPanel::RefreshUI(std::shared_ptr<const HatchData> newBox) {
    const bool isSame = box && box->IsSameTrainingEgg(*newBox);
    box = std::move(newBox);
    if (!isSame) committedRound = box->RoundResults.empty() ? 0 : box->RoundResults.back().RoundIndex;
    // With committedRound at 3, a last round of 4 is new. It slides in only while today's cards
    // are visible, no offer is pending and fast forward is off.
    const bool isNew = !box->RoundResults.empty() && box->RoundResults.back().RoundIndex > committedRound;
    if (isNew && !isFast && !pendingBattleOption && today->Object().IsActive())
        Replace().Forget();
    else if (!isReplacing || isNew)
        ShowToday();
    if (isHistoryExpanded) ShowHistory();
}

void TrainingEventLogPanel::SetSlotDisplaySuppressed(bool isSuppressed) {
    if (isSuppressed) SetHistoryExpanded(false);
    today->Object().SetActive(!isSuppressed);
}

// ---- today's card

void TrainingEventLogPanel::ShowBattleCheckOption(BattleCheckOption option) {
    pendingBattleOption = std::move(option);
    ShowToday();
}

/// Without any movement.
void TrainingEventLogPanel::ShowToday() {
    StopReplacing();
    newCard->Object().SetActive(false);
    // Returns before committedRound is touched, so a round that the offer keeps off the card still
    // counts as new afterwards.
    if (pendingBattleOption) return todayCard->ShowOffer(*box, *pendingBattleOption);
    if (box->RoundResults.empty()) return todayCard->ShowNotStarted();
    committedRound = box->RoundResults.back().RoundIndex;
    todayCard->ShowRound(*box, box->RoundResults.back());
}

Task<> TrainingEventLogPanel::Replace() {
    StopReplacing();
    isReplacing = true;
    // Begun after StopReplacing has ended the run before, so a replacement that was still waiting
    // finds its own run over and leaves the cards alone.
    const auto run = replacements.Begin();
    newCard->ShowRound(*box, box->RoundResults.back());
    newCard->Object().SetActive(true);
    today->SetTrigger("Replace");
    co_await today->Through("LogReplace_01", this);
    if (run) ShowToday();
}

void TrainingEventLogPanel::StopReplacing() {
    // ShowToday, Replace and Disabled all come through here; the exchange plays the resting state
    // just when a replacement was under way.
    replacements.End();
    if (std::exchange(isReplacing, false)) today->Play("LogReplace_02");
}

// ---- the days before

void TrainingEventLogPanel::SetHistoryExpanded(bool expanded) {
    if (expanded == isHistoryExpanded || (expanded && isReplacing)) return;
    isHistoryExpanded = expanded;
    historyDismissOverlayButton->Object().SetActive(expanded);
    auto& panel = history->Rect();
    // Remembered once, before the first movement; later the panel may stand anywhere along its
    // way.
    if (!historyPlace) historyPlace = panel.AnchoredPosition();
    // With a height of 600 and a y of 40, hidden lies at 40 - (600 + 80) = -640.
    const auto hidden = *historyPlace - glm::vec2(0, panel.Height() + 2 * historyPlace->y);
    // The old movement must stop before the panel is placed anew, or both would set its position.
    historyWay.Kill();
    if (expanded) {
        panel.SetAnchoredPosition(hidden);
        panel.Object().SetActive(true);
        ShowHistory();
    }
    constexpr float seconds = 0.5f;
    historyWay = TweenAnchoredPosition(panel, expanded ? *historyPlace : hidden, seconds);
    // A closing panel stays active until it has slid out, and is switched off here.
    historyWay.SetUnscaled().SetEase(expanded ? Ease::OutBack : Ease::InBack).OnComplete([this] {
        history->Object().SetActive(isHistoryExpanded);
    });
}

/// The latest one at the bottom, and in sight. Today's is still on its card.
void TrainingEventLogPanel::ShowHistory() {
    std::vector<TrainingRoundResult> before;
    std::ranges::copy_if(box->RoundResults, std::back_inserter(before), [&](const TrainingRoundResult& round) {
        return pendingBattleOption || round.RoundIndex < committedRound;
    });
    // Counted before the list is moved from, since its size cannot be relied on afterwards.
    const int last = int(before.size()) - 1;
    historyEmptyTextRoot->SetActive(before.empty());
    history->Show<TrainingLogCard>(std::move(before), [this](TrainingLogCard& card, const TrainingRoundResult& round) {
        card.ShowRound(*box, round);
    });
    if (last >= 0) history->ScrollTo(last);
}

}  // namespace client
