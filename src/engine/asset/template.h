#pragma once

#include <boost/json/value.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/asset/asset_kind.h"
#include "engine/scene/scene_object.h"
#include "engine/task/task.h"

namespace engine {

/// A tree of objects that is made by copying. How its file looks is described in docs/assets.md.
class Template {
 public:
    /// Takes over an object that lies on the shelf.
    explicit Template(SceneObject& pattern) : pattern(&pattern) {}
    ~Template();
    Template(const Template&) = delete;

    /// A copy below that parent, or at the top of the current scene.
    SceneObject& Make(SceneObject* parent) const { return pattern->Copy(parent); }
    /// For reading, inactive objects included; nothing in it ever wakes.
    const SceneObject& Pattern() const { return *pattern; }

    /// Gives these back to the catalog when the template goes.
    void Hold(std::vector<std::shared_ptr<const void>> assets) { held = std::move(assets); }

 private:
    Ref<SceneObject> pattern;
    std::vector<std::shared_ptr<const void>> held;
};

template <>
inline constexpr std::string_view assetKind<Template> = "Template";

/// How much of a template is there while it loads, from 0 to 1; 0 for all others.
float LoadedPart(const std::string& address);

/// Writes templates that nobody has drawn: asked where a file is missing or has no nodes, nothing for an unknown
/// address.
struct TemplateWriter {
    using Write = std::optional<boost::json::value> (*)(const std::string& address, const boost::json::value& file);
    explicit TemplateWriter(Write write);
};

/// Builds a template from its parsed file, once everything it names has been loaded. What is wrong in it costs one log
/// line each, with the address and the place, and is left out.
Task<std::shared_ptr<const Template>> BuildTemplate(std::string address, boost::json::value file);

}  // namespace engine
