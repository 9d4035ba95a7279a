#pragma once

#include <functional>

#include "engine/scene/binding.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"

namespace engine {
struct TextLink;
}

namespace client {

using namespace engine;

/// Runs what a link in a text stands for: a kind, an underscore, and whom or what it is about.
struct LinkActiveFactory {
    static void CreateLinkActive(const std::string& active, const std::string& arg);
    /// Asks first, then goes there. The argument is something unused, a text id and a name, with underscores between.
    static void GotoEvent(const std::string& srcStr);
};

/// The link at that place of the screen, in the label on a component's object; null beside all of them.
const TextLink* LinkAt(const Component& component, glm::vec2 place);

/// Stands beside a text whose links the player can tap. Touches beside the links go to what lies behind the text, a
/// button for instance, unless an action is to hear of them.
class LinkHandler : public Graphic, public PointerDownHandler, public ClickHandler {
    DESCRIBE(LinkHandler, Component)

 public:
    bool IsHit(glm::vec2 point) const override;
    void Draw(DrawList&) override {}
    void OnPointerDown(PointerEvent&) override {}  // the button behind is not pressed
    void OnPointerUp(PointerEvent&) override {}
    void OnPointerClick(PointerEvent& event) override;

    std::function<void()> Action;  ///< run by a tap beside the links
};

/// The same for links that only its screen understands: it hands their ids to whatever the asset bound.
class ClickUnderlineText : public Component, public ClickHandler {
    DESCRIBE(ClickUnderlineText, Component, FIELDS(eventList))

 public:
    void OnPointerClick(PointerEvent& event) override;

 private:
    BoundEvent<std::string> eventList{this};
};

}  // namespace client
