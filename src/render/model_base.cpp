/*
 * Gathers what shows of a model into one list, through which it is then sorted, shown and hidden.
 * The list is a snapshot: parts that are added or switched on later are missed until
 * InitMeshRenderer runs again. A SortingGroup on the object takes the sorting in place of the
 * list, but visibility goes through the list either way.
 */
#include "render/model_base.h"

#include "core/scene_extensions.h"
#include "engine/render/sorting_group.h"
#include "engine/render/subject.h"
#include "engine/scene/layers.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(ModelBase)

void ModelBase::SetLayerRecursively(SceneObject& object, std::string_view layer) {
    Extensions::SetLayerRecursively(object, layer);
}

void ModelBase::SetTag(std::string tag) {
    Object().SetTag(std::move(tag));
}

void ModelBase::InitMeshRenderer() {
    renderers.clear();
    AddRenderers(Object());
}

void ModelBase::AddRenderers(const SceneObject& object) {
    for (auto* component : object.Components())
        if (component->As<Subject>()) renderers.push_back(component);
    // A child that is switched off is left out with everything below it.
    for (const auto* child : object.Children())
        if (child->IsSwitchedOn()) AddRenderers(*child);
}

void ModelBase::SetSortingLayer(std::string_view layer, int order) {
    // For an unknown layer name the old layer stays, yet the order below is still applied.
    if (const auto number = SortingLayerNumber(layer)) {
        if (auto* group = Get<SortingGroup>())
            group->sortingLayer = *number;
        else
            for (const auto& renderer : renderers)
                if (renderer) renderer->As<Subject>()->sortingLayer = *number;
    }
    SetSortingOrder(order);
}

/// Whose parts are kept together moves as a whole.
void ModelBase::SetSortingOrder(int order) {
    if (auto* group = Get<SortingGroup>()) {
        group->sortingOrder = order;
        return;
    }
    for (const auto& renderer : renderers)
        if (renderer) renderer->As<Subject>()->sortingOrder = order;
}

void ModelBase::SetMeshRendererVisible(bool visible) {
    for (const auto& renderer : renderers)
        if (renderer) renderer->SwitchOn(visible);
}

}  // namespace client
