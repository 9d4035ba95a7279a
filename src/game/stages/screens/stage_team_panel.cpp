/*
 * Shows a team's name, commander skill, pets and treasures, and returns one task for all their
 * pictures. Show() accepts null and passes it on, so the name, the skill and every place have
 * their own empty look. Filled places link their tap to a detail screen, and the handlers hold
 * shared pointers to keep pet, treasure and team alive until then.
 */
#include "game/stages/screens/stage_team_panel.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "game/stages/team.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(StageTeamPanel)

namespace {

constexpr const char* none = "--";

/// The player can leaf through all treasures of the team there.
void OpenTreasure(const Team& team, const std::shared_ptr<Treasure>& treasure) {
    auto& shown = Player().filterTreasures;
    // This list belongs to the player's shared state and is replaced on each call, before the
    // screen opens. Empty places are null in the team, so six places with two empty ones leave
    // four treasures to leaf through.
    shown.assign(team.treasures.begin(), team.treasures.end());
    std::erase(shown, nullptr);
    UI().Show(UIType::TreasureCommonUI, treasure).Forget();
}

}  // namespace

Task<> StageTeamPanel::Show(const std::shared_ptr<Team>& team) {
    teamNameText->SetText(team ? team->Name() : none);
    std::vector<Task<>> pictures{ShowCommanderSkill(team.get())};
    // The icon lists are declared with six entries each, so maxField must not exceed that.
    for (size_t place = 0; place < Team::maxField; ++place) {
        pictures.push_back(ShowTreasure(place, team));
        pictures.push_back(ShowPet(place, team));
    }
    return All(std::move(pictures));
}

Task<> StageTeamPanel::ShowPet(size_t place, const std::shared_ptr<Team>& team) {
    auto& icon = *beastIcons[place];
    const auto pet = team ? team->pets[place] : nullptr;
    // An empty place returns below without setting a tap handler, so its button has to be off.
    icon.button->SetInteractable(pet != nullptr);
    if (!pet) return icon.SetEmptyAsync(true);
    const auto pictures = icon.SetPetAsync(*pet);
    icon.ShowPower(pet->Power());
    Extensions::On(*icon.button, [pet] { UI().Show(UIType::BeastDetailUI, pet).Forget(); });
    return pictures;
}

Task<> StageTeamPanel::ShowTreasure(size_t place, const std::shared_ptr<Team>& team) {
    auto& icon = *treasureIcons[place];
    const auto treasure = team ? team->treasures[place] : nullptr;
    icon.button->SetInteractable(treasure != nullptr);
    if (!treasure) return icon.SetEmptyAsync(true);
    // A treasure implies a team, so the dereference holds. The team is captured whole because the
    // list is read at the tap, with the treasures it has then.
    Extensions::On(*icon.button, [team, treasure] { OpenTreasure(*team, treasure); });
    return icon.SetTreasureAsync(*treasure, true);
}

Task<> StageTeamPanel::ShowCommanderSkill(const Team* team) {
    const auto* skill = team ? team->commanderSkill.get() : nullptr;
    orderSkillName->SetText(skill ? Text(skill->data.Name()) : "");
    // Without a skill the description says so, while the name stays blank.
    orderSkillDesc->SetText(skill ? Text(skill->data.Description())
                                  : InLanguage("還沒有選擇技能", "No skill chosen yet"));
    if (skill) return orderSkillIcon->SetCommanderSkillAsync(*skill);
    orderSkillIcon->SetEmpty();
    return {};
}

}  // namespace client
