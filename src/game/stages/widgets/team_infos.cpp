/*
 * Fills the widgets that show a team: its commander skill, the pet and treasure in each slot, and
 * either a summary or pages with details. Both team boards share ShowMembers, and a missing pet,
 * treasure or skill is a null pointer that turns into an empty display. The detail board keeps the
 * team after SetUp, since later taps name only a slot.
 */
#include "game/stages/widgets/team_infos.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/widgets/empty_info.h"
#include "game/pets/widgets/pet_info.h"
#include "game/pets/widgets/treasure_info.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(CommanderSkillInfo)
REGISTER(TeamMemberInfo)
REGISTER(TeamCommonInfo)
REGISTER(TeamDetailInfo)

void CommanderSkillInfo::SetUp(const CommanderSkill* skill) {
    if (skill)
        skillIcon->SetCommanderSkill(*skill);
    else
        skillIcon->SetEmpty();
    nameText->SetText(Text(skill ? skill->data.Name() : "410021"));
    descriptionText->SetText(Text(skill ? skill->data.Description() : "none011"));
}

void TeamMemberInfo::SetPet(const Pet* pet, bool showPower) {
    if (!pet) return beastIcon->SetEmpty(true);
    beastIcon->SetPet(*pet);
    if (showPower) beastIcon->ShowPower(pet->Power());
}

void TeamMemberInfo::SetTreasure(const Treasure* treasure) {
    if (treasure)
        itemIcon->SetTreasure(*treasure, true);
    else
        itemIcon->SetEmpty(true);
}

namespace {

void ShowMembers(const std::vector<Ref<TeamMemberInfo>>& slots, const Team& team, bool showPower) {
    for (size_t i = 0; i < slots.size(); ++i) {
        // If the scene has more slots than the team has entries, at throws instead of reading past
        // the end.
        slots[i]->SetPet(team.pets.at(i).get(), showPower);
        slots[i]->SetTreasure(team.treasures.at(i).get());
    }
}

}  // namespace

void TeamCommonInfo::SetUp(const Team& team, bool showPower) {
    SetName(team.Name());
    SetPower(team.Power());
    ShowMembers(teamMemberInfos, team, showPower);
    SetCommanderSkill(team.commanderSkill.get());
}

void TeamCommonInfo::SetName(const std::string& name) {
    teamNameText->SetText(name);
}

void TeamCommonInfo::SetPower(int power) {
    teamPowerText->SetText(ToText(power));
}

void TeamDetailInfo::SetUp(std::shared_ptr<const Team> newTeam) {
    // Shared ownership keeps the team alive for later taps. Null isn't allowed here, as the next
    // line dereferences it.
    team = std::move(newTeam);
    ShowMembers(teamMemberInfos, *team, false);
    commanderSkillInfo->SetUp(team->commanderSkill.get());
    ShowPages(false, false);
}

void TeamDetailInfo::ShowPages(bool hasPet, bool hasTreasure) {
    petPage->SetActive(hasPet);
    treasurePage->SetActive(hasTreasure);
    // Hidden on each change; ShowPet and ShowTreasure bring it back after this call when the slot
    // is empty.
    emptyInfo->Hide();
}

void TeamDetailInfo::ShowPet(int slot) {
    // A tap before SetUp finds no team and shows the empty notice.
    const auto pet = team ? team->pets.at(size_t(slot)) : nullptr;
    ShowPages(pet != nullptr, false);
    if (pet)
        petInfo->SetUp(*pet);
    else
        emptyInfo->ShowPet();
}

void TeamDetailInfo::ShowTreasure(int slot) {
    const auto treasure = team ? team->treasures.at(size_t(slot)) : nullptr;
    ShowPages(false, treasure != nullptr);
    if (treasure)
        treasureInfo->SetUp(*treasure);
    else
        emptyInfo->ShowTreasure();
}

}  // namespace client
