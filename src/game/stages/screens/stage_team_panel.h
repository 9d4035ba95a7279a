#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class BeastIcon;
class ItemIcon;
class SkillIcon;
class Team;

/// A team as it will stand: six pets, each with its power and treasure, and the player's skill. A tap on one tells
/// more.
class StageTeamPanel : public Component {
    DESCRIBE(StageTeamPanel, Component,
             FIELDS(teamNameText, COUNT(beastIcons, 6), COUNT(treasureIcons, 6), orderSkillName, orderSkillDesc,
                    orderSkillIcon))

 public:
    /// Empty for null. Over when the pictures are there.
    Task<> Show(const std::shared_ptr<Team>& team);

 private:
    Task<> ShowPet(size_t place, const std::shared_ptr<Team>& team);
    Task<> ShowTreasure(size_t place, const std::shared_ptr<Team>& team);
    Task<> ShowCommanderSkill(const Team* team);

    Ref<Label> teamNameText, orderSkillName, orderSkillDesc;
    std::vector<Ref<BeastIcon>> beastIcons;
    std::vector<Ref<ItemIcon>> treasureIcons;
    Ref<SkillIcon> orderSkillIcon;
};

}  // namespace client
