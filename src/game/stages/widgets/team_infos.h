#pragma once

#include "engine/scene/component.h"
#include "game/stages/team.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class BeastIcon;
class EmptyInfo;
class ItemIcon;
class PetInfo;
class SkillIcon;
class TreasureInfo;

/// The skill by which the player commands a team, or that there is none.
class CommanderSkillInfo : public Component {
    DESCRIBE(CommanderSkillInfo, Component, FIELDS(skillIcon, NAME(nameText), descriptionText))

 public:
    void SetUp(const CommanderSkill* skill);

 private:
    Ref<SkillIcon> skillIcon;
    Ref<Label> nameText, descriptionText;
};

/// One slot of a team. What is empty has a plus sign.
class TeamMemberInfo : public Component {
    DESCRIBE(TeamMemberInfo, Component, FIELDS(beastIcon, itemIcon))

 public:
    void SetPet(const Pet* pet, bool showPower = false);
    void SetTreasure(const Treasure* treasure);

    Ref<BeastIcon> beastIcon;
    Ref<ItemIcon> itemIcon;
};

/// A team on a board: its name and power, who is in it, and its skill.
class TeamCommonInfo : public Component {
    DESCRIBE(TeamCommonInfo, Component,
             FIELDS(NAME(teamNameText), teamPowerText, COUNT(teamMemberInfos, 6), commanderSkillInfo))

 public:
    void SetUp(const Team& team, bool showPower);
    void SetName(const std::string& name);
    void SetPower(int power);
    void SetCommanderSkill(const CommanderSkill* skill) { commanderSkillInfo->SetUp(skill); }

    std::vector<Ref<TeamMemberInfo>> teamMemberInfos;  ///< by slot

 private:
    Ref<Label> teamNameText, teamPowerText;
    Ref<CommanderSkillInfo> commanderSkillInfo;
};

/// The same team, of which a tap shows any pet or treasure in full. The icons call ShowPet and ShowTreasure with their
/// slots.
class TeamDetailInfo : public Component {
    DESCRIBE(TeamDetailInfo, Component,
             FIELDS(COUNT(teamMemberInfos, 6), commanderSkillInfo, petPage, treasurePage, petInfo, treasureInfo,
                    emptyInfo),
             OPERATIONS(ShowPet, ShowTreasure))

 public:
    void SetUp(std::shared_ptr<const Team> newTeam);
    void ShowPet(int slot);
    void ShowTreasure(int slot);

 private:
    void ShowPages(bool hasPet, bool hasTreasure);

    std::vector<Ref<TeamMemberInfo>> teamMemberInfos;  // by slot
    Ref<CommanderSkillInfo> commanderSkillInfo;
    Ref<SceneObject> petPage, treasurePage;
    Ref<PetInfo> petInfo;
    Ref<TreasureInfo> treasureInfo;
    Ref<EmptyInfo> emptyInfo;

    std::shared_ptr<const Team> team;
};

}  // namespace client
