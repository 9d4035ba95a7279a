#pragma once

#include <gmock/gmock.h>

#include "engine/scene/component_type.h"

namespace engine {

/// Sets a described field as a template does. The value has exactly the field's type.
template <class Value>
void SetField(Component& component, std::string_view name, Value value) {
    for (const auto& field : component.Type().Fields())
        if (field.name == name) {
            *static_cast<Value*>(field.In(component)) = std::move(value);
            return;
        }
    FAIL() << component.Type().name << " has no field " << name;
}

}  // namespace engine
