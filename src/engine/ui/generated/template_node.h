#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// One node of a template that the program writes; docs/assets.md tells what the members of its file mean.
struct TemplateNode {
    using Fields = boost::json::object;

    std::string name;
    std::string from;  ///< the address of another template
    Fields rect;
    boost::json::array components;
    std::vector<TemplateNode> children;
    std::optional<bool> isActive;  ///< unset: as the other template has it, else active

    /// Adds a component, or changes the one that is there, also by the other template.
    TemplateNode& With(std::string_view type, Fields fields = {}) &;
    TemplateNode&& With(std::string_view type, Fields fields = {}) && {
        return std::move(With(type, std::move(fields)));
    }
    bool Has(std::string_view type) const;
    TemplateNode& Add(TemplateNode child);
    /// The node at that path, made if need be.
    TemplateNode& AddBelow(const std::string& path);

    Fields Written() const;

    // Places in the parent.
    static Fields Fill(float left = 0, float bottom = 0, float right = 0, float top = 0);
    /// From the parent's upper left corner.
    static Fields At(float x, float y, float width, float height);
    static Fields InMiddle(float width, float height);
    /// Over the upper right corner.
    static Fields OnCorner(float size);
};

/// A path one step further down.
std::string Below(const std::string& path, const std::string& name);

}  // namespace engine
