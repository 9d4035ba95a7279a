#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/base/arg.h"
#include "engine/scene/component.h"
#include "engine/scene/value_type.h"

namespace engine {

/// The hooks that a class overrides, so that the others cost nothing.
struct Hooks {
    bool started = false, fixedUpdate = false, update = false, lateUpdate = false;
    bool rectChanged = false, focusChanged = false, quit = false;
};

struct FieldInfo {
    std::string_view name;
    FieldNote note;
    const ValueType* type;
    ptrdiff_t offset;  ///< from the Component

    void* In(Component& component) const { return reinterpret_cast<char*>(&component) + offset; }
    const void* In(const Component& component) const { return reinterpret_cast<const char*>(&component) + offset; }
};

/// A method that templates can bind to a control or clip event, with at most one argument.
struct OperationInfo {
    std::string_view name;
    const ValueType* parameter;  ///< null without one, or when it takes any object as it comes
    std::function<void(Component& component, const Arg& argument)> run;
};

/// What templates, copies, generated panels and logs know of a component class. Fields and operations include the
/// inherited ones, the base's first. REGISTER(Class) in the class's source file makes it; see register.h.
class ComponentType {
 public:
    using FieldLister = void (*)(Component& example, std::vector<FieldInfo>& fields);

    std::string_view name;
    const ComponentType* base = nullptr;
    Component* (*make)() = nullptr;  ///< null for abstract classes
    FieldLister listFields = nullptr;
    Hooks hooks;
    int lateOrder = 0;
    std::vector<OperationInfo> operations;
    std::vector<std::string_view> nodes;  ///< paths below the object that the class's code looks up

    const std::vector<FieldInfo>& Fields() const;
    /// Null when the class has none of that name.
    const FieldInfo* Field(std::string_view field) const;
    const OperationInfo* Operation(std::string_view operation) const;
    bool IsA(const ComponentType& other) const;

    /// Null for an unknown class.
    static const ComponentType* Find(std::string_view className);
    /// All registered classes by name.
    static std::vector<const ComponentType*> All();
    static bool Register(const ComponentType& type);

 private:
    friend class Component;

    mutable std::vector<ptrdiff_t> waysToOtherClasses;  // from an object of this class, as Component::As found them
    mutable std::vector<FieldInfo> fields;
    mutable bool fieldsListed = false;
};

}  // namespace engine
