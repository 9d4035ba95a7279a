/*
 * Writes templates for screens and widgets from their class's description. Write, handed over
 * through `writer`, finds the class by the address's last part and picks PartWriter for a widget's
 * entry or ScreenWriter for a panel.
 */
#include "engine/ui/generated/generated_panel.h"

#include "engine/asset/template.h"
#include "engine/base/process_state.h"
#include "engine/scene/component_type.h"
#include "engine/ui/generated/screen_writer.h"

namespace engine {
namespace {

namespace json = boost::json;

ProcessState<std::function<PanelClass(const std::string&)>> classOf;

std::optional<json::value> Write(const std::string& address, const json::value& file) {
    const std::string name = address.substr(address.rfind('/') + 1);
    const PanelClass known = *classOf ? (*classOf)(name) : PanelClass{name};
    const auto* type = ComponentType::Find(known.name);
    // No template comes of a name without a class, or of a class that cannot be made.
    if (!type || !type->make) return {};
    auto hints = file.is_object() ? file.get_object() : json::object();
    // Tested before isDialog, so without a "popup" hint anything in this folder is written as an
    // entry, even a dialog.
    if (address.starts_with("UI/Widgets/") && !hints.contains("popup"))
        return PartWriter(*type, PanelHints(hints)).WriteEntry(name, "Entry").Written();
    // The file's own hint wins, even if it is false.
    if (known.isDialog && !hints.contains("popup")) hints["popup"] = true;
    return WritePanel(*type, hints);
}
const TemplateWriter writer{&Write};

}  // namespace

json::object WritePanel(const ComponentType& type, const json::object& hints) {
    return ScreenWriter(type, PanelHints(hints)).Write().Written();
}

void SetPanelClasses(std::function<PanelClass(const std::string&)> newClassOf) {
    *classOf = std::move(newClassOf);
}

}  // namespace engine
