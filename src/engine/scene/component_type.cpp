/*
 * Keeps the component classes by name and answers what is asked of them: fields, operations and
 * descent. The registry holds pointers, so a registered type must stay at its address.
 */
#include "engine/scene/component_type.h"

#include <map>
#include <ranges>

namespace engine {
namespace {

std::map<std::string_view, const ComponentType*>& Classes() {
    // Made on first use, so that classes can register from any source file during static
    // initialisation, in whatever order. It is never deleted and still stands at exit.
    static auto* classes = new std::map<std::string_view, const ComponentType*>;
    return *classes;
}

}  // namespace

bool ComponentType::Register(const ComponentType& type) {
    // The first class of a name stays; a second one changes nothing and gets false.
    return Classes().emplace(type.name, &type).second;
}

const ComponentType* ComponentType::Find(std::string_view className) {
    const auto found = Classes().find(className);
    return found == Classes().end() ? nullptr : found->second;
}

std::vector<const ComponentType*> ComponentType::All() {
    const auto types = std::views::values(Classes());
    return {types.begin(), types.end()};
}

const std::vector<FieldInfo>& ComponentType::Fields() const {
    // An abstract class has no make, so its list stays empty.
    if (!fieldsListed && make) {
        // Where a field lies in its object shows only in an object.
        auto* example = make();
        // The example has no scene object here, so constructors of components must do without one.
        example->Keep();
        listFields(*example, fields);
        example->LetGo();
        fieldsListed = true;
    }
    return fields;
}

const FieldInfo* ComponentType::Field(std::string_view field) const {
    const auto& all = Fields();
    const auto found = std::ranges::find(all, field, &FieldInfo::name);
    return found == all.end() ? nullptr : &*found;
}

// Searches from the end, as the base's come first: with the same name at places 0 and 3, the one
// at 3 is found.
const OperationInfo* ComponentType::Operation(std::string_view operation) const {
    // A class's own one hides its base's.
    const auto found = std::ranges::find(std::views::reverse(operations), operation, &OperationInfo::name);
    return found == operations.rend() ? nullptr : &*found;
}

bool ComponentType::IsA(const ComponentType& other) const {
    for (const auto* type = this; type; type = type->base)
        if (type == &other) return true;
    return false;
}

}  // namespace engine
