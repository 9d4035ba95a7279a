/*
 * Shows one hatchery box in whichever state it is in, and sends its buttons on to the matching
 * action or screen. Init fixes the box number and the handlers, and RefreshUI then reads the box
 * afresh and sets the whole panel. A creature gets further treatment in ShowCreature, whose choice
 * between feeding and training is made again in Train when the button is pressed.
 */
#include "game/eggs/screens/egg_detail.h"

#include "core/color_tool.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/hatch_data.h"
#include "game/eggs/screens/egg_factory_detail_ui.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "game/pets/pet.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/skill_icon.h"
#include "ui/widgets/localized_components.h"

namespace client {

REGISTER(EggDetail)

void EggDetail::Init(int box) {
    // Set before RefreshUI below, which looks the box up by it. The handlers for training and
    // adoption read it when pressed, while those for unlocking and care keep their own copy.
    slotId = box;
    Extensions::On(*buttonLock, [box] { HatcheryActions::AskToUnlock(box); });
    Extensions::On(*buttonCare, [box] { UI().ShowNextWithUITransition(UIType::EggCareUI, box).Forget(); });
    Extensions::On(*buttonParticle, [this] { Train(); });
    Extensions::On(*buttonExplore, HatcheryActions::GoToExploration);
    Extensions::On(*buttonFarm, HatcheryActions::GoToPairingHouse);
    Extensions::On(*buttonAdopt, [this] { OnAdopt().Forget(); });
    const bool isFarmOpen = Player().unlockData->IsUnlockSystem("NC00005");
    // The grey look is decided only here; RefreshUI doesn't touch it. The button's handler is the
    // same whether or not the system is open.
    for (auto* picture : buttonFarm->Object().GetAllBelow<Image>(Among::All))
        picture->SetMaterial(isFarmOpen ? nullptr : ColorTool::ColorManager().GrayScaleMaterial);
    if (!isFarmOpen) buttonFarm->Object().GetBelow<Label>(Among::All)->SetColor(Color::Hex(0x8A8A8A));
    RefreshUI();
}

void EggDetail::OnBorn() {
    HatcheryActions::Hatch(slotId);
}

void EggDetail::RefreshUI() {
    // Built anew on each call, so the panel follows the present state of the box and not that of
    // an earlier call.
    const HatcheryBox box(slotId);
    const bool isCreature = box.state == HatcheryBox::Creature, isEmpty = box.state == HatcheryBox::Empty;
    buttonLock->Object().SetActive(box.state == HatcheryBox::Locked);
    buttonCare->Object().SetActive(box.state == HatcheryBox::Egg);
    buttonExplore->Object().SetActive(isEmpty);
    buttonFarm->Object().SetActive(isEmpty);
    for (const auto& button : {buttonParticle, buttonAdopt}) button->Object().SetActive(isCreature);
    // The state is tested first, because box.data is read only for a creature here.
    trainningNotice->SetActive(isCreature && box.data->EventId > 0);

    lockText->SetText(box.state == HatcheryBox::Locked ? HatcheryActions::PriceOf(slotId) : "");
    // An egg whose Source is 0 hides its name; other eggs and creatures show theirs.
    nameTxt->SetText(box.state == HatcheryBox::Egg && box.data->Source == 0 ? "???" : box.Name());
    generationTxt->SetText(box.data ? Text("pet_generation01", box.data->Generation) : "");
    trainCountTxt->SetText("");
    // Skills, icon and count are emptied before anything is filled in. ShowCreature sets only the
    // skill slots that the creature has, so the others would keep what an earlier one left.
    for (const auto& skill : skillList) skill->SetEmpty();
    beastIcon->Reset();
    stepIcon->Show(box.state == HatcheryBox::Egg ? "FarmIcon/hatch.png" : "");
    if (box.pet) SetUiSkin(int(box.pet->Element()));
    if (box.state == HatcheryBox::Egg && box.pet) beastIcon->SetEgg(Pet(*box.pet));
    if (isCreature) ShowCreature(box);
}

/// Its buttons have the colour of the creature's element, and so have the lines around the writing. Without an element
/// of its own it keeps those that it has.
void EggDetail::SetUiSkin(int element) {
    constexpr const char* colors[] = {"main", "danger", "good"};  // blue, red and green
    if (element < 1 || element > std::ssize(colors)) return;
    // The material's number is one above the element, and the colour's index one below it: element
    // 2 uses the name ending in 03 and "danger".
    const auto outline = FontMaterials::GetTmpMaterial("NotoSansCJKtc-Bold SDF_t_0" + ToText(element + 1));
    // Leaves before anything is changed, so outline and pictures can't end up in the colours of
    // two elements.
    if (!outline) return;
    trainCountTxt->SetColor(Color::white);
    trainCountTxt->SetOutline(*outline);
    for (const auto& button : {buttonCare, buttonParticle}) {
        button->Object().GetBelow<Label>(Among::All)->SetOutline(*outline);
        button->Get<Image>()->Show(Format("Panel/button_{0}.png", colors[element - 1]));
        // The button's target need not be an image. If it isn't, only the button's own picture
        // changes.
        if (auto* face = dynamic_cast<Image*>(button->Target()))
            face->Show(Format("Panel/face_{0}.png", colors[element - 1]));
    }
}

void EggDetail::ShowCreature(const HatcheryBox& box) {
    const auto& data = *box.data;
    beastIcon->SetPet(*data.pet);
    // Captures the pet and not the box, which is a local of RefreshUI and gone by the time of a
    // press.
    Extensions::On(*beastIcon->button, [pet = data.pet] { UI().Show(UIType::BeastDetailUI, pet).Forget(); });
    for (const auto& [slot, skill] : data.pet->skills)
        if (slot >= 1 && size_t(slot) <= skillList.size()) skillList[size_t(slot - 1)]->SetSkill(skill);
    // This one answer sets icon, count and button text together: either the feedings still to
    // come, or the round out of the total, such as "2/5".
    const bool isHungry = box.NextStep() == HatcheryBox::Feed;
    stepIcon->Show(isHungry ? "FarmIcon/feed.png" : "UnlockIcon/training.png");
    trainCountTxt->SetText(
        isHungry ? Text("Incubate_10019", data.GetRemainingFeedCount())
                 : fmt::format("{} {}/{}", Text("Incubate_schedule"), data.TrainingRound, data.MaxTrainingRound));
    buttonParticle->Object().GetBelow<Label>(Among::All)->SetText(Text(isHungry ? "Intimacy00001" : "410500"));
}

void EggDetail::Train() {
    const HatcheryBox box(slotId);
    if (!box.data) return;
    // The order matters: a creature that hasn't begun its first round goes to the preparation
    // screen even if its next step would be feeding.
    if (box.data->TrainingRound < 1) return UI().ShowWithUITransition(UIType::TrainingPrepareUI, slotId).Forget();
    if (box.NextStep() == HatcheryBox::Feed)
        return UI().ShowNextWithUITransition(UIType::EggTrainingUI, slotId).Forget();
    // Training is requested through the hatchery screen, so that screen has to exist. Without it
    // the press is only logged.
    if (auto* hatchery = UI().GetComponent<EggFactoryDetailUI>(UIType::EggFactoryDetailUI))
        hatchery->RequestServerDrivenOpenForTraining(slotId);
    else
        Log::Error("[EggDetail] 點擊培訓按鈕時找不到 EggFactoryDetailUI，停止送出 egg_hatch_training。slotId:{}",
                   slotId);
}

Task<> EggDetail::OnAdopt() {
    // Copied before the wait, because slotId may be another box by the time the player answers, or
    // this panel may be gone. Nothing after the wait uses a member.
    const int box = slotId;
    if (co_await HatcheryActions::AskToRelease(false)) HatcheryActions::Release(box);
}

}  // namespace client
