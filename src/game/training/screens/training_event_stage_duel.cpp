/*
 * Acts out a duel between the trained creature and a challenger: both walk to their fighting
 * places, trade blows while the bars shrink, and walk back. The order is start, bars, blows, end,
 * and the state in duel lets bars and blows through only once the start is complete. The start,
 * each blow and the end take a new run from duels, so whatever ran before stops at its next check.
 */
#include <algorithm>

#include "core/audio_ctrl.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/transform.h"
#include "engine/task/combine.h"
#include "engine/ui/slider.h"
#include "game/pets/beast_data.h"
#include "game/training/screens/moment.h"
#include "game/training/screens/slot_machine_info.h"
#include "game/training/screens/training_event_spine.h"
#include "game/training/screens/training_event_stage_panel.h"
#include "render/spine_md.h"

// The fight with a challenger. The machine beside the stage says who strikes.
namespace client {

Task<> TrainingEventStagePanel::Walk(Ref<Transform> root, Ref<Transform> to, float seconds, Ease ease) {
    return TweenPosition(*root, to->Position(), seconds).SetEase(ease).Ended(this);
}

// Nothing here stops the walking clip on arrival. The caller plays the next one: BattleStart the
// fighting idle, BattleEnd the plain idle through CancelDuel.
Task<> TrainingEventStagePanel::WalkBoth(Ref<Transform> to1, Ref<Transform> to2) {
    for (const auto& creature : {spineMD, spineMD2}) creature->PlayWalk(true);
    return All({Walk(spineMDRoot, to1, 0.6f, Ease::Linear), Walk(spineMDRoot2, to2, 0.6f, Ease::Linear)});
}

void TrainingEventStagePanel::CancelDuel() {
    // Comes before the early return, so that a task still waiting is out of date whatever state
    // the duel was in.
    duels.End();
    if (std::exchange(duel, Duel::None) == Duel::None) return;
    for (const auto& bar : {hpbar1, hpbar2}) bar->Object().SetActive(false);
    Tween::KillTarget(*spineMDRoot2);
    if (spineMD2) {
        spineMD2->ResetData();
        spineMD2->Object().SetActive(false);
    }
    StandStill();
}

Task<> TrainingEventStagePanel::BattleStart(std::string opponentPetId) {
    CancelDuel();
    duel = Duel::Starting;
    const auto run = duels.Begin();
    // Without this, a challenger that fails to come would leave the state at Starting, and
    // BattleEnd would go on waiting. A run that is out of date leaves the state to whoever
    // replaced it.
    const ScopeExit end([this, run] {
        if (run && duel == Duel::Starting) CancelDuel();
    });
    const auto opponent = std::make_shared<const PetData>(opponentPetId, PetData::maxAbilityLevel);
    const bool came = co_await ShowCreature(spineMDRoot2, &TrainingEventStagePanel::spineMD2, opponent);
    if (!run || !came) co_return;
    // An event that ends puts the creature back at idlePos1, so the two are placed only when none
    // plays.
    co_await Until([this] { return !isLoading && !IsAnyEventPlaying(); }, this);
    if (!run || !isReady) co_return;

    spineMDRoot->SetPosition(idlePos1->Position());
    spineMDRoot2->SetPosition(idlePos2->Position());
    for (const auto& creature : {spineMD, spineMD2}) creature->SetFacing(Facing::Left);
    co_await WalkBoth(battlePos1, battlePos2);
    if (!run) co_return;
    spineMD->SetFacing(Facing::Right);
    for (const auto& creature : {spineMD, spineMD2}) creature->PlayFightIdle();
    duel = Duel::On;
}

void TrainingEventStagePanel::ShowBattleHpBars() {
    if (duel != Duel::On) return;
    for (const auto& bar : {hpbar1, hpbar2}) {
        bar->SetSize(1);
        bar->Object().SetActive(true);
    }
}

Task<> TrainingEventStagePanel::PlayBattle(SlotRoundInfo blow) {
    if (duel != Duel::On) co_return;
    const auto run = duels.Begin();
    const bool playerAttacks = blow.attackerSide == SlotMachineInfo::Player;
    const auto attacker = playerAttacks ? spineMD : spineMD2, defender = playerAttacks ? spineMD2 : spineMD;
    const auto root = playerAttacks ? spineMDRoot : spineMDRoot2;

    // Either side strikes from idlePos1 and afterwards returns to its own battle place.
    co_await Walk(root, idlePos1, 0.25f, Ease::OutQuad);
    if (!run) co_return;
    const Moment hit, end;
    const auto slash = [sound = playerAttacks ? "20500" : "4202"] { AudioCtrl::GetInstance().Play(sound); };
    attacker->PlayFightAttack1(end.Come(), slash, hit.Come());
    co_await hit.Wait(this);
    if (!run) co_return;
    defender->PlayFightHit([defender] {
        if (defender) defender->PlayFightIdle();
    });
    // ShowEffect moves firePoint to the mouth of the trained creature only while an event plays.
    // In a duel the place set here, on the defender, holds.
    if (const auto* middle = defender->setupTransform.GetLaunchTransByName("CENTER"))
        firePoint->SetPosition(middle->Position());
    ShowEffect(ATK_S_Hit, firePoint);
    // Points count out of 100: 35 left gives a bar of 0.35, while -5 gives 0 and 120 gives 1.
    const int left = playerAttacks ? blow.enemyHp : blow.playerHp;
    (playerAttacks ? hpbar2 : hpbar1)->SetSize(std::clamp(float(left) / 100, 0.0f, 1.0f));
    co_await end.Wait(this);
    if (!run) co_return;
    attacker->PlayFightIdle();
    co_await Walk(root, playerAttacks ? battlePos1 : battlePos2, 0.25f, Ease::InQuad);
}

Task<> TrainingEventStagePanel::PlayWinLoseSpine(bool playerWins) {
    return trainingEventSpine->PlayWinLose(playerWins);
}

Task<> TrainingEventStagePanel::BattleEnd() {
    // A duel that is still starting is first let finish or fail; only one that came about is
    // walked back.
    co_await Until([this] { return duel != Duel::Starting; }, this);
    if (duel == Duel::None) co_return;
    const auto run = duels.Begin();
    for (const auto& bar : {hpbar1, hpbar2}) bar->Object().SetActive(false);
    for (const auto& creature : {spineMD, spineMD2}) creature->SetFacing(Facing::Right);
    co_await WalkBoth(idlePos1, idlePos2);
    if (run) CancelDuel();
}

}  // namespace client
