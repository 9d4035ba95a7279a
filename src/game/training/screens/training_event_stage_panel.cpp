/*
 * Keeps the stage itself: who stands on it, which books go along, and how far the head has come on
 * the track. InitUI loads the creature and makes it ready, RefreshUI moves the head and hands the
 * latest result on to be acted out, and ReleaseStageObjects clears the stage but keeps the
 * creature's object for the next load. Loading and moving each have their own Generation, so a
 * later call overrides an earlier one that still waits.
 */
#include "game/training/screens/training_event_stage_panel.h"

#include <algorithm>

#include "app/assets/atlas_mgr.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/training/beast_master_data.h"
#include "game/training/screens/training_event_spine.h"
#include "game/training/training_texts.h"
#include "render/spine_md.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(TrainingEventStagePanel)

namespace {

/// Of the ring around the creature's head on the track, brighter than the element's own.
Color RingColor(ElementType element) {
    switch (element) {
        case ElementType::Water:
            return Color32(80, 155, 220);
        case ElementType::Fire:
            return Color32(217, 92, 83);
        case ElementType::Wind:
            return Color32(108, 185, 48);
        default:
            return Color::white;
    }
}

}  // namespace

// The stage is used in several layouts, so each of these parts may be absent.
void TrainingEventStagePanel::Created() {
    if (bigEventMask) bigEventMask->SwitchOn(false);
    for (const auto& bar : {hpbar1, hpbar2})
        if (bar) bar->Object().SetActive(false);
    if (RoundCount) RoundCount->SetActive(false);
}

// ---- who stands there

Task<> TrainingEventStagePanel::InitUI(std::shared_ptr<const HatchData> box) {
    const auto run = loads.Begin();
    CancelDuel();
    // Creature() gives null from here until the load succeeds, so no result is acted out by the
    // creature before.
    isReady = false;
    isLoading = true;
    // Only the newest load may lower the flag. An older one that finishes late would otherwise let
    // BattleStart go ahead too early.
    const ScopeExit end([this, run] {
        if (run) isLoading = false;
    });
    const auto creature = std::make_shared<const PetData>(CreatureOf(*box));
    if (petImage) petImage->Show(creature->IconKey());
    if (petImageFrame) petImageFrame->SetColor(RingColor(creature->Element()));
    Player().beastMasterData->SelectFables = box->Fables;
    ShowFables(box->Fables);
    if (!spineMDRoot) co_return;
    const bool came = co_await ShowCreature(spineMDRoot, &TrainingEventStagePanel::spineMD, creature);
    if (run) isReady = came;
}

/// Whether it came, and is still wanted.
Task<bool> TrainingEventStagePanel::ShowCreature(Ref<Transform> root, Ref<SpineMD> TrainingEventStagePanel::*place,
                                                 std::shared_ptr<const PetData> kind) {
    // The place is a member pointer, so the same steps serve spineMD and spineMD2. The object is
    // made once and dressed anew for each later creature.
    if (!(this->*place)) {
        const auto made = co_await Assets::Instantiate("UI/Widgets/StageCreature", &root->Object(), this);
        if (!made) co_return false;
        if (this->*place)
            Assets::ReleaseInstance(made);  // somebody else was faster
        else
            this->*place = made->Get<SpineMD>();
    }
    // A copy of the reference, so that after the wait it tells whether this very object still
    // exists.
    const auto creature = this->*place;
    try {
        co_await creature->SetSkeletonGraphic(kind, {.isAutoPlayIdle = false});
    } catch (const OperationCancelled&) {
        co_return false;
    } catch (const std::exception& error) {
        Log::Error("[TrainingEventStagePanel] {}", error.what());
        creature->Object().SetActive(false);
        co_return false;
    }
    co_return bool(creature);
}

void TrainingEventStagePanel::ReleaseStageObjects() {
    // A load still waiting may then no longer set isReady. The event and the duel end next, while
    // the creature still has its data, because both make it stand and play its idle.
    loads.End();
    isLoading = isReady = false;
    ForceCompleteEventPlayback();
    CancelDuel();
    if (!spineMD) return;
    spineMD->ResetData();
    spineMD->Object().SetActive(false);
}

void TrainingEventStagePanel::ShowFables(const std::vector<std::string>& uids) {
    std::vector<std::string> icons;
    // Books without an icon are left out, so there may be fewer pictures than books.
    for (const auto& uid : uids)
        if (const auto& book = Player().beastMasterData->GetServerToUserFableInfo(uid); IsValid(book.fb_icon))
            icons.push_back(AtlasMgr::GetSpritePath(eAtlasType::BeastMaster, book.fb_icon));
    fables.Fill(icons, [](Image& icon, const std::string& address) { icon.Show(address); });
}

void TrainingEventStagePanel::OnShowFableDetail() {
    UI().Show(UIType::BeastMasterMSG).Forget();
}

// ---- how far it is

void TrainingEventStagePanel::RefreshUI(const HatchData& box, bool isFirst) {
    SetRoundState(box.TrainingRound, box.MaxTrainingRound);
    if (RoundCountText) RoundCountText->SetText(Format("{0}/{1}", box.TrainingRound, box.MaxTrainingRound));
    // On opening, or without results, only the track and the counter are shown and nothing is
    // acted out.
    if (!isFirst && !box.RoundResults.empty()) return ApplyRoundResult(box.RoundResults.back());
    if (RoundCount) RoundCount->SetActive(true);
}

void TrainingEventStagePanel::SetRoundState(int round, int mostRounds) {
    if (!roundNodes.empty()) MoveAlongTrack(round, mostRounds).Forget();
}

/// Ten rounds take two pages of the track, then it begins anew.
Task<> TrainingEventStagePanel::MoveAlongTrack(int round, int mostRounds) {
    constexpr int stones = 10;
    constexpr double secondsToTurn = 1.1;
    // Stones count from 0, five to a page: round 7 is stone 6 on page 1, and round 11 is stone 10,
    // back on the first stone of page 0.
    const auto pageOf = [](int stone) { return stone % stones / (stones / 2); };
    // shownRound holds the stone, not the round, and -1 before the first call. It is set before
    // any wait, so a call during the turn compares with the new stone.
    const int stone = std::max(round - 1, 0), before = std::exchange(shownRound, stone);
    if (stone == before) co_return;
    const auto run = steps.Begin();
    Tween::KillTarget(petImageRoot->GetTransform());

    const bool isFollowed = before >= 0 && !isFast;
    if (before < 0 || pageOf(stone) != pageOf(before)) {
        // A trigger left over from an earlier turn could otherwise turn the page once more.
        for (const char* turn : {"Phase01", "Phase02", "InitPhase01"}) stateAnimator->ResetTrigger(turn);
        if (isFollowed) {
            stateAnimator->SetTrigger(pageOf(stone) == 1 ? "Phase01" : "Phase02");
            co_await Delay(secondsToTurn, this);
            if (!run) co_return;
        } else {
            stateAnimator->Play(pageOf(stone) == 1 ? "MainScreen_03" : "MainScreen_01");
        }
    }
    // The goal comes into sight with fewer than six rounds to go: of 30 rounds, from round 25 on.
    if (goalIcon) goalIcon->SetActive(mostRounds - round < 6);
    auto& head = petImageRoot->GetTransform();
    // Read before the head changes its parent, so that it keeps the same offset on the next stone.
    const auto rest = head.LocalPosition();
    petImageRoot->SetParent(&roundNodes.at(size_t(stone % stones))->Object(), true);
    if (isFollowed)
        TweenHop(head, rest, 40, 1, 0.35f).OnEnded([of = Ref<Transform>(&head), rest] {
            if (of) of->SetLocalPosition(rest);
        });
    else
        head.SetLocalPosition(rest);
}

void TrainingEventStagePanel::ResetRoundState() {
    ForceCompleteEventPlayback();
    CancelDuel();
    steps.End();
    // The next round then places the head directly, without a hop or a page turn.
    shownRound = -1;
}

}  // namespace client
