#pragma once

#include <functional>

#include "engine/scene/binding.h"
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

/// The link that was tapped in the label on a component's object; null beside all of them.
const TextLink* TappedLink(const Component& component, const PointerEvent& tap);

/// Stands beside a text whose links the player can tap.
class LinkHandler : public Component, public ClickHandler {
    DESCRIBE(LinkHandler, Component)

 public:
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
