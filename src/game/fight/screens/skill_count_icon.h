#pragma once

#include "ui/widgets/buttons/button_plus.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

/// A round button for one command, with a number beside it.
class SkillCountIcon : public Component {
    DESCRIBE(SkillCountIcon, Component, FIELDS(bgImage, iconImage, countText, select, button))

 public:
    Ref<SceneObject> bgImage;  ///< all of it
    Ref<Image> iconImage;
    Ref<Label> countText;
    Ref<SceneObject> select;
    Ref<ButtonPlus> button;
};

}  // namespace client
