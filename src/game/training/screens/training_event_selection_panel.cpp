/*
 * Turns an event of the training into up to three items and reports what is decided as a list of
 * numbers. ShowOptions resets the panel, fills the items from either skills or values, and marks
 * one as chosen. Confirming a value decides at once, while confirming a skill first opens the
 * replacement panel and decides at the second confirmation. Whether skills is empty tells the two
 * kinds apart throughout, and isPending guards the buttons from the opening until Decide.
 */
#include "game/training/screens/training_event_selection_panel.h"

#include <algorithm>

#include "data/tables/rows/pet_option_event.h"
#include "data/tables/table.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/value_data_define.h"
#include "game/training/screens/training_event_skill_replacement_panel.h"
#include "game/training/training_texts.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(TrainingEventSelectionItem)
REGISTER(TrainingEventSelectionPanel)

namespace {

int RarityOfWeakest(const HatchData& box) {
    // std::ranges::min needs at least one element. The 0 returned for a creature without skills
    // makes an offer of any higher rarity worth taking.
    if (!box.pet || box.pet->skills.empty()) return 0;
    return std::ranges::min(box.pet->skills, {}, [](const auto& slot) { return slot.second.data.Rarity(); })
        .second.data.Rarity();
}

}  // namespace

void TrainingEventSelectionPanel::Created() {
    Extensions::On(*confirmBtn, [this] { OnClickConfirm(); });
    Extensions::On(*cancelBtn, [this] { OnClickCancel(); });
}

TrainingEventSelectionPanel::Step TrainingEventSelectionPanel::CurrentStep() const {
    // Asked first, because Decide leaves the replacement panel switched on; a decided event must
    // still count as Closed.
    if (!isPending) return Step::Closed;
    if (moduleSelectReplaceSkill->Object().IsSwitchedOn()) return Step::Replacing;
    return Get<Animator>()->IsIn("Open") ? Step::Choosing : Step::Opening;
}

// ---- what there is to choose

void TrainingEventSelectionPanel::ShowOptions(std::shared_ptr<const HatchData> newBox) {
    // Comes before the checks below, so a box without an option leaves the panel hidden and not
    // pending.
    ResetSelectionState();
    box = std::move(newBox);
    const auto& option = box->trainingEventOption;
    if (!option) return;
    if (const auto* offered = option->As<SkillEventOption>()) ShowSkills(*offered);
    if (const auto* offered = option->As<ValueOrMedalOption>()) ShowValues(*offered);
    // The animation has not been started and isPending is still false, so an offer with no usable
    // item leaves the panel closed.
    if (itemCount == 0) return Log::Error("[TrainingEventSelectionPanel] there is nothing to choose");
    isPending = true;
    // Brings the list of items back in case the last event ended on the replacement panel.
    OpenReplacement(false);
    cancelBtn->Object().SetActive(!skills.empty());
    Get<Animator>()->SetTrigger("EventStart");
}

void TrainingEventSelectionPanel::ShowSkills(const SkillEventOption& offered) {
    int best = -1, rarest = 0;
    for (size_t i = 0; i < offered.Choices.size(); ++i) {
        const auto& [event, skill] = offered.Choices[i];
        // Stored even if no item comes of it, so that skills keeps the numbering of the options
        // and chosen can index it.
        skills.push_back(skill);
        const SkillData data(skill);
        auto* item = IsValid(skill) ? AddItem(int(i), event, Text(data.Name())) : nullptr;
        if (!item) continue;
        item->skillIcon->Object().SetActive(true);
        item->skillIcon->SetSkill(skill);
        item->skillIcon->MarkAsSuperior(box->pet && Supersedes(skill, box->pet->skills));
        // A tie stays with the earlier one: rarities 2, 3, 3 choose option 1. The test of best
        // lets the first item in even at rarity 0.
        if (best >= 0 && data.Rarity() <= rarest) continue;
        best = int(i);
        rarest = data.Rarity();
    }
    // With a weakest skill of rarity 2, offers of 1 and 2 are worthless and a 3 is not. Something
    // is still marked then, so that the player can confirm it.
    isWorthless = rarest <= RarityOfWeakest(*box);
    Choose(isWorthless && itemCount > 0 ? SelectItems.front()->optionIndex : best);
}

void TrainingEventSelectionPanel::ShowValues(const ValueOrMedalOption& offered) {
    int medalOption = -1;
    for (size_t i = 0; i < offered.Choices.size(); ++i) {
        const auto& [event, change] = offered.Choices[i];
        const auto [attribute, value] = change;
        // An attribute of 0 makes the value a medal's number; otherwise the value is the change of
        // an attribute. What fits neither gets no item.
        const bool isMedal = attribute == 0 && value >= 1 && value <= medalCount;
        const bool isGain = attribute >= firstAttribute && attribute <= lastAttribute && value != 0;
        auto* item = isMedal || isGain ? AddItem(int(i), event, isMedal ? MedalName(box->PetId, value) : "") : nullptr;
        if (!item) continue;
        if (isMedal) {
            item->icon->Object().SetActive(true);
            item->icon->Show(MedalIconKey(value));
            if (medalOption < 1) medalOption = int(i);
        } else {
            item->BuffObj->SetActive(true);
            item->buffIcon->Show(ValueDataDefine::Of(*valueDataDefine, attribute).icon);
            item->buffValue->SetText(AttributeChange(attribute, value) + " " + AttributeName(attribute));
        }
    }
    // A medal goes before a gain; without one the first item shown is chosen.
    if (itemCount > 0) Choose(medalOption >= 0 ? medalOption : SelectItems.front()->optionIndex);
}

TrainingEventSelectionItem* TrainingEventSelectionPanel::AddItem(int optionIndex, const std::string& eventId,
                                                                 const std::string& thing) {
    if (!IsValid(eventId) || itemCount == SelectItems.size()) return nullptr;
    const auto* event = Find<pet_option_event>(eventId);
    if (!event) Log::Error("[TrainingEventSelectionPanel] nobody knows the event {}", eventId);
    // Slots fill without gaps although options may be skipped: if option 0 is unusable, option 1
    // stands in slot 0. That is why the item and its click handler carry optionIndex instead of
    // the slot.
    auto& item = *SelectItems[itemCount++];
    item.optionIndex = optionIndex;
    item.content->SetText(event ? Text(event->event_story, CreatureName(*box), thing) : thing);
    // A slot may still show what it held last time, so all three looks go off and the caller
    // switches on the one it needs.
    item.icon->Object().SetActive(false);
    item.skillIcon->Object().SetActive(false);
    item.BuffObj->SetActive(false);
    Extensions::On(*item.button, [this, optionIndex] {
        // The player's own choice overrides the verdict, and DecideByItself will then take the
        // skill.
        isWorthless = false;
        Choose(optionIndex);
    });
    item.Object().SetActive(true);
    return &item;
}

void TrainingEventSelectionPanel::Choose(int optionIndex) {
    chosen = optionIndex;
    for (const auto& item : SelectItems) item->select->SetActive(item->optionIndex == chosen);
}

// ---- deciding

void TrainingEventSelectionPanel::OnClickConfirm() {
    if (!isPending) return;
    // Options are sent from 1, as 0 stands for taking none. Option 1 gives {2}, and as a skill in
    // place of slot 2 it gives {2, 2}.
    if (skills.empty()) return Decide({chosen + 1});
    if (CurrentStep() == Step::Replacing) return Decide({chosen + 1, moduleSelectReplaceSkill->ChosenSlot()});
    OpenReplacement(true);
    moduleSelectReplaceSkill->Show(*box, skills.at(size_t(chosen)));
}

void TrainingEventSelectionPanel::OnClickCancel() {
    if (!isPending) return;
    // From the replacement panel this goes one step back and decides nothing.
    if (CurrentStep() == Step::Replacing) return OpenReplacement(false);
    Decide({0});
}

void TrainingEventSelectionPanel::DecideByItself() {
    // Once the replacement panel is open somebody has already confirmed, so the skill is taken
    // after all. Otherwise a skill needs two calls, one to open that panel and one to decide.
    if (isWorthless && CurrentStep() != Step::Replacing)
        Decide({0});
    else
        OnClickConfirm();
}

void TrainingEventSelectionPanel::OpenReplacement(bool opens) {
    moduleSelectReplaceSkill->Object().SetActive(opens);
    selectEventObj->SetActive(!opens);
    cancelBtnText->SetText(Text(opens ? "410026" : "Incubate_abjuration"));
}

void TrainingEventSelectionPanel::Decide(std::vector<int> values) {
    // Cleared before the event is raised, so listeners already find the panel Closed.
    isPending = false;
    Get<Animator>()->SetTrigger(skills.empty() ? "EventEnd" : "EventEnd02");
    decided(values);
}

void TrainingEventSelectionPanel::ResetSelectionState() {
    isPending = isWorthless = false;
    itemCount = 0;
    chosen = -1;
    skills.clear();
    for (const auto& item : SelectItems) {
        // Keeps unused slots from matching a chosen option, which counts from 0.
        item->optionIndex = -1;
        item->Object().SetActive(false);
    }
    Get<Animator>()->Play("Hidden");
}

}  // namespace client
