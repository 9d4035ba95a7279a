#pragma once

#include <array>

#include "ui/framework/panel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class BeastIcon;
class ButtonPlus;
class TrainingUIModuleMedal;
struct HatchData;

/// All medals that creatures of a kind can have; those that the player lacks are grey. A tap on one tells what it
/// takes, and whether meals have brought the creature that far.
class EggMedalPopupUI : public Panel {
    DESCRIBE(EggMedalPopupUI, Panel,
             FIELDS(beastIcon, NameTxt, medals, COUNT(medalButtons, 9), requirement, requirement_content, medalIcon,
                    COUNT(text_requirement, 6), noneMedalObj))

 public:
    /// With what meals have given the creature, for each primary attribute.
    void Open(const HatchData& box, const std::array<int, 6>& gained);

 private:
    void SetPetMedalData(const std::string& petId, int medal, const std::array<int, 6>& gained);
    void ResetPetMedalData();

    Ref<BeastIcon> beastIcon;
    Ref<Label> NameTxt;
    Ref<TrainingUIModuleMedal> medals;
    std::vector<Ref<ButtonPlus>> medalButtons;

    Ref<SceneObject> requirement;
    Ref<Label> requirement_content;  // which medal it is about
    Ref<Image> medalIcon;
    std::vector<Ref<Label>> text_requirement;  // by attribute, each in a row of its own
    Ref<SceneObject> noneMedalObj;
};

}  // namespace client
