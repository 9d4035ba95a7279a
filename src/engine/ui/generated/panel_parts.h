#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "engine/ui/generated/panel_art.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/shade.h"
#include "engine/ui/slider.h"

namespace engine {

class Image;

/// The building blocks of generated panels. Places count from the upper left corner of the parent.
class PanelParts {
 public:
    static void Put(SceneObject& object, float x, float y, float width, float height);
    static SceneObject& Node(SceneObject& parent, const std::string& name);
    static Image& Picture(SceneObject& object, PanelArt::Picture sprite, Color color, bool isTarget = false);
    static Image& Picture(SceneObject& parent, const std::string& name, PanelArt::Picture sprite, Color color);
    static Label& Text(SceneObject& parent, const std::string& name, float size, Color color,
                       TextAlign align = TextAlign::Left);

    /// As titles, buttons and numbers are.
    static void MakeBold(Label& label);

    // Each turns an empty object into a control that looks like one.
    /// The look is one of those in Panel/button_*: main, plain, good, spend or danger.
    static void DressButton(SceneObject& object, const std::string& caption, const std::string& look);
    static void DressToggle(SceneObject& object);
    static void DressSlider(SceneObject& object);
    static void DressGauge(SceneObject& object);
    static void DressInput(SceneObject& object);
    static void DressDropdown(SceneObject& object);

    /// Shows a text at 28, or at 22 on two lines when it is too long for that width, shortened if need be.
    static void SetWords(Label& label, const std::string& text, float width, float size = 28);

    /// A white card, its shadow around it.
    static SceneObject& Card(SceneObject& parent, const std::string& name);
    /// Lets what is on a card scroll; where there is more, the edge fades and a bar shows.
    struct Scroller {
        ScrollArea* area;
        SceneObject* content;
    };
    static Scroller Scroll(SceneObject& card, const std::string& name);
};

/// Shows where a scrolled content goes on: its edges fade to the card's white, and a bar tells the place.
class ScrollEdges : public Component {
    DESCRIBE(ScrollEdges, Component, FIELDS(area, upper, lower, bar))

 public:
    Ref<ScrollArea> area;
    Ref<Shade> upper, lower;
    Ref<RectTransform> bar;

 private:
    void LateUpdate() override;
};

}  // namespace engine
