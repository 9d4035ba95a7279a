#pragma once

#include <vector>

#include "engine/render/properties.h"

namespace engine {

class Material;
struct View;

/// One thing that a pass does.
struct PassStep {
    enum Kind {
        Target,  ///< what follows is drawn into `texture`
        Draw,    ///< a quad over the whole target, painted by `material` with `properties` over its own
        Global   ///< from here on, `texture` is the shaders' global value `name`
    };
    Kind kind;
    std::shared_ptr<const Texture> texture = nullptr;
    std::shared_ptr<const Material> material = nullptr;
    Properties properties = {};
    std::string name = {};
};

/// Drawing of its own kind, written down once a view is drawn. The renderer carries it out; tests read it.
class RenderPass {
 public:
    explicit RenderPass(std::string name, int order = 0) : name(std::move(name)), order(order) {}

    void SetTarget(std::shared_ptr<const Texture> texture) { steps.push_back({PassStep::Target, std::move(texture)}); }
    void Draw(std::shared_ptr<const Material> material, Properties properties) {
        steps.push_back({PassStep::Draw, nullptr, std::move(material), std::move(properties)});
    }
    void SetGlobal(std::string global, std::shared_ptr<const Texture> texture) {
        steps.push_back({PassStep::Global, std::move(texture), nullptr, {}, std::move(global)});
    }

    const std::string& Name() const { return name; }
    /// Passes of one view run by this number, lowest first.
    int Order() const { return order; }
    const std::vector<PassStep>& Steps() const { return steps; }

 private:
    std::string name;
    int order;
    std::vector<PassStep> steps;
};

/// Adds passes to views. The renderer asks each time it draws.
class RenderFeature {
 public:
    virtual ~RenderFeature() = default;
    /// `picture` holds what the view and those before it have drawn.
    virtual void AddPasses(const View& view, const std::shared_ptr<const Texture>& picture,
                           std::vector<RenderPass>& passes) = 0;
};

}  // namespace engine
