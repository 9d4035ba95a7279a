/*
 * Builds the nodes of a template in memory and turns them into JSON. With collects components, Add
 * and AddBelow grow the tree, and Written then walks it from the top down. The static methods give
 * rectangles as anchors, pivot, offset and size, through the one helper Place.
 */
#include "engine/ui/generated/template_node.h"

#include <algorithm>

#include "engine/base/split_reader.h"

namespace engine {
namespace {

namespace json = boost::json;

json::object Place(json::array low, json::array high, json::array pivot, json::array offset, json::array size) {
    return {{"anchorMin", std::move(low)},
            {"anchorMax", std::move(high)},
            {"pivot", std::move(pivot)},
            {"offset", std::move(offset)},
            {"sizeDelta", std::move(size)}};
}

}  // namespace

TemplateNode& TemplateNode::With(std::string_view type, Fields fields) & {
    // With keeps one component of a type: fields given again replace the old values by name, and
    // the others stay.
    for (auto& component : components)
        if (auto& known = component.get_object(); known.at("type") == json::string(type)) {
            for (auto& [name, value] : fields) known[name] = std::move(value);
            return *this;
        }
    fields["type"] = type;
    components.push_back(std::move(fields));
    return *this;
}

bool TemplateNode::Has(std::string_view type) const {
    return std::ranges::any_of(components,
                               [&](const json::value& one) { return one.at("type") == json::string(type); });
}

TemplateNode& TemplateNode::Add(TemplateNode child) {
    // The reference holds only until the next child is added here, as the vector may move its
    // elements.
    return children.emplace_back(std::move(child));
}

TemplateNode& TemplateNode::AddBelow(const std::string& path) {
    auto* node = this;
    for (const auto& step : Split(path, '/')) {
        const auto known = std::ranges::find(node->children, step, &TemplateNode::name);
        // For "Card/Head" an existing Card is entered, and only Head is made if it is missing.
        node = known == node->children.end() ? &node->Add({.name = step}) : &*known;
    }
    return *node;
}

json::object TemplateNode::Written() const {
    json::object written{{"name", name}};
    if (!from.empty()) written["template"] = from;
    if (isActive) written["active"] = *isActive;
    if (!rect.empty()) written["rect"] = rect;
    if (!components.empty()) written["components"] = components;
    json::array below;
    for (const auto& child : children) below.push_back(child.Written());
    if (!below.empty()) written["children"] = std::move(below);
    return written;
}

json::object TemplateNode::Fill(float left, float bottom, float right, float top) {
    // Insets of 10, 20, 30 and 40 give the offset (-10, -10) and the size (-40, -60), relative to
    // the parent's.
    return Place({0, 0}, {1, 1}, {0.5, 0.5}, {(left - right) / 2, (bottom - top) / 2}, {-left - right, -bottom - top});
}

json::object TemplateNode::At(float x, float y, float width, float height) {
    // y counts down for the caller but up from the anchor, hence the sign.
    return Place({0, 1}, {0, 1}, {0, 1}, {x, -y}, {width, height});
}

json::object TemplateNode::InMiddle(float width, float height) {
    return Place({0.5, 0.5}, {0.5, 0.5}, {0.5, 0.5}, {0, 0}, {width, height});
}

json::object TemplateNode::OnCorner(float size) {
    return Place({1, 1}, {1, 1}, {1, 1}, {8, 8}, {size, size});
}

std::string Below(const std::string& path, const std::string& name) {
    return path.empty() ? name : path + "/" + name;
}

}  // namespace engine
