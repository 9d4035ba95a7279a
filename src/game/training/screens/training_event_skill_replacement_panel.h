#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ButtonPlus;
class SkillIcon;

/// Shows a skill that a creature may learn beside those of which it forgets one. Where the new skill supersedes one of
/// them, only that one can go.
class TrainingEventSkillReplacementPanel : public Component {
    DESCRIBE(TrainingEventSkillReplacementPanel, Component,
             FIELDS(skillIconGet, skillInfoGet, COUNT(skillIconsReplace, 2), COUNT(skillInfoReplace, 2),
                    COUNT(skillSelectedFrames, 2), COUNT(skillButtons, 2)))

 public:
    void Show(const HatchData& box, const std::string& newSkill);
    /// The slot of the skill to forget, from 1; 0 for none.
    int ChosenSlot() const { return chosenSlot; }

 private:
    void ShowSkill(SkillIcon& icon, Label& info, const std::string& skill);
    void Choose(int slot);

    Ref<SkillIcon> skillIconGet;
    Ref<Label> skillInfoGet;
    std::vector<Ref<SkillIcon>> skillIconsReplace;
    std::vector<Ref<Label>> skillInfoReplace;
    std::vector<Ref<SceneObject>> skillSelectedFrames;
    std::vector<Ref<ButtonPlus>> skillButtons;

    int chosenSlot = 0;
};

}  // namespace client
