#pragma once

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

/// Stands where a list has nothing to show, and says what is missing.
class EmptyInfo : public Component {
    DESCRIBE(EmptyInfo, Component, FIELDS(pet, treasure, OPTIONAL(commanderSkill), tipText))

 public:
    void ShowPet() { Show(pet, "none009"); }
    void ShowAllInTeam() { Show(pet, "ui_all_in_team"); }
    void ShowTreasure() { Show(treasure, "none010"); }
    void ShowCommanderSkill() { Show(commanderSkill, "none011"); }
    void Hide();

 private:
    void Show(const Ref<SceneObject>& sign, const char* tip);

    Ref<SceneObject> pet, treasure, commanderSkill;
    Ref<Label> tipText;
};

}  // namespace client
