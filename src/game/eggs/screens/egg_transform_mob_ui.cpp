/*
 * Leads from the hatching animation to the page about the new creature, and from there to
 * training, release or the hatchery. OnShow fills the page while mainGroup is hidden, then Hatch
 * plays the animation and uncovers it. Release and training are handed to the transition that
 * leaves the screen, so they run as part of it.
 */
#include "game/eggs/screens/egg_transform_mob_ui.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/eggs/screens/egg_factory_detail_ui.h"
#include "game/eggs/screens/egg_hatching_animation.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "game/pets/pet.h"
#include "game/training/widgets/training_board.h"
#include "game/training/widgets/training_mobview.h"
#include "render/spine_md.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(EggTransformMobUI)

void EggTransformMobUI::OnShow(const Arg& obj) {
    result = obj.To<HatchResult>();
    mainGroup->SetActive(false);
    if (!result.pet) return Log::Error("[孵育所] EggTransformMobUI 參數錯誤，無法顯示介面");
    Fill();
    Hatch().Forget();
}

Task<> EggTransformMobUI::Hatch() {
    const auto run = shows.Begin();
    loading.Track(hatching->Show(result.pet), "hatching");
    // The player is to see it from the first wobble on.
    co_await Until([] { return !UI().IsSceneTransitionRunning(); }, DisplayToken());
    // A run counts no more once a newer showing has begun, and it must not uncover the page or
    // tell the guide in that one's place.
    if (!run) co_return;
    co_await StopWaiting(hatching->Play(), DisplayToken());
    if (!run) co_return;
    mainGroup->SetActive(true);
    PlayHappy(*personSpine);
    hatching->FadeOut().Forget();
    Tell(&IPlotGuide::OnHubShow, type);
}

void EggTransformMobUI::Fill() {
    auto box = Player().mobEggFactoryData->GetHatchData(result.box);
    if (!box || !box->pet) {  // the server has emptied it meanwhile
        // The modules below read a HatchData, so one is built from the creature in the result;
        // result.box stays the number for release and training.
        box = std::make_shared<HatchData>();
        box->Type = HatchData::Creature;
        box->PetId = result.pet->data.Id();
        box->pet = result.pet;
        box->BaseAttributes = result.pet->fightQuality;
    }
    titleTxt->SetText(Text("Incubate_10010"));
    adoptBtnTxt->SetText(Text("Incubate_10011"));
    moduleBoardBG->RefreshUI(*box, TrainingUIModuleBoardBGDisplayMode::BaseAttributes);
    moduleMedal->RefreshUI(*box);
    moduleAbility->RefreshUI(*box);
    moduleSkill->RefreshUI(*box);
    moduleSkill->BindPanelClick([pet = result.pet] { UI().Show(UIType::BeastDetailUI, pet).Forget(); });
    moduleMobview->RefreshUI(*box, result.isNew && MobEggFactoryData::IsNewToBook(*box));
}

// ---- the ways on

Task<> EggTransformMobUI::LetGo() {
    // Copied first, since a new OnShow could replace the result while the question is open.
    const int box = result.box;
    if (!co_await HatcheryActions::AskToRelease(false)) co_return;
    TryConsumeBackWithUITransition([box] { HatcheryActions::Release(box); });
}

Task<> EggTransformMobUI::GoOnToTraining() {
    if (!TryBeginUITransition("breeding")) co_return;
    // Ends the transition on each way out of the coroutine, an exception included, so that later
    // ones can begin.
    const ScopeExit end([this] { EndUITransition(); });
    const AsyncAction train = [box = result.box]() -> Task<> {
        // With books to choose, the preparation screen comes next. Otherwise the hatchery screen
        // sends the training request, and if that screen isn't there nothing is started.
        if (HatcheryActions::CanChooseBooks()) return WithoutResult(UI().Show(UIType::TrainingPrepareUI, box));
        auto* hatchery = UI().GetComponent<EggFactoryDetailUI>(UIType::EggFactoryDetailUI);
        return hatchery ? hatchery->StartTrainingWithoutProphecyWhileCovered(box) : Task<>();
    };
    co_await UI().BackWithUITransition(this, {}, train);
}

// ---- the guide

Control* EggTransformMobUI::PlotGuideControl(PlotGuideTargetId target) const {
    return target == PlotGuideTargetId::EggTransformBreeding && continueBtn->Object().IsActive() ? continueBtn.Get()
                                                                                                 : nullptr;
}

}  // namespace client
