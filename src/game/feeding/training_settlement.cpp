/*
 * Asks the server to finish a training, shows the result over the feeding screen, and plays what
 * follows it. Ask sends the request, but the result page hangs on the subscription, so OnFinished
 * also shows a result that nobody is waiting for any more. OnFinished starts Celebrate, which
 * shows its popups one after another; Leave or Reset stops it by ending its run. From Ask until
 * the celebration consumes it, a level-up of the beast master is deferred, and the paths that give
 * up must cancel that deferral.
 */
#include "game/feeding/training_settlement.h"

#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/task/combine.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/feeding/egg_training_ui.h"
#include "game/feeding/feeding_view.h"
#include "game/pets/pet.h"
#include "game/pets/screens/spirit_beast_star_level_up.h"
#include "game/training/beast_master_data.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/item_dialogs.h"

namespace client {

namespace {

/// Without a result, new levels of the beast master have nothing more to wait for.
Task<> EndDeferralUnless(Task<bool> isAnswered) {
    if (!co_await isAnswered) Player().beastMasterData->CancelTrainingResultLevelUpDeferral();
}

// Returns at once if the popup did not open; otherwise it polls until the popup is gone, so
// callers can queue popups by awaiting this.
Task<> ShowUntilClosed(UIType popup, Arg args) {
    if (co_await UI().Show(popup, std::move(args), false))
        co_await Until([popup] { return !UI().CheckIsShowing(popup); });
}

}  // namespace

TrainingSettlement::TrainingSettlement(EggTrainingUI* of)
    : screen(*of), request(of), celebrations(of), subscriptions(of) {
    subscriptions.Listen(MobEggFactoryData::trainingFinished, [this](const HatchData& result) { OnFinished(result); });
}

void TrainingSettlement::Reset() {
    // The celebration ends first, so that a suspended Celebrate stops at its next check of the run
    // instead of opening popups over the meals.
    celebrations.End();
    request.GiveUp();
    Player().beastMasterData->CancelTrainingResultLevelUpDeferral();
    isResultShown = isCelebrated = false;
    screen.trainingResultPanel->ResetPanelState();
    screen.view->Object().SetActive(true);
}

Task<> TrainingSettlement::Ask(CoveredRequest::Cover cover) {
    constexpr int settle = 4;
    // While a request is pending a second one is dropped, and its caller gets a task that has
    // nothing to wait for.
    if (request.IsPending()) return {};
    Player().beastMasterData->BeginTrainingResultLevelUpDeferral();
    const int box = screen.Box()->BoxIndex;
    // The box number is taken when the request is sent, so a result for another box does not count
    // as the answer.
    const auto isIt = [](int settled, const HatchData& result) { return result.BoxIndex == settled; };
    return EndDeferralUnless(request.Send({.name = "complete-feed",
                                           .ask = {CommonServices::ServerManager().SEggHatch, int(settle), box},
                                           .answer = Reply(MobEggFactoryData::trainingFinished, isIt, box),
                                           .cover = cover}));
}

/// Also when it comes too late for whoever has asked.
void TrainingSettlement::OnFinished(const HatchData& result) {
    const auto box = screen.Box();
    // Shows one result until Reset clears the flag; a repeated one, or one for a box that is not
    // on the screen, changes nothing.
    if (!box || box->BoxIndex != result.BoxIndex || isResultShown) return;
    isResultShown = true;
    // When no request waits, Ask's deferral may have been cancelled already, so a new one is begun
    // for Celebrate to consume.
    if (!request.IsWaiting()) Player().beastMasterData->BeginTrainingResultLevelUpDeferral();
    screen.view->Object().SetActive(false);
    screen.trainingResultPanel->ShowResult(
        result, [this](EggTrainingResultPanel::Exit exit) { Leave(&screen, std::move(exit)).Forget(); });
    Celebrate(&screen, *result.trainingSummary, celebrations.Begin()).Forget();
}

/// What was reached comes one after the other: the result, the pet's star, the level of its master.
Task<> TrainingSettlement::Celebrate(Ref<EggTrainingUI> screen, TrainingSummary summary, Generation::Run run) {
    // Each wait can outlast the result page, so the run is checked after it, before the panel or
    // another popup is touched.
    constexpr double TrainingResultPetWaitTimeoutSeconds = 8;
    const auto panel = screen->trainingResultPanel;
    co_await Until([] { return !UI().IsSceneTransitionRunning(); });
    if (!run) co_return;
    co_await panel->Celebrate();
    if (!run) co_return;

    const auto isThere = [guid = summary.PetGuid] { return Player().pets.Contains(guid); };
    const bool hasCome = co_await HoldsWithin(TrainingResultPetWaitTimeoutSeconds, isThere);
    if (!run) co_return;
    panel->RefreshTrainingResultStarLevel();
    if (!hasCome) Log::Warning("[EggTrainingUI] 等待 CPetAdd 逾時，略過靈獸覺醒演出。petGuid:{}", summary.PetGuid);
    // Level 0 stands for a pet that did not come in time, and skips the star popup; a pet of level
    // 1 or more gets it.
    if (const int level = hasCome ? (*Player().pets.Find(summary.PetGuid))->level : 0; level >= 1) {
        co_await Until([] { return !UI().CheckIsShowing(UIType::MasterLevelUp); });  // it came before a late result
        if (!run) co_return;
        SpiritBeastStarLevelUpArgs args{.StarLevel = level};
        if (const auto& gains = summary.SpiritBeastAttributeGains)
            args.AttributeGains.assign(gains->begin(), gains->end());
        co_await ShowUntilClosed(UIType::SpiritBeastStarLevelUp, args);
        if (!run) co_return;
    }

    int points = 0;
    if (Player().beastMasterData->TryConsumeTrainingResultLevelUp(points))
        co_await ShowUntilClosed(UIType::MasterLevelUp, points);
    if (!run) co_return;
    // Reached only after the last popup has closed, so IsCelebrated stays false for a celebration
    // that was broken off.
    screen->settlement.isCelebrated = true;
    Tell(&IPlotGuide::OnHubDisplay, UIType::EggTrainingUI);
}

Task<> TrainingSettlement::Leave(Ref<EggTrainingUI> screen, EggTrainingResultPanel::Exit exit) {
    if (!screen->TryBeginUITransition("result-" + exit.name)) co_return;
    // The transition is ended on whatever way this coroutine finishes; the screen may be gone by
    // then, hence the check.
    const ScopeExit end([screen] {
        if (screen) screen->EndUITransition();
    });
    screen->settlement.celebrations.End();
    // Created before exit.tell runs, so that the wait for the reward precedes the message that may
    // bring it.
    const auto reward = exit.waitsForReward ? WaitRewardUIShow() : Task<>();
    const auto tell = [exit] {
        exit.tell();
        auto* guide = IPlotGuide::Current();
        if (guide && guide->ConsumePendingCloseNormalUis()) guide->OnHubDisplay(UIType::MainUI2D);
    };
    co_await UI().BackWithUITransition(screen.Get(), tell, [reward] { return reward; });
}

}  // namespace client
