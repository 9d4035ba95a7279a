/*
 * Fills the team handed over in OnShow with the player's best pets and treasures for the wishes
 * set in four rows of toggles. CheckFormation asks first, and Formation does the work once the
 * player confirms. It writes straight into the caller's Team object and goes back, so nothing is
 * returned or sent from here.
 */
#include "game/stages/screens/team_preference_ui.h"

#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/control.h"
#include "game/stages/contests.h"
#include "game/stages/team.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TeamPreferenceUI)

namespace {

int ChosenOf(const std::vector<Ref<Toggle>>& toggles) {
    // A row with nothing on counts as its first toggle, 0.
    return Extensions::FirstOn(toggles).value_or(0);
}

}  // namespace

void TeamPreferenceUI::InitOnceComponents() {
    for (const auto* toggles : {&teamTypeToggles, &elementToggles, &strategyToggles, &damageTypeToggles})
        Extensions::SetOnly(*toggles, 0);
}

Control* TeamPreferenceUI::PlotGuideControl(PlotGuideTargetId target) const {
    return target == PlotGuideTargetId::TeamPreferenceConfirm ? confirmButton.Get() : nullptr;
}

void TeamPreferenceUI::CheckFormation() {
    // The dialog may outlive this screen, so it holds a Ref and tests it instead of capturing a
    // bare this.
    ShowConfirm(ConfirmMessageArgs{.content = Text("PU000127"), .confirm = [screen = Ref<TeamPreferenceUI>(this)] {
                                       if (screen) screen->Formation();
                                   }});
}

void TeamPreferenceUI::Formation() {
    auto* edited = team.As<Team>();
    // OnClose empties the argument, so a confirmation that comes after closing changes nothing.
    if (!edited) return;
    const auto& player = Player();
    const TeamPreference wish{.teamType = ChosenOf(teamTypeToggles),
                              .element = ChosenOf(elementToggles),
                              .strategy = ChosenOf(strategyToggles),
                              .damageType = ChosenOf(damageTypeToggles)};
    // Each may fight in one season's battle only.
    const bool isSeason = edited->type == player.TeamNumberOf(TeamUse::Season);
    // For the season's team the pets already used there are passed along to be left out; for other
    // teams that list is empty.
    const auto pets = player.GetBestPets(wish.GetTeamTypes(), wish.element, wish.strategy, wish.GetDamageTypeText(),
                                         isSeason ? player.seasonData->rainbowPets : std::vector<std::string>());
    std::vector<const Skill*> skills;
    // A missing pet adds a null, which keeps the skills in step with the pets' places.
    for (const auto& pet : pets) skills.push_back(pet ? pet->BestSkill() : nullptr);

    edited->Select(false);
    // Copying overwrites from the first place on and does not grow the target, so there must be no
    // more results than places.
    std::ranges::copy(pets, edited->pets.begin());
    std::ranges::copy(player.GetBestTreasures(skills), edited->treasures.begin());
    const auto* usual = player.commanderSkills.Find("CS001");
    // A skill that the team already has is kept; CS001 fills the gap only if the player owns it.
    if (!edited->commanderSkill && usual) edited->commanderSkill = *usual;
    UI().Back(this);
}

}  // namespace client
