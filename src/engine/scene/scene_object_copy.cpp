/*
 * Copies an object with everything below it in two passes. CopyTree builds sleeping twins, copies
 * their fields and records each original with its copy; Copy then goes through the fields of the
 * new components and turns inner references to the twins. Only after that is the top switched on,
 * so hooks meet a finished tree.
 */
#include <unordered_map>

#include "engine/scene/component_type.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

/// From every object and component of the original to its copy.
using Copies = std::unordered_map<const Kept*, Kept*>;

/// Turns references that lead inside the original to the copy.
void Repoint(const ValueType& type, void* value, const Copies& copies) {
    switch (type.kind) {
        case ValueType::Kind::Reference:
            // A reference to something outside the copied tree is not in the map and keeps its
            // target.
            if (const auto copy = copies.find(type.Get(value)); copy != copies.end()) type.Set(value, copy->second);
            break;
        case ValueType::Kind::List:
            // Plain elements cannot hold references, so the whole list is skipped.
            if (type.Element().kind == ValueType::Kind::Plain) break;
            for (size_t i = 0; i < type.Size(value); ++i) Repoint(type.Element(), type.At(value, i), copies);
            break;
        case ValueType::Kind::Map:
            if (type.Element().kind == ValueType::Kind::Plain) break;
            for (const auto& key : type.Keys(value)) Repoint(type.Element(), type.Entry(value, key), copies);
            break;
        case ValueType::Kind::Record:
            for (const auto& part : type.Parts(value)) Repoint(*part.type, part.value, copies);
            break;
        case ValueType::Kind::Plain:
        case ValueType::Kind::Asset:
            break;
    }
}

void CopyFields(const Component& from, Component& to) {
    for (const auto& field : from.Type().Fields()) field.type->Copy(field.In(from), field.In(to));
}

SceneObject& CopyTree(const SceneObject& from, SceneObject* parent, Copies& copies) {
    // The kind of transform follows the original, not the new parent.
    auto& to = SceneObject::MakeAsleep(from.Name(), parent, from.RectOrNull());
    to.SetTag(from.Tag());
    to.SetLayer(from.Layer());
    copies[&from] = &to;
    for (const auto* component : from.Components()) {
        // MakeAsleep has already made the transform, so its fields are filled in place instead of
        // adding a second one.
        const bool isTransform = component == &from.GetTransform();
        auto& copy = isTransform ? to.GetTransform() : *component->Type().make();
        if (!isTransform) to.AddComponent(copy);
        CopyFields(*component, copy);
        copy.SwitchOn(component->IsSwitchedOn());
        copies[component] = &copy;
    }
    // Switching a child on here wakes nothing, as its parent still sleeps.
    for (const auto* child : from.Children())
        if (!child->IsDoomed()) CopyTree(*child, &to, copies).SetActive(child->IsSwitchedOn());
    return to;
}

}  // namespace

SceneObject& SceneObject::Copy(SceneObject* newParent) const {
    Copies copies;
    auto& copy = CopyTree(*this, newParent, copies);
    // Needs the complete map, since a field may point to an object copied later. The map holds
    // scene objects too, which the cast passes over.
    for (const auto& [original, made] : copies)
        if (auto* component = dynamic_cast<Component*>(made))
            for (const auto& field : component->Type().Fields()) Repoint(*field.type, field.In(*component), copies);
    copy.SetActive(switchedOn);
    return copy;
}

}  // namespace engine
