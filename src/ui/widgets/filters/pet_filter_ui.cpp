/*
 * Carries a pet filter from its PetFilterInfo into rows of toggles and back. OnShow sets the
 * toggles from the stored values, and OnClose reads them, stores the result and refreshes the info
 * only if something differs.
 */
#include "ui/widgets/filters/pet_filter_ui.h"

#include "engine/scene/register.h"
#include "ui/widgets/filters/filter_parts.h"

namespace client {

using namespace FilterParts;

REGISTER(PetFilterUI)

namespace {

void ShowGroup(const Toggles& toggles, bool isShown) {
    for (const auto& toggle : toggles) toggle->Object().Parent()->SetActive(isShown);
}

}  // namespace

void PetFilterUI::InitOnceComponents() {
    for (const auto* row : {&elementToggles, &strategyToggles, &rarityToggles, &generationToggles, &awakeningToggles})
        MakeChoice(Object(), *row);
}

void PetFilterUI::OnShow(const Arg& obj) {
    petFilterInfo = obj.As<PetFilterInfo>();
    if (!petFilterInfo) return;
    const auto& info = *petFilterInfo;
    Choose(elementToggles, info.petFilter.element);
    Choose(strategyToggles, info.petFilter.strategy);
    Choose(rarityToggles, info.petFilter.rarity);

    // Must come before the limit below: a toggle alone in its parent has that parent as its line,
    // so showing the group later would bring back the lines the limit hides.
    ShowGroup(generationToggles, info.EnableGenerationFilter());
    if (info.EnableGenerationFilter()) {
        const int limit = info.GenerationExclusiveMax;
        // Starts at 1 so that "any" stays on offer. With a limit of 4, toggles 1 to 3 are shown
        // and the rest hidden.
        for (size_t i = 1; i < generationToggles.size(); ++i)
            LineOf(*generationToggles[i]).SetActive(limit == 0 || int(i) < limit);
        // Follows the limit because Choose looks at which lines are switched on; a stored
        // generation that is now hidden falls back to 0.
        Choose(generationToggles, info.petFilter.generation);
    }
    ShowGroup(awakeningToggles, info.EnableAwakeningFilter());
    if (info.EnableAwakeningFilter()) Choose(awakeningToggles, info.petFilter.awakening);
}

void PetFilterUI::OnClose() {
    if (!petFilterInfo) return;
    auto& filter = petFilterInfo->petFilter;
    // Starts as a copy, so that the value of a filter that is not enabled is carried over
    // unchanged.
    PetFilter chosen = filter;
    chosen.element = Chosen(elementToggles, filter.element);
    chosen.strategy = Chosen(strategyToggles, filter.strategy);
    chosen.rarity = Chosen(rarityToggles, filter.rarity);
    if (petFilterInfo->EnableGenerationFilter()) chosen.generation = Chosen(generationToggles, filter.generation);
    if (petFilterInfo->EnableAwakeningFilter()) chosen.awakening = Chosen(awakeningToggles, filter.awakening);
    if (chosen == filter) return;
    filter = chosen;
    petFilterInfo->Refresh();
}

}  // namespace client
