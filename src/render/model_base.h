#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "render/model_anim.h"

namespace client {

using namespace engine;

/// What all animated models have in common: who plays their movements, and their renderers, which are whatever shows of
/// them in the world.
class ModelBase : public Component {
    DESCRIBE(ModelBase, Component)

 public:
    /// On the object and everything below it. An unknown layer changes nothing.
    static void SetLayerRecursively(SceneObject& object, std::string_view layer);

    void SetTag(std::string tag);
    /// Where it lies among others, as a whole if it has a SortingGroup.
    void SetSortingLayer(std::string_view layer, int order);
    void SetSortingOrder(int order);
    /// What of it was live when it was initialised.
    void SetMeshRendererVisible(bool visible);

    /// Null before the model was initialised.
    std::unique_ptr<ModelAnim> modelAnim;

 protected:
    /// Without a state machine, the model's first one counts.
    void InitAnim(Ref<Animator> animator) { modelAnim = std::make_unique<ModelAnim>(&Object(), animator); }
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
