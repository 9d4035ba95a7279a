/*
 * Reads a widget's template file and answers questions about its size, popup nature and class from
 * the JSON, without building the widget. Parsed files are shared by address among all DrawnWidgets
 * and dropped together when the assets' edition changes. Without a usable file each question has a
 * fallback answer.
 */
#include "engine/ui/generated/drawn_widget.h"

#include <map>

#include "engine/asset/assets.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/scene/component_type.h"

namespace engine {

namespace json = boost::json;

namespace {

struct KnownFiles {
    std::map<std::string, std::shared_ptr<const json::object>> byAddress;
    int edition = Assets::Edition();
};
ProcessState<KnownFiles> known;

}  // namespace

DrawnWidget::DrawnWidget(std::string_view name) : address("UI/Widgets/" + std::string(name)) {
    // A widget that already holds a file keeps it through its own shared pointer.
    if (known->edition != Assets::Edition()) *known = {};
    if (const auto found = known->byAddress.find(address); found != known->byAddress.end()) {
        file = found->second;
        return;
    }
    // Failures are not remembered: a file that is missing or cannot be parsed is looked for again
    // next time.
    if (!Assets::GetCatalog().Has(address + ".json")) return;
    const auto text = Assets::ReadNow(address + ".json");
    auto read = text ? ParseJson(*text) : std::nullopt;
    if (!read || !read->is_object()) return;
    file = std::make_shared<json::object>(std::move(read->get_object()));
    known->byAddress[address] = file;
}

glm::vec2 DrawnWidget::Size() const {
    glm::vec2 size{0, 0}, low{0, 0}, high{0, 0};
    const auto* rect = file ? file->if_contains("rect") : nullptr;
    // A readable "size" hint wins over the rect.
    if (const auto* hint = file ? file->if_contains("size") : nullptr; hint && ReadValue(*hint, size)) return size;
    if (const auto* places = rect ? rect->if_object() : nullptr) {
        if (const auto* given = places->if_contains("sizeDelta")) ReadValue(*given, size);
        if (const auto* given = places->if_contains("anchorMin")) ReadValue(*given, low);
        if (const auto* given = places->if_contains("anchorMax")) ReadValue(*given, high);
    }
    for (int axis = 0; axis < 2; ++axis)
        if (low[axis] != high[axis]) size[axis] = 0;
    return size;
}

bool DrawnWidget::IsOverlay() const {
    if (!file) return false;
    // If the hint is there it decides alone, and anything but a plain true means no.
    if (const auto* hint = file->if_contains("popup")) return *hint == json::value(true);
    return file->contains("rect") && Size() == glm::vec2(0, 0);
}

std::string_view DrawnWidget::ClassOf(const ComponentType& type) const {
    const auto* components = file ? file->if_contains("components") : nullptr;
    if (components && components->is_array())
        for (const auto& component : components->get_array()) {
            const auto* members = component.if_object();
            const auto* name = members ? members->if_contains("type") : nullptr;
            const auto* known = name && name->is_string() ? ComponentType::Find(name->get_string()) : nullptr;
            // The first match wins, and classes that are not registered are passed over. The name
            // comes from the class, not from the file's text.
            if (known && known->IsA(type)) return known->name;
        }
    return type.name;
}

}  // namespace engine
