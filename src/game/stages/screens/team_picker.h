#pragma once

#include <functional>
#include <memory>

#include "engine/ui/template_rows.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

class CommanderSkillInfo;
class EmptyInfo;
class Pet;
class PetFilterInfo;
class PetGrid;
class PetInfo;
class PetOrderBar;
class Team;
class TreasureFilterInfo;
class TreasureGrid;
class TreasureInfo;
enum class TeamUse;
struct CommanderSkill;

/// What a team can get: the player's pets, treasures or commander's skills, without those that are in it.
class TeamPicker : public Component {
    DESCRIBE(TeamPicker, Component,
             FIELDS(filter, petFilterInfo, treasureFilterInfo, orderBar, petGrid, treasureGrid,
                    commanderSkillGridContent, commanderSkillGridPrefab, emptyInfo, infoPage, petInfo, treasureInfo,
                    commanderSkillInfo2),
             OPERATIONS(ShowFilter))

 public:
    enum class Kind { Pet, Treasure, CommanderSkill };

    // The player has tapped one.
    std::function<void(std::string guid)> chosen;
    std::function<void(std::shared_ptr<CommanderSkill>)> skillChosen;

    /// Pets, the strongest first.
    void Begin(TeamUse use);
    void SwitchTo(Kind newKind);
    Kind Shown() const { return kind; }
    /// The list as it is now, with the chosen one marked and described, be it in the list or in the team.
    void Refresh(std::shared_ptr<const Team> newTeam, const std::string& newChosen);

    /// What the guide points at first: null while the grid shows nothing.
    ButtonPlus* FirstPet() const;
    Control* FirstSkill() const;

 private:
    void Created() override;
    void ShowFilter();
    void ShowList();
    void ShowPets();
    void ShowTreasures();
    void ShowSkills();
    void ShowInfo();
    bool IsBanned(const Pet& pet) const;

    Ref<SceneObject> filter;
    Ref<PetFilterInfo> petFilterInfo;
    Ref<TreasureFilterInfo> treasureFilterInfo;
    Ref<PetOrderBar> orderBar;
    Ref<PetGrid> petGrid;
    Ref<TreasureGrid> treasureGrid;
    Ref<SceneObject> commanderSkillGridContent;
    Ref<SkillIcon> commanderSkillGridPrefab;
    Ref<EmptyInfo> emptyInfo;
    Ref<SceneObject> infoPage;
    Ref<PetInfo> petInfo;
    Ref<TreasureInfo> treasureInfo;
    Ref<CommanderSkillInfo> commanderSkillInfo2;

    Kind kind = Kind::Pet;
    TeamUse teamUse{};
    std::shared_ptr<const Team> team;
    std::string chosenGuid;
    TemplateRows<SkillIcon> skills{commanderSkillGridPrefab};
};

}  // namespace client
