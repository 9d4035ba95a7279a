#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/describe.h"
#include "engine/scene/component_type.h"
#include "engine/scene/register.h"

namespace engine {

/// Something that a class's code works with: a component on another object, or an object.
struct ClassPart {
    std::string name;                     ///< "slots2"
    std::string field;                    ///< "slots", the list that it is in; else its own name
    FieldNote::Role role;                 ///< what the class's description says of it
    const ComponentType* type = nullptr;  ///< null for an object

    template <class T>
    bool Is() const {
        return type && type->IsA(TypeOf<T>());
    }
};

/// In the order of the description.
std::vector<ClassPart> PartsOf(const ComponentType& type);

/// The class as a component of a template, which refers to its parts by their paths; a part with an empty one is left
/// out.
boost::json::object ReferringTo(const ComponentType& type,
                                const std::function<std::string(const std::string& name)>& pathOf);

}  // namespace engine
