/*
 * Decides whether the screen of a nightmare stage may open, and offers another try when none is
 * left. TryBlockStageUI finds the activity of the stage, reads its state and, if that is known but
 * allows no challenge, calls the popup. The popup can also be shown directly; it chooses between a
 * refusal, a way to the activity page and a purchase for coins.
 */
#include "story/events/screens/stage_ui_entry_guard.h"

#include "app/config.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "story/events/event_definitions.h"
#include "story/events/nightmare_stage.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

bool StageUIEntryGuard::TryBlockStageUI(const std::string& stageId, StageUIEntryGuardSource source,
                                        std::function<void()> buyTry) {
    const auto activity = NightmareStageActivityDefinition::TryGetActiveByStage(stageId);
    // A stage that belongs to no active nightmare activity is none of the guard's business and
    // opens as usual.
    if (!activity) return false;
    const auto* state = Player().nightmareStageActivityData->TryGetReadyState(activity->EventId);
    // An unknown state blocks as well, because nobody can tell yet whether a try is left.
    if (state && state->CanChallenge()) return false;
    Log::Info("[噩夢關卡] {}，阻擋 StageUI。eventId:{}, stageId:{}, source:{}",
              state ? "今日挑戰次數不足" : "挑戰資訊尚未就緒", activity->EventId, stageId, int(source));
    // Without a state there is no price or limit to show, so the player is stopped without a
    // dialog and buyTry is never run.
    if (state) NightmareStageActivityPurchasePopup::Show(activity->EventId, source, std::move(buyTry));
    return true;
}

void NightmareStageActivityPurchasePopup::Show(const std::string& eventId, StageUIEntryGuardSource source,
                                               std::function<void()> buyTry) {
    const auto& player = Player();
    const auto* state = player.nightmareStageActivityData->TryGetReadyState(eventId);
    if (!state) return Log::Error("[噩夢關卡] 挑戰資訊尚未就緒，取消顯示補次數彈窗：eventId={}", eventId);

    const std::string title = Text("PB000005");
    const bool isAskedByServer = source == StageUIEntryGuardSource::SLook;
    // Tested before the source, so that once no more tries can be bought neither the activity page
    // nor a purchase is offered.
    if (!state->CanBuyChallengeCount) {
        ShowConfirm(ConfirmMessageArgs{.title = title,
                                       .content = Text("NM00014"),
                                       .confirm = [] {},
                                       .confirmText = isAskedByServer ? "" : Text("410002")});
    } else if (isAskedByServer) {
        // The event id is copied, since the dialog is answered after this call has returned and
        // the reference may be gone.
        const auto go = [eventId] { UI().ShowNextWithUITransition(UIType::ActivityListUI, eventId).Forget(); };
        ShowConfirm(ConfirmMessageArgs{
            .title = title, .content = Text("NM00015"), .confirm = go, .confirmText = Text("mkt_10002")});
    } else {
        const std::string coin = Config::GameValues::coinGid;
        // A caller without a step of its own gets the bare purchase, with nothing that follows it.
        // A step that was passed in replaces this one and must send the purchase itself.
        if (!buyTry) buyTry = [eventId] { Player().nightmareStageActivityData->BuyChallengeCount(eventId); };
        // The coins owned and the price are read as the dialog opens, and the dialog gets these
        // values.
        ShowConfirm(ConfirmSpendArgs{.title = title,
                                     .itemId = coin,
                                     .amountOwned = player.GetValue(coin),
                                     .amountSpent = player.nightmareStageActivityData->GetCurrentNeedCoin(),
                                     .content = Text("NM00001"),
                                     .confirm = std::move(buyTry),
                                     .confirmText = Text("410002")});
    }
}

}  // namespace client
