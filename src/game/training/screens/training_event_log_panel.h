#pragma once

#include <memory>
#include <optional>

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/tween/tween.h"
#include "game/eggs/hatch_data.h"
#include "ui/framework/panel.h"

namespace engine {
class Animator;
class VirtualList;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
class TrainingLogCard;

/// The diary of a training: a card for today's round, or for the duel that is offered, and behind a button one for each
/// day before.
class TrainingEventLogPanel : public Component, public IPanel {
    DESCRIBE(TrainingEventLogPanel, Component,
             FIELDS(today, todayCard, newCard, historyButton, history, historyDismissOverlayButton,
                    historyEmptyTextRoot))

 public:
    /// Opens at the latest round of that box.
    void ResetForShow(std::shared_ptr<const HatchData> newBox);
    /// Brings in the card of a round that is new.
    void RefreshUI(std::shared_ptr<const HatchData> newBox);
    /// While a new card comes in.
    bool IsReplacing() const { return isReplacing; }

    /// Today's card shows the offer until that is cleared.
    void ShowBattleCheckOption(BattleCheckOption option);
    void ClearPendingBattleCheck() { pendingBattleOption.reset(); }
    const std::optional<BattleCheckOption>& PendingBattleCheck() const { return pendingBattleOption; }
    bool HasPendingBattleCheck() const { return pendingBattleOption.has_value(); }

    bool IsHistoryExpanded() const { return isHistoryExpanded; }
    /// The diary of the days before; today's card stays.
    void Close() override { SetHistoryExpanded(false); }
    bool IsOpen() const override { return isHistoryExpanded; }
    /// Out of the way while a duel is on the screen.
    void SetSlotDisplaySuppressed(bool isSuppressed);
    /// From now on cards change at once.
    void SetFastForwardEnabled(bool fast) { isFast = fast; }

 private:
    void Created() override;
    void Disabled() override { StopReplacing(); }

    void ShowToday();
    Task<> Replace();
    void StopReplacing();
    void SetHistoryExpanded(bool expanded);
    void ShowHistory();

    Ref<Animator> today;  // holds today's cards, and swaps them
    Ref<TrainingLogCard> todayCard, newCard;
    Ref<ButtonPlus> historyButton, historyDismissOverlayButton;
    Ref<VirtualList> history;
    Ref<SceneObject> historyEmptyTextRoot;

    std::shared_ptr<const HatchData> box;
    int committedRound = 0;  // on today's card
    std::optional<BattleCheckOption> pendingBattleOption;
    bool isReplacing = false, isHistoryExpanded = false, isFast = false;
    std::optional<glm::vec2> historyPlace;
    Tween historyWay;
    Generation replacements{this};
};

}  // namespace client
