#pragma once

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class BeastIcon;
class TrainingUIModuleMedal;
struct HatchData;

/// All medals that creatures of a kind can have; those that the player lacks are grey.
class EggMedalPopupUI : public Component {
    DESCRIBE(EggMedalPopupUI, Component, FIELDS(beastIcon, NameTxt, medals), OPERATIONS(Close))

 public:
    void Open(const HatchData& box);
    void Close() { Object().SetActive(false); }

 private:
    Ref<BeastIcon> beastIcon;
    Ref<Label> NameTxt;
    Ref<TrainingUIModuleMedal> medals;
};

}  // namespace client
