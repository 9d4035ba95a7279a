#pragma once

#include <memory>
#include <optional>

#include "engine/scene/component.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class ScrollArea;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;

/// The diary of a training: a card for today's round, or for the duel that is offered, and behind a button one for each
/// day before.
class TrainingEventLogPanel : public Component {
    DESCRIBE(TrainingEventLogPanel, Component,
             FIELDS(historyScrollRoot, historyDismissOverlayButton, historyEmptyTextRoot, battleResultWinSprite,
                    battleResultLoseSprite, eventBackgroundNormalSprite, eventBackgroundSmallSuccessSprite,
                    eventBackgroundGreatSuccessSprite))

 public:
    /// Opens at the latest round of that box.
    void ResetForShow(std::shared_ptr<const HatchData> box);
    /// Brings in the card of a round that is new.
    void RefreshUI(std::shared_ptr<const HatchData> box);
    /// While a new card comes in.
    bool IsReplacing() const { return isReplacing; }

    /// Today's card shows the offer until that is cleared.
    void ShowBattleCheckOption(BattleCheckOption option);
    void ClearPendingBattleCheck();
    bool HasPendingBattleCheck() const { return pendingBattleOption.has_value(); }

    bool IsHistoryExpanded() const { return isHistoryExpanded; }
    /// Out of the way while a duel is on the screen.
    void SetSlotDisplaySuppressed(bool isSuppressed);
    /// From now on cards change at once.
    void SetFastForwardEnabled(bool isFast);

 private:
    Ref<ScrollArea> historyScrollRoot;
    Ref<ButtonPlus> historyDismissOverlayButton;
    Ref<SceneObject> historyEmptyTextRoot;
    std::shared_ptr<const Sprite> battleResultWinSprite, battleResultLoseSprite, eventBackgroundNormalSprite,
        eventBackgroundSmallSuccessSprite, eventBackgroundGreatSuccessSprite;

    std::optional<BattleCheckOption> pendingBattleOption;
    bool isReplacing = false, isHistoryExpanded = false;
};

}  // namespace client
