/*
 * Asks the player to confirm a payment in mobi. SpendMobi reads the balance, fills the shared
 * confirm dialog and hands it the callbacks; it takes nothing from the balance itself, so that is
 * left to the caller's confirm.
 */
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

namespace {

// Too little is left: to where it can be had, or what the player has to do first.
void ShowWayToMobi() {
    auto* events = IUiEvents::Current();
    // With the shop still closed, or nobody to take UI events, the popups stay and only the click
    // sounds.
    if (CheckShopUnlocked() && events) {
        UI().ClosePopupAll();
        events->SetUiEvent("CoinMinePanel");
    }
    Extensions::PlaySound(ButtonClickSoundType::Common);
}

}  // namespace

void SpendMobi(int amountSpent, const std::string& content, std::function<void()> confirm,
               std::function<void()> cancel) {
    // Read once, so that the balance and the shortfall agree: with 30 owned and 50 asked,
    // contentDisable names 20.
    const int owned = Player().mobi;
    ShowConfirm(ConfirmSpendArgs{.title = Text("PB000005"),
                                 .itemId = PlayerData::mobiId,
                                 .amountOwned = owned,
                                 .amountSpent = amountSpent,
                                 .content = content,
                                 .contentDisable = Text("mobi_check_003", amountSpent - owned),
                                 .confirm = std::move(confirm),
                                 .confirmDisable = ShowWayToMobi,
                                 .cancel = std::move(cancel),
                                 .confirmDisableText = Text("SRC00009")});
}

}  // namespace client
