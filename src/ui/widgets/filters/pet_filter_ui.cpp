#include "ui/widgets/filters/pet_filter_ui.h"

#include "core/control_bindings.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(PetFilterUI)

namespace {

using Toggles = std::vector<Ref<Toggle>>;

/// What shows and hides with a toggle: a line of its own, if it has one.
SceneObject& LineOf(const Toggle& toggle) {
    auto& parent = *toggle.Object().Parent();
    return parent.GetAllBelow<Toggle>(Among::All).size() == 1 ? parent : toggle.Object();
}

/// A value without a toggle counts as any.
void Choose(const Toggles& toggles, int value) {
    const auto place = size_t(value);
    const bool exists = place < toggles.size() && LineOf(*toggles[place]).IsSwitchedOn();
    Extensions::SetOnly(toggles, exists ? place : 0);
}

int Chosen(const Toggles& toggles, int before) {
    for (size_t i = 0; i < toggles.size(); ++i)
        if (toggles[i]->IsOn() && LineOf(*toggles[i]).IsSwitchedOn()) return int(i);
    return before;
}

void ShowGroup(const Toggles& toggles, bool isShown) {
    for (const auto& toggle : toggles) toggle->Object().Parent()->SetActive(isShown);
}

}  // namespace

void PetFilterUI::InitOnceComponents() {
    for (const auto* row : {&elementToggles, &strategyToggles, &rarityToggles, &generationToggles, &awakeningToggles}) {
        auto& group = SceneObject::Make("OneOfRow", &Object()).Add<ToggleGroup>();
        for (const auto& toggle : *row) toggle->SetGroup(&group);
    }
}

void PetFilterUI::OnShow(const Arg& obj) {
    petFilterInfo = obj.As<PetFilterInfo>();
    if (!petFilterInfo) return;
    const auto& info = *petFilterInfo;
    Choose(elementToggles, info.petFilter.element);
    Choose(strategyToggles, info.petFilter.strategy);
    Choose(rarityToggles, info.petFilter.rarity);

    ShowGroup(generationToggles, info.EnableGenerationFilter());
    if (info.EnableGenerationFilter()) {
        const int limit = info.GenerationExclusiveMax;
        for (size_t i = 1; i < generationToggles.size(); ++i)
            LineOf(*generationToggles[i]).SetActive(limit == 0 || int(i) < limit);
        Choose(generationToggles, info.petFilter.generation);
    }
    ShowGroup(awakeningToggles, info.EnableAwakeningFilter());
    if (info.EnableAwakeningFilter()) Choose(awakeningToggles, info.petFilter.awakening);
}

void PetFilterUI::OnClose() {
    if (!petFilterInfo) return;
    auto& filter = petFilterInfo->petFilter;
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
