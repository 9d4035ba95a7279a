/*
 * Runs the course of a training: Begin loads the stage for a box, a tap or the automatic modes ask
 * the server for a round, and notifications bring back either an option to decide or a result to
 * show. Fetch renews the shared box record before handlers read it. Whatever waits runs under a
 * Generation, and after a wait the code checks its run, since Leave or a later start may have
 * ended it. A result passes through OnRoundResult, then PlayDuel if there was a fight, then
 * ShowRound, which holds the numbers back until the stage has acted the round out.
 */
#include "game/training/screens/new_training_ui.h"

#include <algorithm>

#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/asset/sprite.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/pets/pet.h"
#include "game/training/screens/slot_machine_info.h"
#include "game/training/screens/training_event_log_panel.h"
#include "game/training/screens/training_event_selection_panel.h"
#include "game/training/screens/training_event_stage_panel.h"
#include "game/training/screens/training_music.h"
#include "game/training/training_texts.h"
#include "game/training/widgets/training_board.h"
#include "game/training/widgets/training_mobview.h"
#include "game/training/widgets/training_power.h"
#include "game/training/widgets/training_rank_icon.h"
#include "net/mud_server_mgr.h"
#include "render/spine_md.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/maps/scene_root_ctrl.h"

namespace client {

REGISTER(NewTrainingUI)

void NewTrainingUI::InitOnceEvents() {
    Extensions::On(
        *nextRoundBtn, [this] { OnClickNextRound(); }, ButtonClickSoundType::Training);
    Extensions::On(
        *acceptBettleBtn, [this] { AnswerChallenge(true).Forget(); }, ButtonClickSoundType::Training);
    Extensions::On(*rejectRoundBtn, [this] { AnswerChallenge(false).Forget(); });
    rejectRoundBtnText->SetText(Text("Incubate_skip"));
    // One button both starts and stops the automatic training; the panel's button can merely stop
    // it.
    Extensions::On(
        *autoBtn, [this] { autoNextRound ? StopAutoNextRound() : SetAutoNextRound(true); },
        ButtonClickSoundType::Training);
    Extensions::On(*autoPanelBtn, [this] { StopAutoNextRound(); });
    Extensions::On(*toggleSkipBtn, [this] { OnClickToggleSkipFastMode(); });
    moduleSkill->BindPanelClick([this] {
        if (hatchData) UI().Show(UIType::BeastDetailUI, hatchData->pet).Forget();
    });

    // Handlers that get a box index drop news of other boxes through Fetch. OnRoundResult gets no
    // index, so it goes by the round number to tell whether there is anything new.
    subscriptions.Listen<&NewTrainingUI::OnRoundResult>(NotifyKey::TrainingRoundResultUpdated);
    subscriptions.Listen<&NewTrainingUI::OnOption>(MobEggFactoryData::trainingOptionArrived);
    subscriptions.Listen<&NewTrainingUI::RefreshTrainingRankUI>(MobEggFactoryData::trainingAttributesChanged);
    subscriptions.Listen<&NewTrainingUI::OnBoxes>(MobEggFactoryData::boxesArrived);
    subscriptions.Listen<&NewTrainingUI::OnRounds>(MobEggFactoryData::trainingStarted);
    subscriptions.Listen<&NewTrainingUI::SubmitChoice>(moduleEventSelect->decided);
    // The slot machine decides when a blow or the end of the battle is due, and the stage acts it
    // out; these two callbacks are the link between them.
    slotMachineInfo->OnRoundEnd = [this](SlotRoundInfo blow) { return moduleScreen->PlayBattle(blow); };
    slotMachineInfo->OnBattleEnd = [this](SlotMachineInfo::Side winner) {
        return moduleScreen->PlayWinLoseSpine(winner == SlotMachineInfo::Player);
    };
}

void NewTrainingUI::OnShow(const Arg& boxIndex) {
    Begin(boxIndex.To<int>()).Forget();
}

void NewTrainingUI::OnDisplay() {
    if (hatchData) Begin(hatchData->BoxIndex).Forget();
}

void NewTrainingUI::OnHide() {
    Leave();
}

void NewTrainingUI::OnClose() {
    Leave();
    moduleScreen->ReleaseStageObjects();  // its music ends before that of the scene begins
    if (auto* scene = SceneRootCtrl::Instance()) scene->PlayBGM();
}

void NewTrainingUI::OpenWebUrl() {
    EWebViewerUI::Emit(WebUrlType::NewTraining);
}

// ---- where the training is

/// Goes on where the box is: at the first show, and when another screen lay over this one.
Task<> NewTrainingUI::Begin(int boxIndex) {
    constexpr double mostSecondsToLoad = 10;
    // Ends what an earlier display still has running, before hatchData and shownRound are set for
    // this one.
    Leave();
    const auto run = displays.Begin();
    hatchData = Player().mobEggFactoryData->GetHatchData(boxIndex);
    // Both modes start switched off at each display, so training never goes on by itself until the
    // player asks for it again.
    SetAutoNextRound(false);
    SetToggleSkipFastMode(false);
    toggleSkipUnlockIcon->SetActive(!HasUnlockedToggleSkipFastMode());
    HideSuccess();
    moduleEventSelect->ResetSelectionState();
    if (!hatchData || !hatchData->pet) {
        Log::Error("[NewTrainingUI] there is no creature in box {}", boxIndex);
        co_return Close();
    }

    // With 3 results on record in round 8, for example, the rest is asked for here. Nothing waits
    // for the answer.
    if (int(hatchData->RoundResults.size()) < hatchData->TrainingRound)  // the diary lacks what was before a new login
        CommonServices::ServerManager().SClick.SendData("egg_hatch_training", std::to_string(boxIndex));
    PlayMusic(trainingMusic);
    // What has been trained already counts as shown. Otherwise the next notification would act out
    // an old round as if it were new.
    shownRound = hatchData->TrainingRound;
    moduleEventGroup->ResetForShow(hatchData);
    moduleScreen->ResetRoundState();
    moduleScreen->RefreshUI(*hatchData, true);
    RefreshUI();
    RefreshActionButtonsState();
    const auto stage = moduleScreen->InitUI(hatchData);
    loading.Track(stage, "NewTrainingUI.moduleScreen.InitUI");
    // Without its creature on the stage the training goes on all the same.
    co_await HoldsWithin(
        mostSecondsToLoad, [stage] { return stage.IsDone(); }, &Clock::UnscaledTime);
    // Up to ten seconds may have passed. If the display was left or begun anew meanwhile, this run
    // must not declare the screen ready.
    if (!run) co_return;
    // Until here OnOption just renewed the record and OnRoundResult just refreshed the boards. An
    // option that came during loading is therefore presented now.
    isTrainingScreenReady = true;
    PresentOption();
}

/// All boxes come with a new login.
void NewTrainingUI::OnBoxes() {
    // A full new start, since the records and the round number may both differ from what is on
    // display.
    if (hatchData && Object().IsActive()) Begin(hatchData->BoxIndex).Forget();
}

void NewTrainingUI::OnRounds(int boxIndex) {
    if (Fetch(boxIndex) && Object().IsActive()) RefreshUI();
}

void NewTrainingUI::Leave() {
    displays.End();
    rounds.End();
    // The flag has to fall before EndDuel, which would otherwise go on to show the round of the
    // duel on a screen that is being left.
    isTrainingScreenReady = isOutcomeAwaited = false;
    EndDuel();
}

bool NewTrainingUI::Fetch(int boxIndex) {
    if (!hatchData || hatchData->BoxIndex != boxIndex) return false;
    // A box that is no longer there leaves the old record in place, so callers may use hatchData
    // whenever this returns true.
    if (const auto box = Player().mobEggFactoryData->GetHatchData(boxIndex)) hatchData = box;
    return true;
}

void NewTrainingUI::RefreshUI() {
    const auto& box = *hatchData;
    moduleRank->RefreshUI(box);
    moduleBoardBG->RefreshUI(box);
    moduleMedal->RefreshUI(box);
    moduleAbility->RefreshUI(box);
    moduleSkill->RefreshUI(box);
    moduleMobview->RefreshUI(box, false);
    moduleEventGroup->RefreshUI(hatchData);
}

/// The new attributes come right after the round that brought them.
void NewTrainingUI::RefreshTrainingRankUI(int boxIndex) {
    // Fetch stands first so that the record is renewed even if nothing may be drawn yet. During a
    // duel or an awaited outcome the new rank would give the result away; ShowRound draws it at
    // its end.
    if (!Fetch(boxIndex) || isSlotMachinePlaying || isOutcomeAwaited) return;
    moduleRank->RefreshUI(*hatchData);
    moduleBoardBG->RefreshUI(*hatchData);
    // It lies over the module's, while the panel with the choice that brought this still closes.
    eventSelectRankIcon->SetTargetRankAndTriggerRankUp(
        TrainingPowerDisplayHelper::BuildRankDisplayData(*hatchData).Rank);
}

void NewTrainingUI::HideSuccess() {
    // Ends the wait of an earlier ShowSuccess, so that it can't switch off an overlay that is
    // shown again later.
    successes.End();
    for (const auto& overlay : {maxSuccessAnimator, minSuccessAnimator}) overlay->Object().SetActive(false);
}

Task<> NewTrainingUI::ShowSuccess(Ref<Animator> overlay) {
    HideSuccess();
    const auto run = successes.Begin();
    overlay->Object().SetActive(true);
    AudioCtrl::GetInstance().Play(overlay == maxSuccessAnimator ? "34218" : "39002");
    co_await UnscaledDelay(overlay->Length(), this);
    if (run) overlay->Object().SetActive(false);
}

// ---- asking for a round

Task<bool> NewTrainingUI::Ask(int command, std::vector<int> values) {
    // Box and round are taken down before the request goes out, because hatchData may point to a
    // newer record by the time the answer comes.
    const int box = hatchData->BoxIndex;
    const auto isBeyond = [](int of, int round) {
        const auto now = Player().mobEggFactoryData->GetHatchData(of);
        return now && now->TrainingRound != round;
    };
    // Two things count as an answer: an option for this box, or a round result once the round
    // number has changed. Asked in round 7, a result notification that still finds round 7 is not
    // enough; round 8 is.
    return request.Ask("training", {CommonServices::ServerManager().SEggHatch, command, box, Values(values)},
                       Reply(MobEggFactoryData::trainingOptionArrived, box)
                           .Or({NotifyKey::TrainingRoundResultUpdated, isBeyond, box, hatchData->TrainingRound}));
}

void NewTrainingUI::OnClickNextRound() {
    // The automatic modes come through here too, so this check also guards them against asking
    // twice or over an open decision.
    if (!CanGoOn()) return;
    // A small event may still be playing once its cooldown is over; its playback and the flying
    // gain are cut short for the next round.
    moduleScreen->ForceCompleteEventPlayback();
    Tween::KillTarget(gainText->GetTransform());
    if (IsFinalRound())
        GoToFeeding().Forget();
    else
        AskForRound().Forget();
}

Task<> NewTrainingUI::AskForRound() {
    constexpr int nextRound = 10;
    // Without an answer the automatic modes would ask again as soon as the request is over, so
    // they are switched off.
    if (!co_await Ask(nextRound) && IsDisplayed()) StopGoingOn();
}

Task<> NewTrainingUI::GoToFeeding() {
    // A second call while the transition runs ends here; the guard below releases it however the
    // coroutine ends.
    if (!TryBeginUITransition("feed")) co_return;
    const ScopeExit end([this] { EndUITransition(); });
    // The box index is copied before Close, so the next screen doesn't depend on what closing does
    // to hatchData.
    co_await UI().PlayUIEnterTransition([this, box = hatchData->BoxIndex] {
        Close();
        return WithoutResult(UI().ShowNextReadyForTransition(UIType::EggTrainingUI, box));
    });
}

// ---- what the player has to decide

void NewTrainingUI::OnOption(int boxIndex) {
    if (!Fetch(boxIndex)) return;
    if (isTrainingScreenReady) PresentOption();
}

void NewTrainingUI::PresentOption() {
    const auto& option = hatchData->trainingEventOption;
    // Either sign means that an option is on display: a pending challenge in the diary or an open
    // choice panel.
    const bool isPresented = moduleEventGroup->HasPendingBattleCheck() ||
                             moduleEventSelect->CurrentStep() != TrainingEventSelectionPanel::Step::Closed;
    if (!option || isPresented) return;  // servers repeat themselves
    HideSuccess();
    // The option belongs to the round that isn't counted yet: with 7 rounds done, the stage
    // announces round 8.
    moduleScreen->SetRoundState(hatchData->TrainingRound + 1, hatchData->MaxTrainingRound);
    if (const auto* challenge = option->As<BattleCheckOption>()) {
        moduleEventGroup->ShowBattleCheckOption(*challenge);
        moduleScreen->BattleStart(challenge->PetId).Forget();
        if (auto* guide = IPlotGuide::Current())
            explanation = guide->NotifyTrigger(type, PlotGuideTrigger::BattleCheckShown);
    } else {
        eventSelectRankIcon->SetRankIcon(TrainingPowerDisplayHelper::BuildRankDisplayData(*hatchData).Rank);
        moduleEventSelect->ShowOptions(hatchData);
        // If the panel has not opened, there is nothing to decide and the automatic modes would
        // just ask again.
        if (moduleEventSelect->CurrentStep() == TrainingEventSelectionPanel::Step::Closed) StopGoingOn();
    }
}

// Both kinds of decision go out under this command: a challenge with a single 1 or 0, a choice
// with the values that the panel has put together.
constexpr int decide = 11;

Task<> NewTrainingUI::AnswerChallenge(bool accepts) {
    // A pending request makes the screen busy, and then no challenge is up for decision. A second
    // tap thus sends nothing.
    if (WhatToDecide() == Decision::Challenge) co_await Ask(decide, {accepts ? 1 : 0});
}

/// He may decide anew when the server says nothing.
Task<> NewTrainingUI::SubmitChoice(std::vector<int> choice) {
    const bool isAnswered = co_await Ask(decide, std::move(choice));
    // The option stays in the record until a result comes, so the same choice can be offered once
    // more.
    if (!isAnswered && IsDisplayed()) PresentOption();
}

// ---- what a round has brought

void NewTrainingUI::OnRoundResult() {
    // Fetch renews the record before the rounds are compared. With round 7 shown, a repeated
    // notification for 7 is dropped and one for 8 goes on.
    if (!hatchData || !Fetch(hatchData->BoxIndex) || hatchData->TrainingRound == shownRound) return;
    shownRound = hatchData->TrainingRound;
    // It has been answered; left in place, PresentOption would offer it again.
    hatchData->trainingEventOption.reset();
    // The choice was offered again, since the answer came so late.
    if (moduleEventSelect->CurrentStep() != TrainingEventSelectionPanel::Step::Closed)
        moduleEventSelect->ResetSelectionState();
    // The screen is still loading or has been left: the boards take the new state and nothing is
    // acted out.
    if (!isTrainingScreenReady) return RefreshUI();
    if (isSlotMachinePlaying) return;  // it is shown right after

    const auto* duel = hatchData->RoundResults.back().As<BattleCheckResult>();
    const auto& offer = moduleEventGroup->PendingBattleCheck();
    // A duel is played if it was fought and its offer is still at hand, since the win rate comes
    // from the offer. A declined one goes straight to the round.
    if (duel && offer && duel->Win != BattleCheckResult::NoBattle) {
        // Result and win rate are passed by value, as the record and the offer may be replaced
        // while the duel plays. EndDuel shows the round afterwards.
        PlayDuel(*duel, offer->WinRate).Forget();
        return;
    }
    if (duel) moduleScreen->BattleEnd().Forget();
    moduleEventGroup->ClearPendingBattleCheck();
    ShowRound().Forget();
}

/// Lets the creature act it out before anything tells how it went.
Task<> NewTrainingUI::ShowRound() {
    const auto run = rounds.Begin();
    HideSuccess();  // of the day before
    // Keeps RefreshTrainingRankUI from drawing the new attributes until the outcome may be known.
    isOutcomeAwaited = true;
    // A copy, because a notification during the waits below may replace the record.
    const auto round = hatchData->RoundResults.back();
    moduleScreen->RefreshUI(*hatchData, false);
    co_await moduleScreen->Outcome();
    // Leave has already cleared isOutcomeAwaited, so an ended run returns without touching it.
    if (!run) co_return;
    if (const auto* small = round.As<SmallEventResult>()) {
        if (small->Fortune == SmallEventResult::GreatSuccess) ShowSuccess(maxSuccessAnimator).Forget();
        if (small->Fortune == SmallEventResult::SmallSuccess) ShowSuccess(minSuccessAnimator).Forget();
        // Just the first change flies to the board; the others appear with the refresh at the end.
        if (!small->AttrChanges.empty()) co_await ShowGain(small->AttrChanges.front());
        if (!run) co_return;
    }
    isOutcomeAwaited = false;
    RefreshUI();
}

Task<> NewTrainingUI::ShowGain(AttrChange gain) {
    const auto* row = moduleBoardBG->RowOf(gain.AttrId);
    const auto* creature = moduleScreen->Creature();
    const auto* middle = creature ? creature->setupTransform.GetLaunchTransByName("CENTER") : nullptr;
    // The flight needs a row to land on, a creature to start from and a small event still playing.
    // If one is missing, it is left out and ShowRound goes on at once.
    if (!row || !middle || !moduleScreen->IsSmallEventPlaying()) co_return;
    auto& text = gainText->GetTransform();
    Tween::KillTarget(text);
    gainText->SetText(AttributeChange(gain.AttrId, gain.AttrValue));
    gainText->SetColor(ColorOfChange(gain.AttrValue));
    gainText->Object().SetActive(true);
    text.SetPosition(middle->Position());
    // Waits a quarter of a second over the creature and then flies for half a second, so ShowRound
    // is held for about 0.75 seconds.
    co_await TweenPosition(text, row->Position(), 0.5f).SetDelay(0.25f).SetEase(Ease::InQuad).Ended(this);
    gainText->Object().SetActive(false);
}

/// Shows how the server has decided, before anything else tells of it.
Task<> NewTrainingUI::PlayDuel(BattleCheckResult duel, int winRate) {
    const auto run = duels.Begin();
    // Set before the first wait, so that results and attributes arriving from now on are kept
    // back.
    isSlotMachinePlaying = true;
    // Cleans up at the regular end. If the run was ended from outside, EndDuel has done so already
    // and must not run twice.
    const ScopeExit end([this, run] {
        if (run) EndDuel();
    });
    moduleEventGroup->SetSlotDisplaySuppressed(true);
    PlayMusic("1202");
    const auto winner = duel.Win == BattleCheckResult::Won ? SlotMachineInfo::Player : SlotMachineInfo::Enemy;
    // The server's percentage becomes a fraction here: 65 is passed on as 0.65. The winner is
    // settled before the machine starts.
    co_await slotMachineInfo->ShowAsync(PetData(hatchData->PetId).IconKey(), PetData(duel.PetId).IconKey(),
                                        float(winRate) / 100, winner);
    if (!run) co_return;
    slotMachineAnimator->SetTrigger("sloton");
    co_await slotMachineAnimator->Through("ActionRoot_01", this);
    if (!run) co_return;
    moduleScreen->ShowBattleHpBars();
    // Quick training doesn't leave the duel out; it passes its flag on to the battle.
    co_await slotMachineInfo->Battle(isToggleSkipFastModeEnabled);
    if (!run) co_return;
    co_await moduleScreen->BattleEnd();
    if (!run) co_return;
    slotMachineInfo->ClearGlowSelection();
    slotMachineAnimator->SetTrigger("slotoff");
    co_await slotMachineAnimator->Through("ActionRoot_03", this);
}

/// However it came to its end.
void NewTrainingUI::EndDuel() {
    // Comes first, so that a PlayDuel still waiting finds its run ended and stops.
    duels.End();
    // Leave calls this without a duel as well; then neither the music nor the diary is touched.
    if (!std::exchange(isSlotMachinePlaying, false)) return;
    slotMachineInfo->Object().SetActive(false);
    PlayMusic(trainingMusic);
    moduleEventGroup->ClearPendingBattleCheck();
    moduleEventGroup->SetSlotDisplaySuppressed(false);
    // The round of the duel is shown here, because OnRoundResult returned after starting the duel.
    // The offer is cleared above, so the buttons no longer ask for an answer.
    if (isTrainingScreenReady) ShowRound().Forget();
}

}  // namespace client
