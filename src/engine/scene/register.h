/*
 * Builds one ComponentType per described class, holding its name, base, factory, field lister,
 * hooks, operations and nodes. REGISTER gives a class StaticType and Type, which both end in
 * BuildType, and registers the result while the program's statics are initialised. BuildType asks
 * TypeOf for the base first, so a base's description is complete before a derived class copies
 * from it, whichever source file is initialised first.
 */
#pragma once

#include <type_traits>

#include "engine/scene/component_type.h"
#include "engine/scene/value_type_of.h"

/// Makes a described component class known to templates, copies and scenes. One line in the class's source file:
///
///     REGISTER(GiftUI)
#define REGISTER(Class)                                  \
    const ::engine::ComponentType& Class::StaticType() { \
        return ::engine::detail::BuildType<Class>();     \
    }                                                    \
    const ::engine::ComponentType& Class::Type() const { \
        return StaticType();                             \
    }                                                    \
    [[maybe_unused]] static const bool registered##Class = ::engine::ComponentType::Register(::engine::TypeOf<Class>());

namespace engine {

template <class T>
Hooks Access::OverriddenHooks() {
    // A pointer such as &T::Update carries the class that declares the function, not T. The owner
    // is Component until T or a class between them overrides the hook, so an inherited override
    // counts as well.
    constexpr auto overrides = []<class Owner, class... A>(void (Owner::*)(A...)) {
        return !std::is_same_v<Owner, Component>;
    };
    return {
        .started = overrides(&T::Started),
        .fixedUpdate = overrides(&T::FixedUpdate),
        .update = overrides(&T::Update),
        .lateUpdate = overrides(&T::LateUpdate),
        .rectChanged = overrides(&T::RectChanged),
        .focusChanged = overrides(&T::FocusChanged),
        .quit = overrides(&T::Quit),
    };
}

namespace detail {

template <class T>
void ListFields(Component& example, std::vector<FieldInfo>& fields) {
    // Fields of the base come first, and the recursion ends at the class whose base is NoBase.
    if constexpr (!std::is_same_v<Access::Base<T>, NoBase>) TypeOf<Access::Base<T>>().listFields(example, fields);
    auto& object = static_cast<T&>(example);
    Access::OwnFields<T>([&](std::string_view name, auto member, FieldNote note) {
        auto& field = object.*member;
        // Measured from the Component part, not from T, so that code holding a plain Component can
        // reach the field. The static_cast above does not compile with a virtual base, so the
        // distance is the same in every T.
        const auto offset = reinterpret_cast<char*>(&field) - reinterpret_cast<char*>(&example);
        fields.push_back({name, note, &ValueTypeOf<std::remove_cvref_t<decltype(field)>>(), offset});
    });
}

/// A method of whatever result: a task goes on by itself.
template <class Owner, class Result>
OperationInfo MakeOperation(std::string_view name, Result (Owner::*method)()) {
    return {name, nullptr,
            [method](Component& component, const Arg&) { (void)(static_cast<Owner&>(component).*method)(); }};
}
template <class Owner, class Result, class P>
OperationInfo MakeOperation(std::string_view name, Result (Owner::*method)(P)) {
    using Value = std::remove_cvref_t<P>;
    // Stays null when the method takes an Arg itself, so a null parameter stands both for no
    // argument and for one passed on unconverted.
    const ValueType* parameter = nullptr;
    if constexpr (!std::is_same_v<Value, Arg>) parameter = &ValueTypeOf<Value>();
    return {name, parameter, [method](Component& component, const Arg& argument) {
                (void)(static_cast<Owner&>(component).*method)(argument.To<Value>());
            }};
}

template <class T>
const ComponentType& BuildType() {
    // A static local is filled on first use and keeps its address, which lets derived types store
    // a pointer to it as their base.
    static const ComponentType type = [] {
        ComponentType made;
        made.name = Access::Name<T>();
        if constexpr (!std::is_same_v<Access::Base<T>, NoBase>) {
            made.base = &TypeOf<Access::Base<T>>();
            made.operations = made.base->operations;
            made.nodes = made.base->nodes;
        }
        // An abstract class gets no factory here, since new T would not compile for it.
        if constexpr (!std::is_abstract_v<T>) made.make = []() -> Component* { return new T; };
        made.listFields = &detail::ListFields<T>;
        made.hooks = Access::OverriddenHooks<T>();
        made.lateOrder = T::lateOrder;
        Access::OwnOperations<T>([&](std::string_view name, auto method) {
            made.operations.push_back(detail::MakeOperation(name, method));
        });
        Access::OwnNodes<T>([&](std::string_view path) { made.nodes.push_back(path); });
        return made;
    }();
    return type;
}

}  // namespace detail

template <class T>
const ComponentType& Access::TypeOf() {
    // Component goes to BuildType directly, even if it has a StaticType.
    if constexpr (requires { T::StaticType(); } && !std::is_same_v<T, Component>)
        return T::StaticType();
    else
        return detail::BuildType<T>();
}

template <class T>
const ComponentType& TypeOf() {
    return Access::TypeOf<T>();
}

}  // namespace engine
