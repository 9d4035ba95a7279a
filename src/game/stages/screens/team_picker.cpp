/*
 * Lists what the player can put into a team, one kind at a time, and describes the chosen one
 * beside the list. Begin and SwitchTo only set the kind and what is visible; the list is filled by
 * Refresh, which hands over the team and the chosen guid, so it has to follow them. Filters and
 * the order bar lead back into ShowList with the team last given. Taps change nothing here but go
 * out through chosen and skillChosen, and the owner answers with another Refresh.
 */
#include "game/stages/screens/team_picker.h"

#include <algorithm>

#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "game/pets/widgets/empty_info.h"
#include "game/pets/widgets/pet_grid.h"
#include "game/pets/widgets/pet_info.h"
#include "game/pets/widgets/pet_order_bar.h"
#include "game/pets/widgets/treasure_grid.h"
#include "game/pets/widgets/treasure_info.h"
#include "game/stages/contests.h"
#include "game/stages/team.h"
#include "game/stages/widgets/team_infos.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/filters/pet_filter_info.h"
#include "ui/widgets/filters/treasure_filter_info.h"

namespace client {

REGISTER(TeamPicker)

void TeamPicker::Created() {
    // One callback serves both filters and the order bar. Both grids go back to the top, as the
    // old scroll position means nothing in a rearranged list.
    petFilterInfo->filterAction = treasureFilterInfo->filterAction = orderBar->changed = [this] {
        ShowList();
        petGrid->ScrollTo(0);
        treasureGrid->ScrollTo(0);
    };
    petGrid->fill = [this](BeastIcon& icon, const std::shared_ptr<Pet>& pet) {
        orderBar->ShowValue(icon, *pet);
        icon.SetBan(IsBanned(*pet));
    };
    petGrid->tapped = [this](const std::shared_ptr<Pet>& pet) {
        // A banned pet stays in the grid and can be tapped, but the tap ends in the popup and
        // chosen is not called.
        IsBanned(*pet) ? ShowPopupText("幻獸已使用過") : chosen(pet->guid);
    };
    treasureGrid->fill = [this](ItemIcon& icon, const std::shared_ptr<Treasure>& treasure) {
        orderBar->ShowValue(icon, *treasure);
    };
    treasureGrid->tapped = [this](const std::shared_ptr<Treasure>& treasure) { chosen(treasure->guid); };
}

/// Each pet may fight in one of the season's battles only.
bool TeamPicker::IsBanned(const Pet& pet) const {
    // The use is tested first, so seasonData is read for the season's team alone.
    return teamUse == TeamUse::Season && std::ranges::count(Player().seasonData->rainbowPets, pet.data.Id()) > 0;
}

void TeamPicker::Begin(TeamUse use) {
    teamUse = use;
    orderBar->Reset();
    SwitchTo(Kind::Pet);
}

void TeamPicker::SwitchTo(Kind newKind) {
    kind = newKind;
    const bool isPet = kind == Kind::Pet, isTreasure = kind == Kind::Treasure;
    filter->SetActive(isPet || isTreasure);
    petFilterInfo->Object().SetActive(isPet);
    treasureFilterInfo->Object().SetActive(isTreasure);
    orderBar->Object().SetActive(isPet || isTreasure);
    // The order bar is switched for pets and treasures only; for the skills it is hidden and keeps
    // its last kind.
    if (isPet || isTreasure) orderBar->SwitchTo(isPet ? PetOrderBar::Kind::Pet : PetOrderBar::Kind::Treasure);
    petGrid->Object().SetActive(isPet);
    treasureGrid->Object().SetActive(isTreasure);
    commanderSkillGridContent->SetActive(kind == Kind::CommanderSkill);
}

void TeamPicker::ShowFilter() {
    if (kind == Kind::Pet) UI().Show(UIType::PetFilterUI, petFilterInfo).Forget();
    if (kind == Kind::Treasure) UI().Show(UIType::TreasureFilterUI, treasureFilterInfo).Forget();
}

void TeamPicker::Refresh(std::shared_ptr<const Team> newTeam, const std::string& newChosen) {
    team = std::move(newTeam);
    chosenGuid = newChosen;
    ShowList();
}

void TeamPicker::ShowList() {
    // A filter or the order bar may call before the first Refresh, when there is no team to leave
    // members out of.
    if (!team) return;
    // Hidden first, because the methods below show it again when their list is empty.
    emptyInfo->Hide();
    if (kind == Kind::Pet) ShowPets();
    if (kind == Kind::Treasure) ShowTreasures();
    if (kind == Kind::CommanderSkill) ShowSkills();
    ShowInfo();
}

void TeamPicker::ShowPets() {
    auto pets = Player().pets.Values();
    // Taken before the filtering, to tell a player without pets from one whose pets are all left
    // out: 0 owned gives ShowPet, 3 owned with all 3 in the team gives ShowAllInTeam.
    const bool hasAny = !pets.empty();
    std::erase_if(pets, [this](const auto& pet) {
        // Membership is compared by pointer, so the team has to hold the same Pet objects as the
        // player's state.
        return !petFilterInfo->petFilter.Fits(*pet) || std::ranges::count(team->pets, pet) > 0;
    });
    if (pets.empty()) hasAny ? emptyInfo->ShowAllInTeam() : emptyInfo->ShowPet();
    orderBar->Arrange(pets);
    // Runs after Arrange and is stable, so the chosen order survives within both groups: A, banned
    // B, C becomes A, C, B.
    std::ranges::stable_partition(pets, [this](const auto& pet) { return !IsBanned(*pet); });
    petGrid->Mark(chosenGuid);
    petGrid->Show(std::move(pets));
}

void TeamPicker::ShowTreasures() {
    auto treasures = Player().treasures.Values();
    // Asked before the filter runs, so the notice means that the player owns none at all.
    if (treasures.empty()) emptyInfo->ShowTreasure();
    std::erase_if(treasures, [this](const auto& treasure) {
        return !treasureFilterInfo->treasureFilter.Fits(treasure->data) ||
               std::ranges::count(team->treasures, treasure) > 0;
    });
    orderBar->Arrange(treasures);
    treasureGrid->Mark(chosenGuid);
    treasureGrid->Show(std::move(treasures));
}

void TeamPicker::ShowSkills() {
    const auto owned = Player().commanderSkills.Values();
    if (owned.empty()) emptyInfo->ShowCommanderSkill();
    skills.Fill(owned, [this](SkillIcon& icon, const std::shared_ptr<CommanderSkill>& skill) {
        icon.SetCommanderSkill(*skill);
        // Unlike pets and treasures, the skill in use stays in the list and is marked there.
        icon.Select(skill == team->commanderSkill);
        Extensions::On(*icon.button, [this, skill] { skillChosen(skill); });
    });
}

void TeamPicker::ShowInfo() {
    // Looked up among all that the player owns, not in the filtered list, so a member of the team
    // is described too. The skill comes from the team itself, and chosenGuid plays no part in it.
    const auto* pet = kind == Kind::Pet ? Player().pets.Find(chosenGuid) : nullptr;
    const auto* treasure = kind == Kind::Treasure ? Player().treasures.Find(chosenGuid) : nullptr;
    const auto* skill = kind == Kind::CommanderSkill ? team->commanderSkill.get() : nullptr;
    infoPage->SetActive(pet || treasure || skill);
    petInfo->Object().SetActive(pet);
    treasureInfo->Object().SetActive(treasure);
    commanderSkillInfo2->Object().SetActive(skill);
    if (pet) petInfo->SetUp(**pet);
    if (treasure) treasureInfo->SetUp(**treasure);
    if (skill) commanderSkillInfo2->SetUp(skill);
}

ButtonPlus* TeamPicker::FirstPet() const {
    const auto cells = petGrid->Object().GetAllBelow<BeastIcon>();
    return cells.empty() ? nullptr : cells.front()->button.Get();
}

Control* TeamPicker::FirstSkill() const {
    return skills.Size() == 0 ? nullptr : skills[0].button.Get();
}

}  // namespace client
