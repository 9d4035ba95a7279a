/*
 * Refreshes the panels for ability, medals, rank and skills from a hatch box. Each RefreshUI reads
 * the box afresh, and the ability and skill panels also set their background through ShowElement.
 * The rank panel alone carries state from one refresh to the next: the power last written, from
 * which the next count starts.
 */
#include "game/training/widgets/training_modules.h"

#include <set>

#include "collection/book_list_data.h"
#include "core/color_tool.h"
#include "data/state/data_center.h"
#include "engine/asset/sprite.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/training/training_texts.h"
#include "game/training/widgets/training_power.h"
#include "game/training/widgets/training_rank_icon.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(ElementModule)
REGISTER(TrainingUIModuleAbility)
REGISTER(TrainingUIModuleMedal)
REGISTER(TrainingUIModuleRank)
REGISTER(TrainingUIModuleSkill)

void ElementModule::ShowElement(const BeastData& creature) {
    if (!bgImage) return;
    const auto element = creature.Element();
    // The nullptr branch makes the whole expression a temporary pointer, which the reference keeps
    // alive to the end of the method.
    const auto& sprite = element == ElementType::Water  ? attributeWaterBackgroundSprite
                         : element == ElementType::Fire ? attributeFireBackgroundSprite
                         : element == ElementType::Wind ? attributeWindBackgroundSprite
                                                        : nullptr;
    if (!sprite) return Log::Error("[{}] no background for the element {}", Type().name, int(element));
    bgImage->SetColor(Color::white);
    bgImage->SetSprite(sprite);
}

// ---- ability

void TrainingUIModuleAbility::RefreshUI(const HatchData& box) {
    if (IsInvalid(box.PetId)) return ContentText->SetText("");
    const auto creature = CreatureOf(box);
    ShowElement(creature);
    const auto name = Text(creature.AbilityName()), description = Text(creature.AbilityDescription());
    // The line break is added only between two texts that both exist.
    ContentText->SetText(name.empty() || description.empty() ? name + description : name + "\n" + description);
}

// ---- medals

void TrainingUIModuleMedal::RefreshUI(const HatchData& box) {
    // Gathers medals from the player's collection, this box's rounds and its summary; the set
    // absorbs those found more than once.
    std::set<int> obtained;
    const auto& known = Player().BookListData->MedeldexList;
    if (const auto medals = known.find(CreatureOf(box).Id()); medals != known.end()) obtained = medals->second;
    for (const auto& round : box.RoundResults)
        if (const auto* medal = round.As<MedalEventResult>()) obtained.insert(medal->MedalId);
    if (box.trainingSummary) obtained.insert(box.trainingSummary->MedalId);
    // Image 0 stands for medal 1, so an id of 0 in the set lights none. A null material takes the
    // grey off again.
    for (size_t i = 0; i < MedalImages.size(); ++i)
        MedalImages[i]->SetMaterial(obtained.contains(int(i) + 1) ? nullptr
                                                                  : ColorTool::ColorManager().GrayScaleMaterial);
}

// ---- power and rank

void TrainingUIModuleRank::RefreshUI(const HatchData& box, std::optional<int> displayPowerValue) {
    const auto now = TrainingPowerDisplayHelper::BuildRankDisplayData(box);
    const int target = displayPowerValue.value_or(now.FightPowerValue);
    // Stopped first, or the old count would go on writing over whatever is shown next.
    powerTextTween.Kill();
    // Must come before SetPowerText, which fills lastDisplayedPowerValue. The first refresh sets
    // the rank without its animation; the rank follows the box even when another power is given.
    if (!lastDisplayedPowerValue)
        trainingRankIcon->SetRankIcon(now.Rank);
    else
        trainingRankIcon->SetTargetRankAndTriggerRankUp(now.Rank);
    // The first value and any given one appear at once, without counting.
    if (!lastDisplayedPowerValue || displayPowerValue) return SetPowerText(target, box.InitialPower);
    if (*lastDisplayedPowerValue == target) return;
    // Counts from the number on display: a count from 1500 to 1520 that was stopped at 1510 goes
    // on from 1510. The initial power is copied because the box may be gone before the count ends.
    powerTextTween = TweenValue<float>(
        this, float(*lastDisplayedPowerValue), float(target), 0.5f,
        [this, initial = box.InitialPower](float power) { SetPowerText(int(std::lround(power)), initial); });
}

void TrainingUIModuleRank::SetPowerText(int power, int initialPower) {
    // Stored at every step of a count, not just at its end.
    lastDisplayedPowerValue = power;
    powerText->SetText(TrainingPowerDisplayHelper::FormatPowerDisplayText(power, initialPower));
}

// ---- skills

void TrainingUIModuleSkill::RefreshUI(const HatchData& box) {
    ShowElement(CreatureOf(box));
    // Icon 0 shows the skill in slot 1. A slot that is missing, or holds an invalid id, is drawn
    // empty, as are all of them without a pet.
    for (size_t i = 0; i < skillIcons.size(); ++i) {
        const Skill* skill = nullptr;
        if (box.pet)
            if (const auto found = box.pet->skills.find(int(i) + 1); found != box.pet->skills.end())
                skill = &found->second;
        if (skill && IsValid(skill->data.Id()))
            skillIcons[i]->SetSkill(skill->data.Id(), true, true);
        else
            skillIcons[i]->SetEmpty();
    }
}

void TrainingUIModuleSkill::BindPanelClick(std::function<void()> onClick) {
    if (auto* button = Get<ButtonPlus>()) Extensions::On(*button, onClick);
    // Icons with buttons of their own get the same callback as the panel.
    for (const auto& icon : skillIcons)
        if (icon->button) Extensions::On(*icon->button, onClick);
}

}  // namespace client
