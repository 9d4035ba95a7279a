#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

namespace client {

using namespace engine;

/// What all animated models have in common: their renderers, which are whatever shows of them in the world.
class ModelBase : public Component {
    DESCRIBE(ModelBase, Component)

 public:
    /// On the object and everything below it. An unknown layer changes nothing.
    static void SetLayerRecursively(SceneObject& object, std::string_view layer);

    void SetTag(std::string tag);
    // These are for the renderers that were live when the model was initialised.
    void SetSortingLayer(std::string_view layer, int order);
    void SetSortingOrder(int order);
    void SetMeshRendererVisible(bool visible);

 protected:
    void InitMeshRenderer();
    /// The first component of a kind that shows once the object is active, even if it is still asleep.
    template <class T>
    static T* FindLive(const SceneObject& object) {
        if (auto* found = object.Get<T>()) return found;
        for (const auto* child : object.Children())
            if (auto* found = child->IsSwitchedOn() ? FindLive<T>(*child) : nullptr) return found;
        return nullptr;
    }

    std::vector<Ref<Component>> renderers;

 private:
    void AddRenderers(const SceneObject& object);
};

}  // namespace client
