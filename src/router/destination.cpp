/*
 * Cuts a link into its parts and passes its name on as a UI event, or does nothing when nobody
 * takes such events.
 */
#include "router/destination.h"

#include "data/state/neighbours.h"

namespace client {

std::optional<Destination> Destination::Parse(const std::string& text) {
    // "a_12_ui_main" gives "a", "12" and "ui_main"; with fewer than two underscores there is no
    // destination.
    const size_t first = text.find('_'), second = first == std::string::npos ? first : text.find('_', first + 1);
    if (second == std::string::npos) return {};
    return Destination{text.substr(0, first), text.substr(first + 1, second - first - 1), text.substr(second + 1)};
}

void Destination::Enter() const {
    const bool isSomeone = actionKey.starts_with("NC");
    const boost::json::object args{{isSomeone ? "npc_name" : "ui_name", actionKey}};
    if (auto* events = IUiEvents::Current()) events->SetUiEvent(isSomeone ? "move_to_npc" : actionKey, &args);
}

}  // namespace client
