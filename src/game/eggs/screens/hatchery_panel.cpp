/*
 * Fills the middle of the hatchery for one box, with one page for each of the four states. Locked
 * and empty boxes are done at once, while an egg or a creature returns a task that waits for its
 * picture or model. Calls share shownKind and loading, so showing the same kind again joins the
 * load that has already begun.
 */
#include "game/eggs/screens/hatchery_panel.h"

#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/hatch_data.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "game/pets/pet.h"
#include "game/training/widgets/training_board.h"
#include "game/training/widgets/training_modules.h"
#include "render/spine_md.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(HatcheryPanel)

Task<> HatcheryPanel::Show(const HatcheryBox& box) {
    // The board isn't among the pages that ShowPage switches, so it is switched here.
    board->Object().SetActive(box.state == HatcheryBox::Creature);
    switch (box.state) {
        case HatcheryBox::Locked:
            ShowPrice();
            ShowPage(locked);
            lock->Play("Unlock_Farm_Idle");
            break;
        case HatcheryBox::Empty:
            ShowPage(empty);
            break;
        case HatcheryBox::Egg:
            ShowPage(egg);
            return ShowEgg(box);
        case HatcheryBox::Creature:
            ShowPage(creature);
            return ShowCreature(box);
    }
    return {};
}

void HatcheryPanel::ShowPage(const Ref<SceneObject>& page) {
    for (const auto& each : {locked, empty, egg, creature}) each->SetActive(each == page);
    FxFarm->SetActive(page != locked);
}

void HatcheryPanel::ShowPrice() {
    // Asks for the next box to open, whichever box was passed to Show. Where there is no price the
    // words are empty and the tag hides.
    const auto words = HatcheryActions::PriceOf(HatcheryBox::NextLocked());
    price->SetText(words);
    priceTag->SetActive(!words.empty());
}

Task<> HatcheryPanel::OpenLock() {
    // The wait is a fixed time and doesn't follow the animator, so it has to fit the length of the
    // unlock animation.
    constexpr double seconds = 2.1;
    ShowPage(locked);
    priceTag->SetActive(false);
    lock->SetTrigger("Unlock");
    co_await Delay(seconds, this);
}

Task<> HatcheryPanel::ShowEgg(const HatcheryBox& box) {
    eggName->SetText(box.Name());
    eggGeneration->SetText(std::to_string(box.data->Generation));
    eggIcon->Show(box.EggPicture());
    return WithoutResult(eggImage->ShowAsync(box.EggPicture()));
}

Task<> HatcheryPanel::ShowCreature(const HatcheryBox& box) {
    mobName->SetText(box.Name());
    mobGeneration->SetText(Text("pet_generation01", box.data->Generation));
    mobIcon->Show(box.pet ? box.pet->IconKey() : "");
    const auto element = box.pet ? size_t(box.pet->Element()) : 0;
    // Elements count from 1 and meadows from 0: element 3 takes entry 2. An unknown kind gives 0
    // and gets the meadow of fire.
    meadow->Show(meadows[element >= 1 && element <= 3 ? element - 1 : size_t(ElementType::Fire) - 1]);
    skill->RefreshUI(*box.data);
    // Captures the pet itself, because the box is only a reference and the click comes after this
    // call.
    skill->BindPanelClick([pet = box.data->pet] { UI().Show(UIType::BeastDetailUI, pet).Forget(); });
    board->RefreshUI(*box.data, TrainingUIModuleBoardBGDisplayMode::MobPanelAttributes);
    return ShowModel(box.pet);
}

Task<> HatcheryPanel::ShowModel(std::shared_ptr<const PetData> kind) {
    // The exchange stores the new id before the load starts, so a second call for the same kind
    // skips this branch and gets the task already held. Without a kind the id is empty and the
    // task is an empty one.
    if (const auto id = kind ? kind->Id() : ""; std::exchange(shownKind, id) != id) {
        spine->Object().SetActive(false);
        loading = kind ? Load(kind) : Task<>();
    }
    return loading;
}

/// What fails is tried again at the next look.
Task<> HatcheryPanel::Load(std::shared_ptr<const PetData> kind) {
    // The panel may be gone when the wait ends; self is tested before any member is touched.
    const Ref<HatcheryPanel> self(this);
    const std::string id = kind->Id();
    try {
        co_await spine->SetSkeletonGraphic(kind);
    } catch (...) {
        // Only forgets its own kind. If B was asked for while A was loading, a failure of A must
        // leave B's id in place, or B would be loaded twice.
        if (self && shownKind == id) shownKind.clear();
        throw;
    }
}

}  // namespace client
