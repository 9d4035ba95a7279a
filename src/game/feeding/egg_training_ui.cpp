/*
 * Runs the screen where a creature is fed, has its wishes answered and goes on to its result. A
 * tap turns the menu's page and choice into a Meal, which goes out through Give as a covered
 * request. Server events come back through OnBox, which swaps in the newest record and redraws,
 * and through OnFed, which also plays the animation of the effect. The record is null while the
 * screen is closed, so handlers that can arrive late test it first. The last meal of a box is kept
 * outside the screen, to be matched with the reply.
 */
#include "game/feeding/egg_training_ui.h"

#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/feeding/egg_medal_popup_ui.h"
#include "game/feeding/egg_training_result_panel.h"
#include "game/feeding/feed_menu.h"
#include "game/feeding/feed_preview.h"
#include "game/feeding/feeding_view.h"
#include "game/feeding/show_traning_animation.h"
#include "game/pets/pet.h"
#include "game/training/screens/training_event_stage_panel.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(EggTrainingUI)

namespace {

/// What each box was given, until the server says what came of it; that outlasts the screen.
ProcessState<std::map<int, Meal>> meals;

// One command goes out for each meal: food comes first, then an answer, and a meal with neither
// gives up the wish.
void SendMeal(int box, const Meal& meal) {
    enum { Eat = 3, Solve = 7, GiveUp = 8 };
    (*meals)[box] = meal;
    auto& hatchery = *Player().mobEggFactoryData;
    const auto food = TraningItemData::Of(meal);
    // The expected effect is registered before anything is sent, so it is there when the reply
    // comes.
    if (const auto eater = hatchery.GetHatchData(box); eater && food.Data && !meal.food.empty())
        hatchery.RegisterPendingFeedDebugContext(FeedPreview::Expect(*eater, food));
    auto& request = CommonServices::ServerManager().SEggHatch;
    if (!meal.food.empty())
        request.SendData(Eat, box, {meal.food});
    else if (meal.answer)
        request.SendData(Solve, box, {meal.answer});
    else
        request.SendData(GiveUp, box);
}

bool IsBeastBagFull() {
    return int(Player().pets.Size()) >= Player().bagData->petCapacity;
}

}  // namespace

void EggTrainingUI::InitOnceEvents() {
    Extensions::On(*trainingBtn, [this] { EnterTraningShow(); });
    Extensions::On(*skipTrainingBtn, [this] { OnClickSkipTraining(); });
    subscriptions.Listen<&EggTrainingUI::Refresh>(menu->changed);
    subscriptions.Listen<&EggTrainingUI::OnBoxes>(MobEggFactoryData::boxesArrived);
    subscriptions.Listen<&EggTrainingUI::OnBox>(MobEggFactoryData::boxChanged);
    subscriptions.Listen<&EggTrainingUI::OnBox>(MobEggFactoryData::feedAttributesChanged);
    subscriptions.Listen<&EggTrainingUI::OnBox>(MobEggFactoryData::feedEventArrived);
    subscriptions.Listen<&EggTrainingUI::OnFed>(MobEggFactoryData::fed);
    // A request may end after the screen has closed, when Refresh would have no record to read.
    request.changed = [this] {
        if (hatchData) Refresh();
    };
}

void EggTrainingUI::OnShow(const Arg& boxIndex) {
    settlement.Reset();
    hatchData = Player().mobEggFactoryData->GetHatchData(boxIndex.To<int>());
    if (!hatchData) return Log::Error("EggTrainingUI 找不到 HatchData，slotId: {}", boxIndex.To<int>());
    loading.Track(view->Begin(hatchData), "EggTrainingUI.view");
    loading.Track(moduleScreen->InitUI(hatchData), "EggTrainingUI.moduleScreen.InitUI");
    moduleScreen->ShowLastRound(*hatchData);
    menu->Open(hatchData);
    Refresh();
    // A full bag keeps the screen open, just as AskToSettle refuses to settle then.
    if (hatchData->ShouldSkipFeedUi() && !IsBeastBagFull())
        loading.Track(settlement.SettleAtOnce(), "skip-empty-feed-cmd12");
}

void EggTrainingUI::OnClose() {
    settlement.Reset();
    view->Leave();
    hatchData.reset();
    eggMedalPopupUI->Close();
    Tell(&IPlotGuide::OnHubClose, type);
}

/// What lay over it may have changed the player's things.
void EggTrainingUI::OnDisplay() {
    OnBoxes();
    Tell(&IPlotGuide::OnHubDisplay, type);
}

void EggTrainingUI::Refresh() {
    const bool isFeeding = menu->CurrentPage() == FeedMenu::Meals;
    const auto* chosen = menu->Chosen();
    view->Show(*hatchData, isFeeding, isFeeding ? chosen : nullptr);
    moduleScreen->RefreshUI(*hatchData, true);

    const bool hasMeals = hatchData->GetRemainingFeedCount() > 0;
    trainingBtnLabel->SetText(Text(!isFeeding ? "Confirm" : hasMeals ? "Incubate_feed" : "Incubate_finish01"));
    const bool isFree = !request.IsPending();
    // On the meals page the button needs a chosen food while meals remain; with none left it works
    // without a choice, since it then finishes the training. On the wishes page it needs an
    // answer.
    trainingBtn->SetInteractable(isFree && (chosen || (isFeeding && !hasMeals)));
    skipTrainingBtnLabel->SetText(Text(isFeeding ? "feed_enough" : "Incubate_skip"));
    // With no meals left the main button already leads to the result, so this one is off.
    skipTrainingBtn->SetInteractable(isFree && (!isFeeding || hasMeals));
}

void EggTrainingUI::OnPointerClick(PointerEvent&) {
    if (hatchData && !settlement.IsResultShown()) menu->DropChoice();
}

void EggTrainingUI::ShowMedalPopup() {
    using namespace AttributeValueProvider;
    if (!hatchData) return;
    const bool isFeeding = menu->CurrentPage() == FeedMenu::Meals;
    eggMedalPopupUI->Open(
        *hatchData, ExtractDisplayAttributes(isFeeding ? hatchData->PacketFeedAttributes : hatchData->FeedAttributes));
}

bool EggTrainingUI::ShowsPlotGuidePage(PlotGuidePage page) const {
    return page != PlotGuidePage::Comparison || trainingResultPanel->IsComparison();
}

Control* EggTrainingUI::PlotGuideControl(PlotGuideTargetId target) const {
    return target == PlotGuideTargetId::JoinTeam && settlement.IsResultShown() ? trainingResultPanel->CollectButton()
                                                                               : nullptr;
}

// ---- what the player wants

void EggTrainingUI::EnterTraningShow() {
    if (!hatchData) return;
    if (menu->CurrentPage() == FeedMenu::Wishes)
        AnswerWish();
    else if (hatchData->GetRemainingFeedCount() > 0)
        Feed();
    else
        AskToSettle().Forget();
}

void EggTrainingUI::OnClickSkipTraining() {
    if (!hatchData) return;
    (menu->CurrentPage() == FeedMenu::Wishes ? GiveUpWish() : AskToSettle()).Forget();
}

void EggTrainingUI::Feed() {
    const auto* food = menu->Chosen();
    if (!food) return;
    // Remembered when given, not when tapped, so a food that was merely looked at doesn't replace
    // the saved one.
    menu->RememberFood();
    Give({.food = food->Id()});
}

void EggTrainingUI::AnswerWish() {
    const auto* chosen = menu->Chosen();
    if (!chosen) return;
    const Meal answer{.wish = hatchData->EventId, .answer = chosen->EventIndex};
    if (!chosen->TakesMobi()) return Give(answer);
    // The payment may be confirmed much later: the token tells whether this display has ended, and
    // the id whether another wish has taken the place of the one answered.
    SpendMobi(chosen->SpentCount, Text("mobi_check_009", chosen->SpentCount), [this, display = DisplayToken(), answer] {
        if (!display.IsCancelled() && hatchData && hatchData->EventId == answer.wish) Give(answer);
    });
}

Task<> EggTrainingUI::GiveUpWish() {
    // Kept across the question, so agreeing to skip wish 12 can't give up a wish 13 that came
    // meanwhile.
    const int wish = hatchData->EventId;
    if (!co_await AskConfirm({.content = Text("Incubate_10021")})) co_return;
    if (hatchData && hatchData->EventId == wish) Give({});
}

Task<> EggTrainingUI::AskToSettle() {
    if (IsBeastBagFull()) {
        ShowConfirm(ConfirmMessageArgs{.content = Text("BeastBagHint")});
        co_return;
    }
    const auto question = InLanguage("是否要完成餵食並進入結算？", "Finish the meals and see the result?");
    // The record is tested again after the wait, as the screen may have closed under the question.
    if (co_await AskConfirm({.content = question}) && hatchData) settlement.Settle();
}

/// A second tap asks for nothing before the server has answered the first.
void EggTrainingUI::Give(const Meal& meal) {
    const int box = hatchData->BoxIndex;
    // Either event for this box ends the wait, since a meal may be answered by its effect or by a
    // wish.
    request
        .Pay("meal in box " + std::to_string(box), {&SendMeal, box, meal},
             Reply(MobEggFactoryData::fed, box).Or({MobEggFactoryData::feedEventArrived, box}))
        .Forget();
}

// ---- what the server says

void EggTrainingUI::OnBoxes() {
    if (hatchData) OnBox(hatchData->BoxIndex);
}

/// Once the training is over its box is empty; the result stays.
void EggTrainingUI::OnBox(int boxIndex) {
    if (!hatchData || hatchData->BoxIndex != boxIndex || settlement.IsResultShown()) return;
    const auto box = Player().mobEggFactoryData->GetHatchData(boxIndex);
    if (!box) return;
    hatchData = box;
    // The menu goes first, because Refresh reads its page and choice, which a new wish can change.
    menu->Refresh(box);
    Refresh();
}

void EggTrainingUI::OnFed(int boxIndex, const FeedEffect& effect) {
    // Taken out before the test, so the meal is cleared even if the screen is closed or shows
    // another box.
    const auto food = TraningItemData::Of(std::exchange((*meals)[boxIndex], {}));
    if (!hatchData || hatchData->BoxIndex != boxIndex) return;
    OnBox(boxIndex);
    ShowTraningAnimationData shown{.SlotIndex = boxIndex, .CharMotion = food.CharMotion, .effect = effect};
    if (food.Data && !food.EventIndex) shown.food = food.Id();
    // For extra feeds from a wish, a positive count on the given answer replaces the one reported:
    // 1 from the server and 3 on the answer shows 3.
    if (effect.isEvent && effect.extraFeeds && food.FeedEventTrainCount > 0)
        shown.effect.extraFeeds = food.FeedEventTrainCount;
    const auto isGain = [](const AttrChange& reward) { return reward.AttrValue != 0; };
    // An ordinary meal counts as seen in any case; a wish needs extra feeds or a nonzero reward,
    // so one that brought nothing plays no animation.
    const bool isSeen = !effect.isEvent || effect.extraFeeds || std::ranges::any_of(effect.rewards, isGain);
    if (isSeen && Object().IsActive()) UI().Show(UIType::ShowTraningAnimation, shown, false).Forget();
}

}  // namespace client
