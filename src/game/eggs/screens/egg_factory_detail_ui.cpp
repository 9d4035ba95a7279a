/*
 * Runs the hatchery screen: a row of boxes, one of them chosen and shown in full, with buttons
 * that change with its state. Server events and the player's taps end in Refresh, which redraws
 * the slots and hands over to ShowChosen, and that fills the panel and sets up the buttons. Care,
 * feeding and training don't open their screens at once: each sends a question through its
 * CoveredRequest and opens after the matching answer. lockedBox and openingBox remember from one
 * refresh to the next that the chosen box was locked, so that its lock can be seen to fall off.
 */
#include "game/eggs/screens/egg_factory_detail_ui.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "game/eggs/screens/hatchery_panel.h"
#include "game/eggs/screens/hatchery_slot.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/screens/token_info.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(EggFactoryDetailUI)

namespace {

void AskForBoxes() {
    CommonServices::ServerManager().SClick.SendData("egg_hatch_main", "0");
}

void AskForTraining(int box) {
    CommonServices::ServerManager().SClick.SendData("egg_hatch_training", std::to_string(box));
}

/// The server may have told that the box holds something else by now.
Task<> OpenIf(bool isStillSo, UIType screen, int box) {
    return isStillSo ? WithoutResult(UI().ShowNextReadyForTransition(screen, box)) : Task<>();
}

/// The first box with something in it, else the first open one.
int FirstToChoose() {
    // Two passes over the boxes, with a lower bar in the second. With box 1 empty, box 2 holding
    // an egg and the rest locked, the first pass returns 2; were box 2 empty too, the second would
    // return 1. This leans on the order of the states: locked below empty, empty below egg and
    // creature.
    for (const auto least : {HatcheryBox::Egg, HatcheryBox::Empty})
        for (int box = 1; box <= HatcheryBox::count; ++box)
            if (HatcheryBox(box).state >= least) return box;
    return 1;
}

}  // namespace

void EggFactoryDetailUI::InitOnceEvents() {
    for (int box = 1; box <= HatcheryBox::count; ++box)
        Extensions::On(*slots[size_t(box - 1)]->button, [this, box] { Select(box); });
    Extensions::On(*leftButton, [this] { Step(-1, "GoLeft"); });
    Extensions::On(*rightButton, [this] { Step(1, "GoRight"); });
    Extensions::On(*discardButton, [this] { Release(chosen, true).Forget(); });

    subscriptions.Listen<&EggFactoryDetailUI::RefreshPrices>(amountsChanged);
    subscriptions.Listen<&EggFactoryDetailUI::Refresh>(MobEggFactoryData::boxesArrived);
    subscriptions.Listen<&EggFactoryDetailUI::Refresh>(MobEggFactoryData::unlocksChanged);
    subscriptions.Listen<&EggFactoryDetailUI::Refresh>(MobEggFactoryData::boxChanged);
}

void EggFactoryDetailUI::OnShow(const Arg&) {
    // With lockedBox at 0, a box that was unlocked while the screen was away shows as open
    // straight away, without the falling lock.
    lockedBox = openingBox = 0;
    if (const int wanted = std::exchange(Player().mobEggFactoryData->boxToShow, 0)) chosen = wanted;
    AskForBoxes();
    mobiInfo->SetData(PlayerData::mobiId, true);
    hatchCoinInfo->SetData(Config::GameValues::hatchCoinGid);
    Refresh();
}

void EggFactoryDetailUI::OnDisplay() {
    Refresh();
}

// ---- what shows

void EggFactoryDetailUI::Refresh() {
    if (!Object().IsActive()) return;  // it does so when it comes back
    // Until there is unlock data nothing is drawn and chosen stays as it is, so FirstToChoose
    // doesn't settle on a box from states that aren't known yet.
    if (Player().mobEggFactoryData->GetUnLockData().empty()) return;
    if (chosen == 0) chosen = FirstToChoose();

    for (int box = 1; box <= HatcheryBox::count; ++box) {
        auto& slot = *slots[size_t(box - 1)];
        slot.Show(HatcheryBox(box));
        slot.Select(box == chosen);
    }
    leftButton->SetInteractable(chosen > 1);
    rightButton->SetInteractable(chosen < HatcheryBox::count);
    RefreshPrices();
    ShowChosen();
}

void EggFactoryDetailUI::RefreshPrices() {
    const int next = HatcheryBox::NextLocked();
    for (int box = 1; box <= HatcheryBox::count; ++box)
        slots[size_t(box - 1)]->noticeItem->SetActive(box == next && HatcheryActions::HasCoinsFor(next));
    if (lockedBox != 0) panel->ShowPrice();
}

void EggFactoryDetailUI::ShowChosen() {
    // While the lock falls off, refreshes leave the panel and its buttons alone; OpenLock calls
    // this again when it is through.
    if (openingBox == chosen) return;
    const HatcheryBox box(chosen);
    const bool isLocked = box.state == HatcheryBox::Locked;
    // The exchange runs on each pass and keeps what the last one saw. Say box 3 is chosen and
    // locked: lockedBox becomes 3. After the unlock the next pass reads 3, writes 0 and finds the
    // box open, so OpenLock runs. When that calls ShowChosen again it reads 0, and the panel and
    // buttons follow as usual.
    if (std::exchange(lockedBox, isLocked ? chosen : 0) == chosen && !isLocked) return OpenLock().Forget();
    loading.Track(panel->Show(box), "box " + std::to_string(chosen));
    ShowButtons(box);
}

/// Whoever has just paid for the box sees it open before he can do anything with it.
Task<> EggFactoryDetailUI::OpenLock() {
    const int box = openingBox = chosen;
    for (const auto& button : {greenButton, redButton}) button->Object().SetActive(false);
    co_await panel->OpenLock();
    // Select and OnShow set openingBox to 0, so a change of mind during the animation ends here
    // and doesn't draw over what shows now.
    if (openingBox != box) co_return;  // the player looks at another one by now
    openingBox = 0;
    ShowChosen();
}

void EggFactoryDetailUI::Select(int box) {
    // The pending requests belong to the box chosen before; once given up, a late answer can't
    // open a screen for it. A tap on the same box keeps them.
    if (box != chosen)
        for (auto* wish : {&care, &feeding, &training}) wish->GiveUp();
    chosen = box;
    lockedBox = openingBox = 0;
    Refresh();
}

void EggFactoryDetailUI::Step(int direction, const char* animation) {
    arrows->SetTrigger(animation);
    Select(std::clamp(chosen + direction, 1, HatcheryBox::count));
}

// ---- what can be done

void EggFactoryDetailUI::ShowButtons(const HatcheryBox& box) {
    guideTarget = PlotGuideTargetId::None;
    const bool isCreature = box.state == HatcheryBox::Creature;
    redButton->Object().SetActive(isCreature || box.state == HatcheryBox::Empty);
    discardButton->Object().SetActive(box.state == HatcheryBox::Egg);
    const bool isEmpty = box.state == HatcheryBox::Empty;
    explorationLock->SetActive(isEmpty && !HatcheryActions::IsExplorationOpen());
    pairingLock->SetActive(isEmpty && !HatcheryActions::IsPairingHouseOpen());
    trainingPhase->SetActive(isCreature && box.NextStep() == HatcheryBox::Train);
    switch (box.state) {
        case HatcheryBox::Locked:
            // Boxes open in order: whichever locked one is chosen, the request goes for the next
            // in line, looked up at the moment of the press.
            Offer(greenButton, "unlock_fb", [] { HatcheryActions::AskToUnlock(HatcheryBox::NextLocked()); });
            break;
        case HatcheryBox::Empty:
            Offer(greenButton, "SRC00002", HatcheryActions::GoToExploration);
            Offer(redButton, "SRC00005", HatcheryActions::GoToPairingHouse);
            break;
        case HatcheryBox::Egg:
            guideTarget = PlotGuideTargetId::EggCare;
            Offer(greenButton, "care_01", [this] { CareFor(); });
            break;
        case HatcheryBox::Creature:
            OfferTraining(box);
            Offer(redButton, "Incubate_10011", [this] { Release(chosen, false).Forget(); });
            break;
    }
}

void EggFactoryDetailUI::OfferTraining(const HatcheryBox& box) {
    constexpr int usualRounds = 50;
    // Without a maximum of its own a creature gets 50 rounds. The clamp keeps the text in range:
    // round 53 of 50 reads 50/50.
    const int most = box.data->MaxTrainingRound > 0 ? box.data->MaxTrainingRound : usualRounds;
    trainingProgress->SetText(fmt::format("{} : {}/{}", InLanguage("培訓進度", "Rounds"),
                                          std::clamp(box.data->TrainingRound, 0, most), most));

    if (box.NextStep() == HatcheryBox::Feed) return Offer(greenButton, "Intimacy00001", [this] { Feed(); });
    // Set after the meal case has returned, so for a hungry creature the guide finds no button
    // here.
    guideTarget = PlotGuideTargetId::TrainingPrepare;
    if (box.NextStep() == HatcheryBox::Train)
        return Offer(greenButton, "410500", [this] { RequestServerDrivenOpenForTraining(chosen); });
    if (HatcheryActions::CanChooseBooks())
        return Offer(greenButton, "Incubate_pick01",
                     [this] { UI().ShowWithUITransition(UIType::TrainingPrepareUI, chosen).Forget(); });
    Offer(greenButton, "410500", [this] { Train(chosen, {&HatcheryActions::TrainWithoutBooks, chosen}).Forget(); });
}

void EggFactoryDetailUI::Offer(const Ref<ButtonPlus>& button, const std::string& textId, std::function<void()> action) {
    button->Object().SetActive(true);
    button->Object().GetBelow<Label>(Among::All)->SetText(Text(textId));
    Extensions::On(*button, std::move(action));
}

// The box comes by value, so the release applies to the one shown when the button was pressed,
// even if chosen has moved on while the question was open.
Task<> EggFactoryDetailUI::Release(int box, bool isEgg) {
    if (co_await HatcheryActions::AskToRelease(isEgg)) HatcheryActions::Release(box);
}

// ---- what the server answers first

void EggFactoryDetailUI::CareFor() {
    const auto open = [box = chosen] {
        return OpenIf(HatcheryBox(box).state == HatcheryBox::Egg, UIType::EggCareUI, box);
    };
    care.Send({.name = "egg care", .ask = &AskForBoxes, .answer = MobEggFactoryData::boxesArrived, .opens = open})
        .Forget();
}

void EggFactoryDetailUI::Feed() {
    const auto open = [box = chosen] {
        const HatcheryBox now(box);
        const bool isHungry = now.state == HatcheryBox::Creature && now.NextStep() == HatcheryBox::Feed;
        return OpenIf(isHungry, UIType::EggTrainingUI, box);
    };
    // Either of two answers about this box will do, and the meal screen opens only if the creature
    // is still hungry then.
    feeding
        .Send({.name = "feeding",
               .ask = {&AskForTraining, chosen},
               .answer = Reply(MobEggFactoryData::feedStageEntered, chosen)
                             .Or({MobEggFactoryData::feedAttributesChanged, chosen}),
               .opens = open})
        .Forget();
}

void EggFactoryDetailUI::RequestServerDrivenOpenForTraining(int box) {
    Train(box, {&AskForTraining, box}).Forget();
}

Task<> EggFactoryDetailUI::StartTrainingWithoutProphecyWhileCovered(int box) {
    return WithoutResult(Train(box, {&HatcheryActions::TrainWithoutBooks, box}, CoveredRequest::Cover::AlreadyDown));
}

Task<bool> EggFactoryDetailUI::Train(int box, const Question& ask, CoveredRequest::Cover cover) {
    return training.Send({.name = "training",
                          .ask = ask,
                          .answer = Reply(MobEggFactoryData::trainingStarted, box),
                          .opens = {UIType::NewTrainingUI, box},
                          .cover = cover});
}

// ---- the guide

Control* EggFactoryDetailUI::PlotGuideControl(PlotGuideTargetId target) const {
    // None has to be ruled out first: guideTarget is None for locked and empty boxes, and the
    // green button would otherwise match it.
    const bool isShown = target != PlotGuideTargetId::None && target == guideTarget && greenButton->Object().IsActive();
    return isShown ? greenButton.Get() : nullptr;
}

}  // namespace client
