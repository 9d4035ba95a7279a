#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;

/// One of the medals that creatures of a kind can earn, from 1 on.
class Comn_MedalIcon : public Component {
    DESCRIBE(Comn_MedalIcon, Component, FIELDS(icon, notice, OPTIONAL(NameTxt), button))

 public:
    /// As the player's book has it: grey until it was earned, then with a dot until its reward is taken.
    void Show(const std::string& petId, int medal);
    void SetIcon(int medal);

    Ref<Label> NameTxt;
    Ref<ButtonPlus> button;

 private:
    Ref<Image> icon;
    Ref<SceneObject> notice;
};

}  // namespace client
