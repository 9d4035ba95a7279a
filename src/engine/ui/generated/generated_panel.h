#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <string>

namespace engine {

class ComponentType;

/// The template of a screen that nobody has drawn, made from its class's description. Hints are what its file holds
/// instead of nodes (see docs/assets.md).
boost::json::object WritePanel(const ComponentType& type, const boost::json::object& hints = {});

/// What stands behind the name of a screen's template; by default the class of that very name.
struct PanelClass {
    std::string name;
    bool isDialog = false;
};
void SetPanelClasses(std::function<PanelClass(const std::string& name)> classOf);

/// How words in hints become texts: by default the second of two languages, and a text id as it stands.
void SetPanelTexts(std::function<std::string(const boost::json::value& words)> translate);

}  // namespace engine
