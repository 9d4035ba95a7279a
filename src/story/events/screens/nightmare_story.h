#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "engine/ui/template_rows.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace client {

using namespace engine;

class BeastIcon;
class SkillInfo;
struct NightmareStageActivityDefinition;

/// What is told of a nightmare: its story, how it is played, and its secret, which may name skills and who learns them.
class NightmareStory : public Component {
    DESCRIBE(NightmareStory, Component,
             FIELDS(storyToggle, contentToggle, secretToggle, NAME(descriptionTitleText), activityDescriptionText,
                    skillGroup, skillTitleText, ROW(skillItemTemplate), beastGroup, beastTitleText,
                    ROW(beastIconTemplate)))

 public:
    void Bind();
    /// Over when the pictures are there, or known to be missing.
    Task<> Show(const NightmareStageActivityDefinition& definition);

 private:
    void Open(size_t page);
    std::vector<Task<>> ShowSecret(const std::string& eventId);

    Ref<Toggle> storyToggle, contentToggle, secretToggle;
    Ref<Label> descriptionTitleText, activityDescriptionText, skillTitleText, beastTitleText;
    Ref<SceneObject> skillGroup, beastGroup;
    Ref<SkillInfo> skillItemTemplate;
    Ref<BeastIcon> beastIconTemplate;
    TemplateRows<SkillInfo> skills{skillItemTemplate};
    TemplateRows<BeastIcon> beasts{beastIconTemplate};

    std::vector<std::string> coefficient;  // of the activity; empty before its first show
};

}  // namespace client
