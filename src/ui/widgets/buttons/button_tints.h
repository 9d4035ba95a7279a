#pragma once

#include "engine/tween/tween.h"
#include "engine/ui/control.h"
#include "engine/ui/graphic.h"

namespace client {

using namespace engine;

/// Pictures that share the tint of the button on the same object.
class MultiImageTargetGraphics : public Component {
    DESCRIBE(MultiImageTargetGraphics, Component, FIELDS(targetGraphics))

 public:
    const std::vector<Ref<Graphic>>& GetTargetGraphics() const { return targetGraphics; }

 private:
    std::vector<Ref<Graphic>> targetGraphics;
};

/// Pictures that show the state of the button on the same object in colours of their own.
class ButtonPlusExtraColorTint : public Component {
    DESCRIBE(ButtonPlusExtraColorTint, Component, FIELDS(targetGraphics, colors))

 public:
    const std::vector<Ref<Graphic>>& TargetGraphics() const { return targetGraphics; }
    const ControlLook& Colors() const { return colors; }

    void Show(Color tint, bool isInstant);

 private:
    void Paint(Color tint);

    std::vector<Ref<Graphic>> targetGraphics;
    ControlLook colors;

    Color shown = Color::white;
    Tween fade;
};

}  // namespace client
